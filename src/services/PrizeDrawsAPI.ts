import type {
  PrizeDrawDisplayDTO,
  PrizeDrawSearchDTO,
  PrizeDrawUserViewAggregate,
} from '@/domain/records/prize';
import { encodeURIString } from '@/domain/utils/text';
import { rest } from './rest';

export const PrizeDrawsAPI = {
  getActive: () => rest.get<PrizeDrawDisplayDTO[] | null>('/prize-draws/v2/active'),
  search: (body: PrizeDrawSearchDTO) =>
    rest.post<PrizeDrawDisplayDTO[] | null>('/prize-draws/v2/search', body),
  getAggregateById: (prizeDrawId: string) =>
    rest.get<PrizeDrawUserViewAggregate | null>(`/prize-draws/v2/aggregate/${encodeURIString(prizeDrawId)}`),
};
