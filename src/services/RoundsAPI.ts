import type { StartRoundDTO } from '@/domain/records/round';
import { final } from './final';

export const RoundsAPI = {
  /**
   * The new round is announced by the connection hub. It is paid for at once: with a token that the caller holds, no
   * renewal comes between the decision and the payment.
   */
  startRound: (body: StartRoundDTO, token: string | null | undefined, mayRepeat?: () => boolean) =>
    final.post<unknown>('/rounds/start', body, { token: token ?? null, mayRepeat }),
  joinPriorityQueue: (roundAggregateId: string | null | undefined) =>
    final.post<unknown>('/rounds/join-priority-queue', roundAggregateId ?? ''),
};
