import type { ExpandedConsecutiveDayRewardRewardType, LeagueLeaderboardResetType } from '../BackendEnums';
import type { Prize, UserPrizeBox } from './prize';
import type { Badge, UserAchievement } from './user';
import type { Wire } from './wire';

/** What one watched advertisement earns. */
export type IAAReward = Wire<{ id: string; prizes: Prize[] }, 'id'>;

export type GeneralReward = Wire<{ tokensToAward: number }>;

export type StreakDayReward = Wire<{
  id: string;
  consecutiveDaysRequired: number;
  displayName: string;
  isMilestone: boolean;
  prizes: Prize[];
  /** Only on today's reward, and already opened. */
  prizeBoxes: UserPrizeBox[];
  hasBoostedPrizes: boolean;
  prizeMultiplier: number;
}>;

export type ConsecutiveDayRewardDTO = Wire<{
  /** The streak grew with this request. */
  hasIncremented: boolean;
  streakCount: number;
  sevenDayRewards: StreakDayReward[];
  todaysReward: StreakDayReward;
  nextMilestoneReward: StreakDayReward;
  nextMilestoneRewardDay: number;
}>;

export type EventPromo = Wire<
  {
    id: string;
    title: string;
    description: string;
    /** The picture in the home screen's carousel. */
    promoImageUrl: string;
    /** The picture in the promotion's own dialog. */
    detailImageUrl: string;
    displayOrder: number;
    startDate: string;
    endDate: string;
    /** Only a link opens it. */
    isHidden: boolean;
  },
  'id'
>;

// What notifications carry as JSON text, its keys in camel case.

export type DailyPlayStreakDTO = Wire<{
  roundId: string;
  secondsUntilNextRollover: number;
  reward: Wire<{
    rewardType: ExpandedConsecutiveDayRewardRewardType;
    amountToAward: number;
    imageUrl: string;
  }>;
}>;

export type AchievementNotificationContent = Wire<{ badge: Badge; userAchievement: UserAchievement }>;

export type LeagueEndNotificationContent = Wire<{
  currentLeague: string;
  currentLeagueImageUrl: string;
  previousLeagueImageUrl: string;
  previousRank: number;
  previousScore: number;
  leagueMovement: LeagueLeaderboardResetType;
  isFinalLeague: boolean;
  prizesWon: Wire<{ prize: Prize }>[];
  prizeWonImage: string;
  prizeWonAmount: number;
  isLeagueSkip: boolean;
}>;
