import { appStore } from '@/domain/atoms/appStore';
import { multiplayerRequestAtom } from '@/domain/atoms/multiplayer';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { AnalyticEventName } from '@/services/AnalyticEventName';
import { errorRecord } from '@/services/errorRecord';
import { inTime } from '@/services/inTime';
import { LeagueLeaderboardsAPI } from '@/services/LeagueLeaderboardsAPI';
import { MultiplayerSummariesAPI } from '@/services/MultiplayerSummariesAPI';
import { trackEvent } from '@/services/useTrackAnalyticEvent';
import { isGuest } from '../round/facts';
import {
  askForFeedback,
  load,
  loadCancelledRound,
  loadPlayStreak,
  loadPrizes,
  loadUserRound,
  playerOf,
  refreshBalances,
  settled,
} from '../round/loadRound';
import { fetchOffer } from '../roundContinueOffer';
import type { MatchRound } from './MatchRound';

const log = new ZbqLogger('MultiplayerResultsScreen');

const loadSummary = (round: MatchRound) =>
  load(
    round,
    MultiplayerSummariesAPI.getMultiplayerSummaryByUserAndRoundId(playerOf()?.id ?? '', round.roundId),
    (summary) => ({ summary }),
    'Error getting your match',
  );

/** Without an answer there is no page about the league. */
async function loadLeague(round: MatchRound) {
  try {
    const { data } = await inTime(LeagueLeaderboardsAPI.getCurrentLeagueData(playerOf()?.id ?? ''));
    if (data) round.update({ leagueData: data });
  } catch (error) {
    log.error('Error getting league', errorRecord(error));
  }
}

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

/** Loads all that the pages show, and ends whatever fails. */
export async function loadMatch(round: MatchRound) {
  round.update({ isLoading: true, isIncomplete: false });
  if (round.params.hasCancelled) return loadCancelledRound(round);
  if (round.roundId) {
    await settled(loadSummary(round));
    await settled(loadUserRound(round));
  }
  trackCompletion(round);
  askForFeedback(round, false);
  await settled(
    Promise.all([loadPrizes(round), loadPlayStreak(round), loadLeague(round), refreshBalances()]),
  );
  round.update({ isLoading: false });
}

/** Once the player knows who won, they may want another match. */
export async function loadMatchOffer(round: MatchRound) {
  if (round.hasAskedForOffer || isGuest(playerOf())) return;
  round.hasAskedForOffer = true;
  const offer = await fetchOffer(round.roundId);
  if (offer && !round.wayOut) round.update({ offer });
}
