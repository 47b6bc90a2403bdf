import type { CompletedMultiplayerSummaryDTO } from '@/domain/records/multiplayer';
import { rest } from './rest';

export const MultiplayerSummariesAPI = {
  getMultiplayerSummaryByUserAndRoundId: (userId: string, roundId: string) =>
    rest.get<CompletedMultiplayerSummaryDTO | null>(`/multiplayer-summaries/${userId}/${roundId}`),
};
