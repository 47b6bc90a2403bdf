import { atom } from 'jotai';
import type { UserTutorialEnum } from '../BackendEnums';
import type { Notification, UserReferralDTO } from '../records/social';
import type { UserDataState, UserDTO } from '../records/user';
import { perPlayerAtom } from './perPlayerAtom';

/** The signed-in user. Written through `setUser` only, which also forgets what belonged to another player. */
export const userAtom = atom<UserDTO | undefined>(undefined);
export const userIdAtom = atom((get) => get(userAtom)?.id);

/** While the start-up signs in, the user is the one of an earlier run, whose bearer token may have ended. */
export const isSigningInAtom = atom(false);
export const signedInUserIdAtom = atom((get) => (get(isSigningInAtom) ? undefined : get(userIdAtom)));

/** The user record with balances, level and points, as last fetched. */
export const userDataStateAtom = perPlayerAtom<UserDataState | undefined>(undefined);

const currentUserAtom = atom((get) => get(userDataStateAtom)?.user);
// One list for good, so that its readers are not drawn again for nothing.
const noRoles: string[] = [];
const noTutorials: UserTutorialEnum[] = [];

export const usernameAtom = atom((get) => get(currentUserAtom)?.username ?? '');
export const userHasSelectedUsernameAtom = atom((get) => get(currentUserAtom)?.hasSelectedUsername ?? false);
export const userHasSelectedCountryAtom = atom((get) => get(currentUserAtom)?.hasSelectedCountry ?? false);
export const userCountryCodeAtom = atom((get) => get(currentUserAtom)?.countryCode ?? '');
export const userVerifiedAtom = atom((get) => get(currentUserAtom)?.verified ?? false);
export const userDisplayAtom = atom((get) => get(currentUserAtom)?.userDisplay ?? undefined);
export const userLanguageCodeAtom = atom((get) => get(currentUserAtom)?.languageCode ?? 'en');
export const userRolesAtom = atom((get) => get(currentUserAtom)?.userRoles ?? noRoles);
export const completedTutorialsAtom = atom((get) => get(currentUserAtom)?.completedTutorials ?? noTutorials);
export const userPointsAtom = atom((get) => get(userDataStateAtom)?.userPoints ?? 0);
export const userTokensAtom = atom((get) => get(userDataStateAtom)?.userCurrency?.currentTotal ?? 0);
export const userLevelAtom = atom((get) => get(userDataStateAtom)?.userLevel ?? 1);

export type UserReferralData = {
  /** From the link that opened the app. */
  referralCode?: string | null;
  userReferralDTO?: UserReferralDTO | null;
};
export const userReferralDataAtom = perPlayerAtom<UserReferralData | undefined>(undefined);

/** The device's advertising identifier, unless the player limits tracking. */
export const idfaAaidAtom = atom<string | undefined>(undefined);

export const unreadNotificationsAtom = perPlayerAtom<Notification[]>([]);
