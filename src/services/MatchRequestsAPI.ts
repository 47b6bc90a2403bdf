import type { MatchRequest, MultiplayerPricingDTO, MultiplayerRequest } from '@/domain/records/multiplayer';
import { encodeURIString } from '@/domain/utils/text';
import { final } from './final';
import { rest } from './rest';

export const MatchRequestsAPI = {
  getMatchPrice: (matchRequest: MultiplayerRequest, abortController?: AbortController) =>
    rest.repeatable.post<MultiplayerPricingDTO>('/match-requests/v2/price', matchRequest, {
      signal: abortController?.signal,
    }),
  /** The match arrives over the multiplayer hub. */
  startMatchmaking: (matchRequest: MultiplayerRequest) =>
    final.post<unknown>('/match-requests/v2', matchRequest, { isRefusedOnceDone: true }),
  /** The challenges addressed to the player. */
  getActiveMatchRequestsByUserId: (userId: string) =>
    rest.list<MatchRequest>(`/match-requests/opponent-user-id/${encodeURIString(userId)}`),
  declineMatchRequest: (matchRequestId: string) =>
    rest.repeatable.delete<unknown>(`/match-requests/decline/${matchRequestId}`),
};
