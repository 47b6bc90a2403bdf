import type { MultiplayerResultsScreenParams } from '@/domain/NavScreenKeys';
import type { CompletedMultiplayerSummaryDTO } from '@/domain/records/multiplayer';
import { createFinishedRound, type FinishedRound, type RoundResults } from '../round/FinishedRound';

export type MatchResults = RoundResults & { summary?: CompletedMultiplayerSummaryDTO };

export type MatchRound = FinishedRound<MatchResults> & {
  params: MultiplayerResultsScreenParams;
  /** An offer is made once: dismissed or taken, it doesn't come back. */
  hasAskedForOffer: boolean;
};

export const createMatchRound = (params: MultiplayerResultsScreenParams): MatchRound =>
  Object.assign(createFinishedRound<Pick<MatchResults, 'summary'>>(params.roundId, {}), {
    params,
    hasAskedForOffer: false,
  });
