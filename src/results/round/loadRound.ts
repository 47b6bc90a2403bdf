import { appStore } from '@/domain/atoms/appStore';
import { userDataStateAtom } from '@/domain/atoms/user';
import { NotificationTypeLocal } from '@/domain/LocalEnums';
import type { DailyPlayStreakDTO } from '@/domain/records/reward';
import { parseNotificationContent } from '@/domain/utils/records';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { errorRecord } from '@/services/errorRecord';
import { inTime } from '@/services/inTime';
import { NotificationAPI } from '@/services/NotificationAPI';
import { UserPrizesAPI } from '@/services/UserPrizesAPI';
import { UserRoundsAPI } from '@/services/UserRoundsAPI';
import { getUserDataState } from '@/services/useGetUserDataState';
import { checkFeedbackStatus } from './checkFeedbackStatus';
import type { FinishedRound, RoundResults } from './FinishedRound';

const log = new ZbqLogger('ResultScreen');

/** A single answer that hangs keeps the player from the others no longer than this. */
const PATIENCE_MS = 8000;

export const playerOf = () => appStore.get(userDataStateAtom)?.user;

/** Goes on without what takes too long; it is still taken in when it comes. */
export const settled = (loads: Promise<unknown>) => inTime(loads, PATIENCE_MS).catch(() => undefined);

/** Puts what it gets into the results. Never rejects: without an answer they are marked as incomplete. */
export async function load<Results extends RoundResults, Data>(
  round: FinishedRound<Results>,
  request: Promise<{ data: Data }>,
  take: (data: NonNullable<Data>) => Partial<Results>,
  failure: string,
) {
  try {
    const { data } = await inTime(request);
    if (data) round.update(take(data));
  } catch (error) {
    log.error(failure, errorRecord(error));
    markIncomplete(round);
  }
}

const markIncomplete = (round: FinishedRound) => round.update({ isIncomplete: true });

export const loadUserRound = (round: FinishedRound) =>
  load(
    round,
    UserRoundsAPI.getByUserIdAndRoundId(playerOf()?.id ?? '', round.roundId),
    (userRound) => ({ userRound }),
    'Error getting your round',
  );

/** Without an answer the round counts as one without prizes. */
export async function loadPrizes(round: FinishedRound) {
  if (!round.roundId) return;
  try {
    const { data } = await inTime(UserPrizesAPI.getInstantWinUserPrizes(playerOf()?.id ?? '', round.roundId));
    round.update({ prizes: data ?? [] });
  } catch {}
}

export async function loadPlayStreak(round: FinishedRound) {
  try {
    const { data } = await inTime(
      NotificationAPI.getRecentByType(NotificationTypeLocal.DailyPlayStreakIncreased, 0, false),
    );
    if (!data?.length) return;
    const playStreak = data
      .map(({ content }) => parseNotificationContent<DailyPlayStreakDTO>(content))
      .findLast((streak) => streak?.roundId === round.roundId && streak.secondsUntilNextRollover);
    if (playStreak) round.update({ playStreak });
    await inTime(NotificationAPI.markRead(data.map(({ id }) => id)));
  } catch (error) {
    log.error('Error getting the play streak', errorRecord(error));
    markIncomplete(round);
  }
}

export function askForFeedback(round: FinishedRound, hasCancelled: boolean) {
  const feedback = checkFeedbackStatus(hasCancelled);
  // A second try finds that the player was asked just now.
  if (feedback.isDue) round.update({ feedback });
}

export const refreshBalances = () => inTime(getUserDataState()).catch(() => undefined);

/** All that is left of a cancelled round is the question what was wrong. */
export async function loadCancelledRound(round: FinishedRound) {
  await settled(refreshBalances());
  askForFeedback(round, true);
  round.update({ isLoading: false });
}
