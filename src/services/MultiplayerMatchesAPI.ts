import type { MultiplayerMatchDTO } from '@/domain/records/multiplayer';
import { rest } from './rest';

export const MultiplayerMatchesAPI = {
  getMultiplayerMatchesByRoundId: (roundId: string) =>
    rest.repeatable.get<MultiplayerMatchDTO | null>(`/multiplayer-matches/round-id/${roundId}`),
};
