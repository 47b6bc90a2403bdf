import type { StartRoundDTO } from '@/domain/records/round';
import { rest } from './rest';

export const RoundsAPI = {
  /** The new round is announced by the connection hub. */
  startRound: (body: StartRoundDTO) => rest.post<unknown>('/rounds/start', body),
  joinPriorityQueue: (roundAggregateId: string | null | undefined) =>
    rest.post<unknown>('/rounds/join-priority-queue', roundAggregateId ?? ''),
};
