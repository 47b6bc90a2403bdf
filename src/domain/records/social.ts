/*
 * Types what players see of themselves and each other: statistics, profiles, friends,
 * notifications, replays and rankings. `UserProfile` embeds the whole of `UserStats`, while the
 * ranking types stand apart and carry their own rank and score or points.
 */
import type {
  LeaderboardType,
  NotificationType,
  TimeFrame,
  UserReferralDTORewardType,
} from '../BackendEnums';
import type { Prize, PrizeBand } from './prize';
import type { UserBadge, UserDisplay } from './user';
import type { Wire } from './wire';

type Streak = Wire<{ current: number; allTimeHigh: number }>;

export type UserStats = Wire<{
  multiplayerStats: Wire<{
    wins: number;
    winPercentage: number;
    currentWinStreak: number;
    longestWinStreak: number;
  }>;
  predictionStats: Wire<{ predictionsMade: number; predictionsWon: number; tokensWon: number }>;
  /** Days played in a row. */
  consecutiveDays: Streak;
  consecutiveDaysLogin: Streak;
  pointStats: Wire<{ lifetimePoints: number }>;
  puttStats: Wire<{ holeInOnes: number; putts: number }>;
  roundStats: Wire<{ count: number }>;
  earnings: Wire<{ prizeDrawsWon: number; tournamentsWon: number }>;
}>;

export type UserProfile = Wire<{
  user: Wire<{
    id: string;
    username: string;
    dateCreated: string;
    userDisplay: UserDisplay;
    userBadge: UserBadge;
  }>;
  userLevel: number;
  userLeagueStanding: Wire<{ leagueName: string; leagueImageUrl: string }>;
  userStats: UserStats;
  redeemedPrizeCount: number;
  currentlyLeadingCount: number;
  /**
   * `userStats.earnings` also declares this count and `prizeDrawsWon`; nothing in the types keeps
   * the copies equal, so a screen should read them from one place.
   */
  tournamentsWon: number;
  prizeDrawsWon: number;
}>;

/** A player found by name. */
export type FoundUser = Wire<{ id: string; username: string }, 'id'>;

/**
 * Importing this name hides the browser's global `Notification` type in that module.
 */
export type Notification = Wire<
  {
    id: string;
    notificationType: NotificationType;
    isRead: boolean;
    /** JSON text whose members depend on the type. */
    content: string;
  },
  'id'
>;

export type UserReferralDTO = Wire<{
  rewardType: UserReferralDTORewardType;
  shareRewardAmount: number;
  shareUrl: string;
}>;

/** `friend…` is the other player of the relation: the followed one, or the follower. */
export type UserFriend = Wire<
  { id: string; friendUserId: string; friendUsername: string; friendUserDisplay: UserDisplay },
  'id'
>;

export type AddFriendDTO = {
  userId: string;
  friendUserId: string;
  friendUsername: string;
  befriendedDate: string;
};

/**
 * Names the relation by its two users, not by the `id` of a `UserFriend`. Both are plain strings,
 * so swapping them still compiles.
 */
export type DeleteFriendDTO = { friendUserId: string; userId: string };

/** A replay of one putt. */
export type UserVideoReplay = Wire<
  {
    id: string;
    holeId: string;
    holeNumber: number;
    /** Missing until the video exists. */
    replayUrl: string;
    name: string;
    description: string;
    createdDate: string;
    hasBeenShared: boolean;
  },
  'id'
>;

/**
 * Set entries without a rank apart before sorting: ranks 3, -1 and 1 in ascending order become -1,
 * 1, 3, which puts the unranked player on top.
 */
export type LeaderboardEntry = Wire<{
  userId: string;
  /**
   * Spelled with a capital N here, but `username` in `UserLeaderboardHistory`, so the two rows
   * cannot share an accessor.
   */
  userName: string;
  /** -1 without a rank. */
  rank: number;
  points: number;
  pictureUrl: string;
  userDisplay: UserDisplay;
}>;

export type UserLeaderboardHistory = Wire<{
  userId: string;
  username: string;
  userDisplay: UserDisplay;
  timeFrame: TimeFrame;
  leaderboardType: LeaderboardType;
  courseId: string;
  rank: number;
  score: number;
  prize: Prize;
}>;

export type CurrentPrizesAndLatestWinners = Wire<{ currentPrizes: PrizeBand[] }>;

export type UserStanding = Wire<{
  courseId: string;
  courseImageUrl: string;
  courseTopGradientValue: string;
  courseBottomGradientValue: string;
  score: number;
  /** -1 without a rank. */
  rank: number;
  leaderboardEndDate: string;
}>;

/**
 * The three lists share one row type without a member for the kind of board, so merging them loses
 * which kind a standing came from.
 */
export type UserStandings = Wire<{
  leagueStandings: UserStanding[];
  tournamentStandings: UserStanding[];
  courseStandings: UserStanding[];
}>;
