import { encodeURIString } from '@/domain/utils/text';
import { rest } from './rest';

export const MultiplayerAPI = {
  /** Leaves matchmaking or the match. */
  cancelMatch: (userId: string) => rest.post<unknown>(`/multiplayer/cancel/${encodeURIString(userId)}`),
};
