import type { MultiplayerResultsScreenParams } from '@/domain/NavScreenKeys';
import type { LeagueLeadersDTO } from '@/domain/records/league';
import type { CompletedMultiplayerSummaryDTO } from '@/domain/records/multiplayer';
import { StorageHelper } from '@/services/storage';
import { createFinishedRound, type FinishedRound, type RoundResults } from '../round/FinishedRound';

type MatchResults = RoundResults & {
  summary?: CompletedMultiplayerSummaryDTO;
  leagueData?: LeagueLeadersDTO;
};

export type MatchRound = FinishedRound<MatchResults> & {
  params: MultiplayerResultsScreenParams;
  /** An offer is made once: dismissed or taken, it doesn't come back. */
  hasAskedForOffer: boolean;
  /** Fixed for the showing: leaving it notes the placement. */
  isFirstPlacement: boolean;
};

export const createMatchRound = (params: MultiplayerResultsScreenParams): MatchRound =>
  Object.assign(createFinishedRound<Pick<MatchResults, 'summary' | 'leagueData'>>(params.roundId, {}), {
    params,
    hasAskedForOffer: false,
    isFirstPlacement: !StorageHelper.getHasBeenPlacedInLeagueBefore(),
  });
