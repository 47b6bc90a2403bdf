import { appStore } from '@/domain/atoms/appStore';
import { userDataStateAtom } from '@/domain/atoms/user';
import {
  LeaderboardFilterTypeEnumLocal,
  NotificationTypeLocal,
  TimeFrameEnumLocal,
} from '@/domain/LocalEnums';
import type { DailyPlayStreakDTO } from '@/domain/records/reward';
import { parseNotificationContent } from '@/domain/utils/records';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { AnalyticEventName } from '@/services/AnalyticEventName';
import { CourseAggregateAPI } from '@/services/CourseAggregateAPI';
import { errorRecord } from '@/services/errorRecord';
import { inTime } from '@/services/inTime';
import { LeaderboardsAPI } from '@/services/LeaderboardsAPI';
import { NotificationAPI } from '@/services/NotificationAPI';
import { StorageHelper } from '@/services/storage';
import { TournamentsAPI } from '@/services/TournamentsAPI';
import { UserPrizesAPI } from '@/services/UserPrizesAPI';
import { UserRoundsAPI } from '@/services/UserRoundsAPI';
import { getUserDataState } from '@/services/useGetUserDataState';
import { trackEvent } from '@/services/useTrackAnalyticEvent';
import { checkFeedbackStatus } from '../checkFeedbackStatus';
import { fetchOffer } from '../roundContinueOffer';
import { courseKindOf, isGuest, ticketCourseIdOf, tournamentIdOf } from './facts';
import type { Results, Visit } from './Visit';

const log = new ZbqLogger('ResultScreen');

export const playerOf = () => appStore.get(userDataStateAtom)?.user;

/** Puts what it gets into the results. Never rejects: without an answer they are marked as incomplete. */
async function load<Data>(
  visit: Visit,
  request: Promise<{ data: Data }>,
  take: (data: NonNullable<Data>) => Partial<Results>,
  failure: string,
) {
  try {
    const { data } = await inTime(request);
    if (data) visit.update(take(data));
  } catch (error) {
    log.error(failure, errorRecord(error));
    visit.update({ isIncomplete: true });
  }
}

const loadUserRound = (visit: Visit) =>
  load(
    visit,
    UserRoundsAPI.getByUserIdAndRoundId(playerOf()?.id ?? '', visit.params.roundId),
    (userRound) => ({ userRound }),
    'Error getting your round',
  );

/** Without an answer the round counts as one without prizes. */
export async function loadPrizes(visit: Visit) {
  const { roundId } = visit.params;
  if (!roundId) return;
  try {
    const { data } = await inTime(UserPrizesAPI.getInstantWinUserPrizes(playerOf()?.id ?? '', roundId));
    visit.update({ prizes: data ?? [] });
  } catch {}
}

export async function loadTournament(visit: Visit, tournamentId: string) {
  await load(
    visit,
    LeaderboardsAPI.getByTournamentIdV2(tournamentId),
    (tournamentLeaders) => ({ tournamentLeaders }),
    'Error getting tournament leaderboard',
  );
  await load(
    visit,
    TournamentsAPI.getTournamentById(tournamentId),
    (tournament) => ({ tournament }),
    'Error getting tournament data',
  );
}

/** The course's board: the tournament's, or that of its instant wins. */
export async function loadLeaders(visit: Visit, tournamentId: string | undefined) {
  const { isTournamentCourse, isInstantWinCourse } = courseKindOf(visit.params);
  if (isTournamentCourse) {
    if (tournamentId) await loadTournament(visit, tournamentId);
  } else if (isInstantWinCourse) {
    await load(
      visit,
      LeaderboardsAPI.getIwLeaderboard(
        visit.params.courseId,
        TimeFrameEnumLocal.Weekly,
        LeaderboardFilterTypeEnumLocal.Global,
      ),
      (instantWinLeaders) => ({ instantWinLeaders }),
      'Error getting instantWin leaderboard',
    );
  }
}

async function loadPlayStreak(visit: Visit) {
  try {
    const { data } = await inTime(
      NotificationAPI.getRecentByType(NotificationTypeLocal.DailyPlayStreakIncreased, 0, false),
    );
    if (!data?.length) return;
    const playStreak = data
      .map(({ content }) => parseNotificationContent<DailyPlayStreakDTO>(content))
      .findLast((streak) => streak?.roundId === visit.params.roundId && streak.secondsUntilNextRollover);
    if (playStreak) visit.update({ playStreak });
    await inTime(NotificationAPI.markRead(data.map(({ id }) => id)));
  } catch (error) {
    log.error('Error getting the play streak', errorRecord(error));
    visit.update({ isIncomplete: true });
  }
}

async function fetchCourse(visit: Visit, courseId: string) {
  const { courseAggregateView } = visit.results;
  if (courseAggregateView?.course.id === courseId) return undefined;
  const fetch = async () => (await inTime(CourseAggregateAPI.getByCourseId(courseId))).data;
  return fetch()
    .catch(fetch)
    .catch(() => undefined);
}

async function loadCourses(visit: Visit) {
  const ticketCourseId = ticketCourseIdOf(visit.results);
  const [ticketCourse, courseAggregateView] = await Promise.all([
    ticketCourseId ? fetchCourse(visit, ticketCourseId) : undefined,
    visit.results.courseAggregateView ? undefined : fetchCourse(visit, visit.params.courseId),
  ]);
  if (ticketCourse) visit.update({ ticketCourse });
  if (courseAggregateView) visit.update({ courseAggregateView });
}

function trackCompletion({ params, results }: Visit) {
  const timeToPlaySeconds = results.userRound?.timeToPlaySeconds ?? 0;
  return trackEvent(AnalyticEventName.Round_Completed, {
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

async function loadOffer(visit: Visit) {
  const { roundId } = visit.params;
  if (!roundId || isGuest(playerOf())) return;
  const offer = await fetchOffer(roundId);
  if (!offer || visit.wayOut) return;
  visit.offerPricing = offer.offer.continueOffer?.offerPricingDTO;
  visit.update({ offer });
}

function askForFeedback(visit: Visit) {
  const feedback = checkFeedbackStatus(visit.params.hasCancelled);
  // A second try finds that the player was asked just now.
  if (feedback.isDue) visit.update({ feedback });
}

const refreshBalances = () => inTime(getUserDataState()).catch(() => undefined);

/** Loads all that the pages show, and ends whatever fails. */
export async function loadResults(visit: Visit) {
  const { params } = visit;
  const tournamentId = tournamentIdOf(params, visit.results, playerOf());
  visit.update({ isLoading: true, isIncomplete: false });
  if (params.hasCancelled) {
    await refreshBalances();
    askForFeedback(visit);
    visit.update({ isLoading: false });
    return;
  }
  if (params.roundId) await loadUserRound(visit);
  void trackCompletion(visit);
  askForFeedback(visit);
  await Promise.all([
    loadOffer(visit),
    loadPrizes(visit),
    loadLeaders(visit, tournamentId),
    loadPlayStreak(visit),
    refreshBalances(),
  ]);
  visit.update({ isLoading: false });
  await loadCourses(visit);
}
