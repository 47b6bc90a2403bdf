/*
 * Types the data of a match between players, from asking for one to its summary; nothing here runs
 * or checks values. A `MultiplayerConfig` fixes the size and kind of match and travels both in the
 * player's own `MultiplayerRequest` and in a `MatchRequest`. Values per player sit in records
 * keyed by user id, so they are joined to the lists by id, not by position.
 */
import type {
  BoostUsageType,
  MultiplayerConfigHoleCount,
  MultiplayerConfigMultiplayerType,
  MultiplayerConfigUserCount,
  MultiplayerMatchStatus,
  UserCurrencyType,
} from '../BackendEnums';
import type { Course, HoleMetadataDTO } from './course';
import type { Prize } from './prize';
import type { UserDisplay } from './user';
import type { Wire } from './wire';

/** The record between two players; maps are keyed by user id. */
export type MultiplayerMatchupStat = Wire<{
  userIds: string[];
  /**
   * The type does not force an entry for each of `userIds`: with `{ a: 3 }`, looking up `b` gives
   * undefined, not 0.
   */
  timesWon: Record<string, number>;
  matchesFinished: number;
}>;

export type MultiplayerMatchDTO = Wire<
  {
    id: string;
    status: MultiplayerMatchStatus;
    /** In playing order. */
    orderedUserDisplays: UserDisplay[];
    userProgressionLevelNumberDict: Record<string, number>;
    multiplayerMatchupStat: MultiplayerMatchupStat;
    orderedCourses: Course[];
    orderedHoleMetadatas: HoleMetadataDTO[];
    cancelDetails: Wire<{ cancelledByUserId: string }>;
  },
  'id'
>;

/**
 * Left bare so that a request must fill in all four members; `MatchRequest` applies `Wire` where
 * it uses it.
 */
export type MultiplayerConfig = {
  userCount: MultiplayerConfigUserCount;
  holeCount: MultiplayerConfigHoleCount;
  multiplayerType: MultiplayerConfigMultiplayerType;
  isValid: boolean;
};

/** The match that the player asks for. */
export type MultiplayerRequest = {
  config: MultiplayerConfig;
  /**
   * May be left out or null, so a check for only one of the two misses the other.
   */
  userId?: string | null;
  opponentUserId?: string | null;
  boostIdsToUse?: string[] | null;
};

export type Boost = Wire<
  { id: string; displayName: string; imageUrl: string; usageType: BoostUsageType; isManualUse: boolean },
  'id'
>;

export type BoostOfferDTO = Wire<{
  boost: Boost;
  userOwnedCount: number;
  earliestExpiryDate: string;
  price: Wire<{ amount: number; currencyType: UserCurrencyType }>;
}>;

export type MultiplayerPricingDTO = Wire<{
  currencyTypeToBeConsumed: UserCurrencyType;
  currencyAmountToBeConsumed: number;
  totalUserTokens: number;
  totalUserCurrencyDisplayText: string;
  playCostDisplayText: string;
  nonSalePricingDisplayText: string;
  prizePoolDisplayText?: string | null;
  prizes: Prize[];
  /** Trophies lost on defeat. */
  trophyDeduction: number;
  boostOffers: BoostOfferDTO[];
  /** Applied without being chosen. */
  automaticBoosts: BoostOfferDTO[];
  /** Until `expiryDate` the player has to wait. */
  multiplayerCooldown: Wire<{ expiryDate: string }>;
}>;

/** Another player's challenge. */
export type MatchRequest = Wire<
  {
    id: string;
    userId: string;
    userDisplay: UserDisplay;
    multiplayerConfig: Wire<MultiplayerConfig>;
  },
  'id'
>;

/** Maps are keyed by user id. */
export type CompletedMultiplayerSummaryDTO = Wire<{
  userIds: string[];
  holes: Wire<{ id: string; displayName: string }>[];
  /**
   * A flat list with one row per player and hole: two players who both finish three holes make six
   * rows, and a player's total needs filtering by `userId` first.
   */
  holeResults: Wire<{ userId: string; holeId: string; score: number }>[];
  userIdsAndRanksDict: Record<string, number>;
  resignedUserIds: string[];
  userIdsAndPrizesDict: Record<string, Prize[]>;
  multiplayerType: MultiplayerConfigMultiplayerType;
}>;
