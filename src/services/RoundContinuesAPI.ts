import type { ExtendRoundContinueDTO, RoundContinueOffer } from '@/domain/records/round';
import { encodeURIString } from '@/domain/utils/text';
import { final } from './final';
import { rest } from './rest';

export const RoundContinuesAPI = {
  /** Status 404 means that the round has no offer. */
  getRoundContinueOffer: (roundId: string) =>
    rest.get<RoundContinueOffer | null>(`/round-continues/request/${encodeURIString(roundId)}`),
  acceptRoundContinueOffer: (roundId: string, mayRepeat?: () => boolean) =>
    final.post<unknown>(`/round-continues/accept/${encodeURIString(roundId)}`, undefined, {
      mayRepeat,
      isRefusedOnceDone: true,
    }),
  extendRoundContinueOffer: (body: ExtendRoundContinueDTO) =>
    rest.repeatable.post<unknown>('/round-continues/extend', body),
  refuseRoundContinueOffer: (roundId: string) =>
    rest.repeatable.delete<unknown>(`/round-continues/${encodeURIString(roundId)}`),
};
