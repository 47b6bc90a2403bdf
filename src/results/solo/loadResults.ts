import { LeaderboardFilterTypeEnumLocal, TimeFrameEnumLocal } from '@/domain/LocalEnums';
import { AnalyticEventName } from '@/services/AnalyticEventName';
import { CourseAggregateAPI } from '@/services/CourseAggregateAPI';
import { inTime } from '@/services/inTime';
import { LeaderboardsAPI } from '@/services/LeaderboardsAPI';
import { StorageHelper } from '@/services/storage';
import { TournamentsAPI } from '@/services/TournamentsAPI';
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
import { courseKindOf, ticketCourseIdOf, tournamentIdOf } from './facts';
import type { SoloRound } from './SoloRound';

const loadTournament = (round: SoloRound, tournamentId: string) =>
  Promise.all([
    load(
      round,
      LeaderboardsAPI.getByTournamentIdV2(tournamentId),
      (tournamentLeaders) => ({ tournamentLeaders }),
      'Error getting tournament leaderboard',
    ),
    load(
      round,
      TournamentsAPI.getTournamentById(tournamentId),
      (tournament) => ({ tournament }),
      'Error getting tournament data',
    ),
  ]);

/** The course's board: the tournament's, or that of its instant wins. */
export async function loadLeaders(round: SoloRound, tournamentId: string | undefined) {
  const { isTournamentCourse, isInstantWinCourse } = courseKindOf(round.params);
  if (isTournamentCourse) {
    if (tournamentId) await loadTournament(round, tournamentId);
  } else if (isInstantWinCourse) {
    await load(
      round,
      LeaderboardsAPI.getIwLeaderboard(
        round.params.courseId,
        TimeFrameEnumLocal.Weekly,
        LeaderboardFilterTypeEnumLocal.Global,
      ),
      (instantWinLeaders) => ({ instantWinLeaders }),
      'Error getting instantWin leaderboard',
    );
  }
}

async function fetchCourse(round: SoloRound, courseId: string) {
  const { courseAggregateView } = round.results;
  if (courseAggregateView?.course.id === courseId) return undefined;
  const fetch = async () => (await inTime(CourseAggregateAPI.getByCourseId(courseId))).data;
  return fetch()
    .catch(fetch)
    .catch(() => undefined);
}

/** Where the player goes from here. */
async function loadCourse(round: SoloRound) {
  if (round.results.courseAggregateView) return;
  const courseAggregateView = await fetchCourse(round, round.params.courseId);
  if (courseAggregateView) round.update({ courseAggregateView });
}

async function loadTicketCourse(round: SoloRound) {
  const courseId = ticketCourseIdOf(round.results);
  const ticketCourse = courseId ? await fetchCourse(round, courseId) : undefined;
  if (ticketCourse) round.update({ ticketCourse });
}

function trackCompletion(round: SoloRound) {
  if (round.isTracked) return;
  round.isTracked = true;
  const { params, results } = round;
  const timeToPlaySeconds = results.userRound?.timeToPlaySeconds ?? 0;
  void trackEvent(AnalyticEventName.Round_Completed, {
    roundId: params.roundId,
    tournamentId: params.tournamentId ?? '',
    courseId: params.courseId,
    courseName: params.courseName,
    isFreePlayRound: Number(params.isFreePlayRound),
    isTokenRound: Number(params.isTokenRound),
    hasLiveHost: Number(params.hasLiveHost),
    tokenAmountPaid: params.tokenAmountPaid,
    timeToPlaySeconds: timeToPlaySeconds > 0 ? timeToPlaySeconds : undefined,
    tabId: StorageHelper.retrievePersistedCourseTabId(),
    courseAttributes: params.courseAttributes?.join(',') ?? '',
    numberOfPutts: params.numberOfPutts,
    ...params.analyticRoundFees,
  });
}

async function loadOffer(round: SoloRound) {
  const { roundId } = round.params;
  if (!roundId || isGuest(playerOf())) return;
  const offer = await fetchOffer(roundId);
  if (!offer || round.wayOut) return;
  round.offerPricing = offer.offer.continueOffer?.offerPricingDTO;
  round.update({ offer });
}

/** Loads all that the pages show, and ends whatever fails. */
export async function loadResults(round: SoloRound) {
  const { params } = round;
  const tournamentId = tournamentIdOf(params, round.results, playerOf());
  round.update({ isLoading: true, isIncomplete: false });
  if (params.hasCancelled) return loadCancelledRound(round);
  if (params.roundId) await settled(loadUserRound(round));
  trackCompletion(round);
  askForFeedback(round, false);
  const prizes = loadPrizes(round);
  await settled(
    Promise.all([
      loadOffer(round),
      prizes,
      loadLeaders(round, tournamentId),
      loadPlayStreak(round),
      refreshBalances(),
    ]),
  );
  round.update({ isLoading: false });
  await Promise.all([loadCourse(round), prizes.then(() => loadTicketCourse(round))]);
}
