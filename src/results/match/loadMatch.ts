import { appStore } from '@/domain/atoms/appStore';
import { multiplayerRequestAtom } from '@/domain/atoms/multiplayer';
import { AnalyticEventName } from '@/services/AnalyticEventName';
import { LeagueLeaderboardsAPI } from '@/services/LeagueLeaderboardsAPI';
import { MultiplayerSummariesAPI } from '@/services/MultiplayerSummariesAPI';
import { trackEvent } from '@/services/useTrackAnalyticEvent';
import {
  load,
  loadOffer,
  loadPlayStreak,
  loadPrizes,
  loadRound,
  loadUserRound,
  playerOf,
} from '../round/loadRound';
import type { MatchRound } from './MatchRound';
import { firstPlacesOf } from './summary';

const loadSummary = (round: MatchRound) =>
  load(round, 'your match', {
    ask: () =>
      MultiplayerSummariesAPI.getMultiplayerSummaryByUserAndRoundId(playerOf()?.id ?? '', round.roundId),
    take: (summary) => ({ summary }),
    isWhole: (summary) => firstPlacesOf(summary).length > 0,
  });

const loadLeague = (round: MatchRound) =>
  load(round, 'the league', {
    ask: () => LeagueLeaderboardsAPI.getCurrentLeagueData(playerOf()?.id ?? ''),
    take: (leagueData) => ({ leagueData }),
    isExtra: true,
  });

function trackCompletion(round: MatchRound) {
  if (round.isTracked) return;
  round.isTracked = true;
  const { params, results } = round;
  const { holeCount, userCount } = appStore.get(multiplayerRequestAtom).config;
  void trackEvent(AnalyticEventName.Multiplayer_Round_Completed, {
    roundId: params.roundId,
    currencyTypePaidWith: params.currencyTypePaidWith,
    currencyAmountPaid: params.currencyAmountPaid,
    numberOfPutts: params.numberOfPutts,
    holeCount,
    userCount,
    multiplayerType: results.summary?.multiplayerType,
    ...params.analyticRoundFees,
  });
}

export const loadMatch = (round: MatchRound) =>
  loadRound(round, round.params.hasCancelled, () => [
    loadSummary(round).then(() => trackCompletion(round)),
    loadUserRound(round),
    loadPrizes(round),
    loadPlayStreak(round),
    loadLeague(round),
  ]);

/** Once the player knows who won, they may want another match. */
export async function loadMatchOffer(round: MatchRound) {
  if (round.hasAskedForOffer) return;
  round.hasAskedForOffer = true;
  await loadOffer(round);
}
