import type { CosmeticType, UserTutorialEnum } from '../BackendEnums';
import type { Wire } from './wire';

export type DisplayBadge = Wire<{
  id: string;
  displayName: string;
  imageUrl: string;
  obtainmentGuide: string;
}>;
export type AvatarImageData = Wire<{ id: string; imageUrl: string }>;
export type TextEffectData = Wire<{ id: string; textEffectType: string }>;

export type CosmeticDataDict = Wire<{ avatarImage: AvatarImageData; textEffect: TextEffectData }>;

/** A player as shown anywhere. */
export type UserDisplay = Wire<{
  id: string;
  username: string;
  badge: DisplayBadge;
  cosmeticTypeAndCosmeticDataDict: CosmeticDataDict;
}>;

export type UserDTO = Wire<
  {
    id: string;
    username: string;
    /** How often the name was set; the first time earns a reward. */
    usernameSetCount: number;
    hasSelectedUsername: boolean;
    hasSelectedCountry: boolean;
    countryCode: string;
    /** The e-mail address is verified. */
    verified: boolean;
    email: string;
    languageCode: string;
    locale: string;
    /** "Internal" marks a member of staff. */
    userRoles: string[];
    completedTutorials: UserTutorialEnum[];
    userDisplay: UserDisplay;
    dateCreated: string;
    isPrizeDrawTutorialComplete: boolean;
    guest: boolean;
  },
  'id'
>;

export type UserDataState = Wire<{
  user: UserDTO;
  userPoints: number;
  /** `currentTotal` is the token balance. */
  userCurrency: Wire<{ currentTotal: number }>;
  userLevel: number;
}>;

export type DeviceInfo = {
  designName?: string;
  apiLevel?: number;
  carrier?: string;
  name?: string;
  ipAddress?: string;
  networkType?: string;
  networkDetails?: object;
  lastUserId?: string;
  deviceId?: string;
  os?: string;
  osVersion?: string;
  model?: string;
  brand?: string;
  isEmulator?: boolean;
  applicationVersion?: string;
  lastUserIsGuest?: boolean;
  timeZone?: string;
  countryCode?: string;
  languageCode?: string;
  guestUserId?: string;
  /** Empty unless it was asked for and found. */
  publicIpAddress: string;
};

export type AuthRequestDTO = {
  device: DeviceInfo;
  appName: string;
  userId?: string | null;
  userToken?: string;
};

export type AuthTokensDTO = Wire<{
  bearerToken: string;
  expires: string;
  /** Lifetime left, which unlike `expires` does not depend on the device's clock being right. */
  expiresMilliseconds: number;
  userToken: string;
}>;

export type AuthResponseDTO = { user: UserDTO } & Wire<{
  auth: AuthTokensDTO;
  isFirstOpen: boolean;
  locale: string;
}>;

export type SendLoginCodeDTO = { emailAddress: string; appName: string };
export type VerifyLoginCodeDTO = { emailAddress: string; token: string; appName: string };

/** The body of a refused request. */
export type ApiErrorDTO = Wire<{
  message: string;
  errorCode: string;
  /** Free names to choose instead, when a username was refused. */
  usernames: string[];
}>;

export type PushTokenDTO = {
  token: string;
  userId: string;
  os: string;
  deviceId: string | undefined;
  lastUpdateDate: string;
};

export type UpdateUsernameDTO = { newUsername: string; claimLastRound: boolean; claimReward: boolean };

export type SendVerificationCodeDTO = { userId: string; emailAddress: string; appName?: string };
export type VerifyCodeDTO = {
  token: string;
  emailAddress: string;
  claimReward?: boolean;
  appName?: string;
};

export type Country = Wire<{ countryCode: string; countryName: string; countryFlagEmoji: string }>;
export type LanguageCode = Wire<{ commonEnglishName: string; twoCharLanguageCode: string }>;

export type FreePlayReplenishStatus = Wire<{
  /** May exceed the capacity: plays from rewards come on top. */
  currentFreePlaysCount: number;
  freeplayCapacity: number;
  isEligibleForNextBonus: boolean;
  nextAwardDate: string;
}>;

export type Badge = Wire<
  { id: string; displayName: string; imageUrl: string; obtainmentGuide: string },
  'id'
>;
export type UserBadge = Wire<{ badgeAwarded: Badge }>;

export type Cosmetic = Wire<
  {
    id: string;
    displayName: string;
    cosmeticType: CosmeticType;
    /** The picture's address of an avatar, the effect's name of a text effect. */
    data: string;
  },
  'id'
>;
export type UserCosmetic = Wire<{ cosmeticAwarded: Cosmetic }>;

export type UserAchievement = Wire<{
  achievement: Wire<{ badgeId: string; milestones: unknown[] }>;
  totalAmount: number;
  /** -1 once every milestone is passed. */
  nextMilestone: number;
  milestonesPassed: number;
}>;
