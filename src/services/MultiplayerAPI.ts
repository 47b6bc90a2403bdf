import { encodeURIString } from '@/domain/utils/text';
import { final } from './final';

export const MultiplayerAPI = {
  /** Leaves matchmaking or the match. */
  cancelMatch: (userId: string) =>
    final.post<unknown>(`/multiplayer/cancel/${encodeURIString(userId)}`, undefined, {
      isRefusedOnceDone: true,
    }),
};
