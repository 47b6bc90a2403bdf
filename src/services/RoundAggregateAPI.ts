import type { RoundAggregate } from '@/domain/records/round';
import { encodeURIString } from '@/domain/utils/text';
import { rest } from './rest';

export const RoundAggregateAPI = {
  /** The player's active round; status 404 means that there is none. */
  get: (userId: string) =>
    rest.repeatable.get<RoundAggregate | null>(`/round-aggregates?userId=${encodeURIString(userId)}`),
  getByRoundAggregateId: (id: string | null | undefined) =>
    rest.get<RoundAggregate | null>(`/round-aggregates/${encodeURIString(id ?? '')}`),
};
