import type { LeaderboardFilterTypeEnum, LeaderboardType, TimeFrame } from '@/domain/BackendEnums';
import { LeaderboardFilterTypeEnumLocal } from '@/domain/LocalEnums';
import type {
  CurrentPrizesAndLatestWinners,
  LeaderboardEntry,
  UserLeaderboardHistory,
  UserStandings,
} from '@/domain/records/social';
import { encodeURIString } from '@/domain/utils/text';
import { rest } from './rest';

const getBoard = (path: string) => rest.list<LeaderboardEntry>(`/leaderboards/${path}`);

export const LeaderboardsAPI = {
  consecutiveDays: (filterType: LeaderboardFilterTypeEnum) =>
    getBoard(`consecutive-days?filterType=${filterType}`),
  holeInOnes: (timeFrame: TimeFrame, filterType: LeaderboardFilterTypeEnum) =>
    getBoard(`holes-in-one?timeFrame=${timeFrame}&filterType=${filterType}`),
  lifetimePoints: (timeFrame: TimeFrame, filterType: LeaderboardFilterTypeEnum) =>
    getBoard(`lifetime-points?timeFrame=${timeFrame}&filterType=${filterType}`),
  getByTournamentIdV2: (tournamentId: string) =>
    getBoard(
      `tournament?tournamentId=${encodeURIString(tournamentId)}&filterType=${LeaderboardFilterTypeEnumLocal.Global}`,
    ),
  /** The course's instant-win leaders. */
  getIwLeaderboard: (courseId: string, timeFrame: TimeFrame, filterType: LeaderboardFilterTypeEnum) =>
    getBoard(
      `course-leaders?timeFrame=${timeFrame}&filterType=${filterType}&courseId=${encodeURIString(courseId)}`,
    ),
  getLatestWinner: (courseId: string, leaderboardType: LeaderboardType, timeFrame: TimeFrame) =>
    rest.get<UserLeaderboardHistory | null>(
      `/leaderboards/user-leaderboard-history-latest-leader/${encodeURIString(courseId)}/${leaderboardType}/${timeFrame}`,
    ),
  getCurrentPrizesLatestWinners: (
    courseId: string,
    leaderboardType: LeaderboardType,
    timeFrame: TimeFrame,
    count: number,
  ) =>
    rest.get<CurrentPrizesAndLatestWinners | null>(
      `/leaderboards/current-prizes-and-latest-winners/${encodeURIString(courseId)}/${leaderboardType}/${timeFrame}/${count}`,
    ),
  getUserStandings: (userId: string) =>
    rest.get<UserStandings | null>(`/leaderboards/current-standings/${encodeURIString(userId)}`),
};
