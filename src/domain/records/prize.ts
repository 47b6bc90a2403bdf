import type {
  CosmeticType,
  CourseTicketTicketType,
  PrizeDrawDisplayDTOBannerType,
  PrizeFulfillmentType,
  PrizeType,
  UserPrizeSource,
} from '../BackendEnums';
import type { CourseAggregate } from './course';
import type { Boost } from './multiplayer';
import type { AvatarImageData, TextEffectData, UserDisplay } from './user';
import type { Wire } from './wire';

export type Prize = Wire<{
  id: string;
  name: string;
  displayName: string;
  realName: string;
  prizeType: PrizeType;
  amount: number;
  /** Ranks the instant-win prizes of a course. */
  pointValue: number;
  imageUrl: string;
  description: string;
  fulfillmentType: PrizeFulfillmentType;
  availableCountries: string[];
  /** What the prize stands for: the course of a course ticket, the ticket kind of a prize-draw ticket. */
  relatedId: string;
  relatedName: string;
  relatedObject: Wire<{ cosmeticType: CosmeticType; cosmeticData: AvatarImageData & TextEffectData }>;
  courseTicketData: Wire<{ courseTicketType: CourseTicketTicketType }>;
}>;

/** A prize for a range of final ranks, both ends included. */
export type PrizeBand = Wire<{ startLeaderboardRank: number; endLeaderboardRank: number; prize: Prize }>;

export type UserPrizeSourceData = Wire<{
  courseName: string;
  holeNumber: number;
  pointsScored: number;
  leaderboardPosition: number;
  userLeaderboardPosition: number;
  tournamentStartDate: string;
  ballColorBonusMultiplier: number;
}>;

/** A prize awarded to the player. */
export type UserPrize = Wire<
  {
    id: string;
    prizeAwarded: Prize;
    source: UserPrizeSource;
    sourceData: UserPrizeSourceData;
    createdDate: string;
    isClaimed: boolean;
  },
  'id'
>;

export type UserPrizeBox = Wire<{
  id: string;
  /** The `UserPrize` that holds the box; boxes are opened by it. */
  userPrizeId: string;
  opened: boolean;
  prizeBox: Wire<{ displayName: string; imageUrl: string; animationUrl: string }>;
  /** Filled once the box is open. */
  awardedPrizes: Prize[];
}>;

export type UserPrizeDrawTicket = Wire<
  {
    id: string;
    /** The kind of ticket; prize draws name the kinds they accept. */
    prizeDrawTicketId: string;
    quantity: number;
    userId: string;
    prizeDrawTicket: Wire<{ name: string; imageUrl: string }>;
  },
  'id'
>;

export type CourseTicketDTO = Wire<{
  ticketType: CourseTicketTicketType;
  courseId: string;
  courseName: string;
  courseImageUrl: string;
  expiryDate: string;
}>;

export type UserBoost = Wire<{ boost: Boost; remainingUses: number; endDate: string }>;

export type InventoryDTO = Wire<{
  userPrizeDrawTickets: UserPrizeDrawTicket[];
  courseTickets: CourseTicketDTO[];
  multiplayerPlays: CourseTicketDTO[];
  prizeBoxes: UserPrizeBox[];
  badges: unknown[];
  boosts: UserBoost[];
}>;

export type InventoryOptions = {
  excludeUserPrizeDrawTickets: boolean;
  excludeCourseTickets: boolean;
  excludePrizeBoxes: boolean;
  excludeBadges: boolean;
  excludeBoosts: boolean;
};

export type PricingOptionDisplay = Wire<
  { id: string; name: string; pointPrice: number; tokenPrice: number },
  'id'
>;

/** An item of the prize shop. */
export type PurchasablePrize = Wire<
  {
    id: string;
    prize: Prize;
    pricingOptions: Wire<{ pointPrice: number; tokenPrice: number }>[];
    pricingOptionDisplays: PricingOptionDisplay[];
    isLockedForUser: boolean;
    maxAmountPerUser: number;
  },
  'id'
>;

/** A prize draw as the lists show it. */
export type PrizeDrawDisplayDTO = Wire<PrizeDrawRow, 'id'>;

type PrizeDrawRow = {
  id: string;
  name: string;
  bannerType: PrizeDrawDisplayDTOBannerType;
  endDate: string;
  isCompleted: boolean;
  prizes: Prize[];
  ticketDisplayString: string;
  /** The ticket kinds (`prizeDrawTicketId`) that the draw accepts. */
  eligibleTickets: string[];
  winningRanksAndUsersDict: Record<string, UserDisplay>;
};

/** One prize draw as the signed-in player sees it. */
export type PrizeDrawUserViewAggregate = Wire<
  PrizeDrawRow & {
    description: string;
    winnerPictureUrl: string;
    maxEntriesPerUser: number;
    userEntry: Wire<{ numEntries: number }>;
    /** By ticket kind. */
    entriesPerTicket: Record<string, number>;
    coursesForTickets: CourseAggregate[];
  },
  'id'
>;

export type PrizeDrawSearchDTO = { completedOnly: boolean; startDate: string; endDate: string };

export type RedeemTicketsDTO = {
  /** The ticket's kind (`prizeDrawTicketId`), despite the name. */
  userPrizeDrawTicketId: string;
  quantity: number;
  prizeDrawId: string;
  userId: string;
};
