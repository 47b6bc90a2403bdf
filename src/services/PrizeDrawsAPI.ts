import type {
  PrizeDrawDisplayDTO,
  PrizeDrawSearchDTO,
  PrizeDrawUserViewAggregate,
} from '@/domain/records/prize';
import { encodeURIString } from '@/domain/utils/text';
import { rest } from './rest';

export const PrizeDrawsAPI = {
  getActive: () => rest.list<PrizeDrawDisplayDTO>('/prize-draws/v2/active'),
  search: (body: PrizeDrawSearchDTO) =>
    rest.repeatable.post<PrizeDrawDisplayDTO[] | null>('/prize-draws/v2/search', body, { isList: true }),
  getAggregateById: (prizeDrawId: string) =>
    rest.get<PrizeDrawUserViewAggregate | null>(`/prize-draws/v2/aggregate/${encodeURIString(prizeDrawId)}`),
};
