import { LeaderboardFilterTypeEnumLocal, TimeFrameEnumLocal } from '@/domain/LocalEnums';
import { AnalyticEventName } from '@/services/AnalyticEventName';
import { CourseAggregateAPI } from '@/services/CourseAggregateAPI';
import { LeaderboardsAPI } from '@/services/LeaderboardsAPI';
import { StorageHelper } from '@/services/storage';
import { TournamentsAPI } from '@/services/TournamentsAPI';
import { trackEvent } from '@/services/useTrackAnalyticEvent';
import {
  load,
  loadOffer,
  loadPlayStreak,
  loadPrizes,
  loadRound,
  loadUserRound,
  playerOf,
  seek,
} from '../round/loadRound';
import { courseKindOf, ticketCourseIdOf, tournamentIdOf } from './facts';
import type { SoloRound } from './SoloRound';

/** The course's board: the tournament's, or that of its instant wins. */
export async function loadLeaders(round: SoloRound, tournamentId: string | undefined) {
  const { isTournamentCourse, isInstantWinCourse } = courseKindOf(round.params);
  if (isTournamentCourse && tournamentId) {
    await Promise.all([
      load(round, 'the tournament leaderboard', {
        ask: () => LeaderboardsAPI.getByTournamentIdV2(tournamentId),
        take: (tournamentLeaders) => ({ tournamentLeaders }),
      }),
      load(round, 'the tournament', {
        ask: () => TournamentsAPI.getTournamentById(tournamentId),
        take: (tournament) => ({ tournament }),
        isWhole: () => true,
      }),
    ]);
  } else if (isInstantWinCourse) {
    await load(round, 'the instant-win leaderboard', {
      ask: () =>
        LeaderboardsAPI.getIwLeaderboard(
          round.params.courseId,
          TimeFrameEnumLocal.Weekly,
          LeaderboardFilterTypeEnumLocal.Global,
        ),
      take: (instantWinLeaders) => ({ instantWinLeaders }),
    });
  }
}

/** Where the player goes from here. */
async function loadCourse(round: SoloRound) {
  if (round.results.courseAggregateView) return;
  await load(round, 'the course', {
    ask: () => CourseAggregateAPI.getByCourseId(round.params.courseId),
    take: (courseAggregateView) => ({ courseAggregateView }),
    isWhole: () => true,
    isExtra: true,
  });
}

/** The course that a won ticket is for, as soon as the ticket is among the prizes. */
const loadTicketCourse = (round: SoloRound) =>
  seek(round, "the ticket's course", async () => {
    const courseId = ticketCourseIdOf(round.results);
    if (!courseId) return false;
    if (courseId === round.params.courseId) return true;
    const { data } = await CourseAggregateAPI.getByCourseId(courseId);
    if (data) round.update({ ticketCourse: data });
    return !!data;
  });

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

export function loadResults(round: SoloRound) {
  const tournamentId = tournamentIdOf(round.params, round.results, playerOf());
  return loadRound(round, round.params.hasCancelled, () => [
    loadUserRound(round).then(() => trackCompletion(round)),
    loadPrizes(round),
    loadTicketCourse(round),
    loadLeaders(round, tournamentId),
    loadPlayStreak(round),
    loadOffer(round),
    loadCourse(round),
  ]);
}
