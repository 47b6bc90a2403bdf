import { useAtomValue } from 'jotai';
import { useCallback, useState } from 'react';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { LeaderboardFilterTypeEnumLocal, TimeFrameEnumLocal } from '@/domain/LocalEnums';
import type { LeaderboardEntry } from '@/domain/records/social';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { errorRecord } from '@/services/errorRecord';
import { inTime } from '@/services/inTime';
import { LeaderboardsAPI } from '@/services/LeaderboardsAPI';
import { HttpError } from '@/services/rest';
import { useLoad } from '@/ui/useLoad';
import { type Ranking, toRanking } from './Ranking';

type FetchBoard = (
  timeFrame: TimeFrameEnumLocal,
  filterType: LeaderboardFilterTypeEnumLocal,
) => Promise<{ data: LeaderboardEntry[] | null }>;

/** One global leaderboard with its selection. Keep `fetchBoard` the same for good. */
function useBoard(fetchBoard: FetchBoard, tag: string, failure: string) {
  const texts = useAtomValue(serverTextDictAtom);
  const [timeFrame, setTimeFrame] = useState<TimeFrameEnumLocal>(TimeFrameEnumLocal.Weekly);
  const [filterType, setFilterType] = useState<LeaderboardFilterTypeEnumLocal>(
    LeaderboardFilterTypeEnumLocal.Global,
  );

  const fetchRankings = useCallback(async () => {
    try {
      const { data } = await inTime(fetchBoard(timeFrame, filterType));
      if (!Array.isArray(data)) throw new Error('The answer holds no list');
      return data.map(toRanking);
    } catch (error) {
      new ZbqLogger(tag).error(failure, errorRecord(error));
      throw error;
    }
  }, [fetchBoard, tag, failure, timeFrame, filterType]);
  const { reload: loadData, ...load } = useLoad(fetchRankings);

  // The last board stays at hand while the next one loads.
  const [rankings, setRankings] = useState<Ranking[]>([]);
  if (load.status === 'ready' && load.value !== rankings) setRankings(load.value);

  const explain = (error: unknown) =>
    (error instanceof HttpError && error.body.message) || texts[ServerTextKey.LEADERBOARD_FETCH_ERROR];
  return {
    rankings,
    isLoading: load.status === 'loading',
    error: load.status === 'failed' ? explain(load.error) : '',
    timeFrame,
    setTimeFrame,
    filterType,
    setFilterType,
    loadData,
  };
}

export type Board = ReturnType<typeof useBoard>;

export const usePointsView = () =>
  useBoard(LeaderboardsAPI.lifetimePoints, 'usePointsView', 'Error getting Lifetime Points Leaderboard');

export const useHoleInOnes = () =>
  useBoard(LeaderboardsAPI.holeInOnes, 'useHoleInOnes', 'Error getting Holes-In-One Leaderboard');

const fetchStreaks: FetchBoard = (_timeFrame, filterType) => LeaderboardsAPI.consecutiveDays(filterType);
export const useConsecutiveDays = () =>
  useBoard(fetchStreaks, 'useConsecutiveDays', 'Error getting Daily Play Streak Leaderboard');
