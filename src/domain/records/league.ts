import type { PrizeBand } from './prize';
import type { UserBadge, UserDisplay } from './user';
import type { Wire } from './wire';

export type League = Wire<
  {
    id: string;
    name: string;
    description: string;
    unlockedImageUrl: string;
    lockedImageUrl: string;
    displayOrder: number;
    isStarterLeague: boolean;
    /** Missing or the all-zero GUID for the top league. */
    promotionLeagueId: string;
    /** Last rank that moves up. */
    maxPromotionRank: number;
    /** First rank that moves down. */
    minDemotionRank: number;
    prizeList: PrizeBand[];
  },
  'id'
>;

export type LeagueStanding = Wire<{
  userId: string;
  username: string;
  rank: number;
  /** Trophies. */
  score: number;
  userBadge: UserBadge;
  userDisplay: UserDisplay;
}>;

export type LeagueLeaderboard = Wire<{
  league: League;
  /** False while the server works out a finished season. */
  isActive: boolean;
  endDate: string;
}>;

export type LeagueEarlyAdvance = Wire<{
  isAvailable: boolean;
  skipConfig: Wire<{ minimumTrophies: number; tokenFee: number }>;
  nextLeague: League;
}>;

export type LeagueLeadersDTO = Wire<{
  leagueLeaderboard: LeagueLeaderboard;
  leagueLeaderboardStandings: LeagueStanding[];
  allLeagues: League[];
  availableEarlyAdvance: LeagueEarlyAdvance;
  userRank: number;
}>;
