import { appStore } from '@/domain/atoms/appStore';
import { userDataStateAtom } from '@/domain/atoms/user';
import { NotificationTypeLocal } from '@/domain/LocalEnums';
import type { DailyPlayStreakDTO } from '@/domain/records/reward';
import { parseNotificationContent } from '@/domain/utils/records';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { answerOrder } from '@/services/answerOrder';
import { askUntil } from '@/services/askUntil';
import { errorRecord } from '@/services/errorRecord';
import { NotificationAPI } from '@/services/NotificationAPI';
import { UserPrizesAPI } from '@/services/UserPrizesAPI';
import { UserRoundsAPI } from '@/services/UserRoundsAPI';
import { followBalance } from '@/services/useGetUserDataState';
import { fetchOffer } from '../roundContinueOffer';
import { checkFeedbackStatus } from './checkFeedbackStatus';
import type { FinishedRound, RoundResults } from './FinishedRound';
import { isGuest } from './facts';

const log = new ZbqLogger('ResultScreen');

export const playerOf = () => appStore.get(userDataStateAtom)?.user;

/** Asks until all of it is there. Never rejects, but answers whether there was any answer. */
export async function seek(round: FinishedRound, what: string, ask: () => Promise<boolean>) {
  try {
    await askUntil(ask, { isWanted: () => !round.isGone });
    return true;
  } catch (error) {
    log.error(`Error getting ${what}`, errorRecord(error));
    return false;
  }
}

/** For results, which are incomplete without it. */
async function insist(round: FinishedRound, what: string, ask: () => Promise<boolean>) {
  if (!(await seek(round, what, ask))) round.update({ isIncomplete: true });
}

type Question<Results, Data> = {
  ask: () => Promise<{ data: Data }>;
  /** Puts it into the results, as much of it as there is. */
  take: (data: NonNullable<Data>) => Partial<Results>;
  /** Left out where more may always come, as among prizes, or nothing tells whether the round counts yet. */
  isWhole?: (data: NonNullable<Data>) => boolean;
  /** The results are no less complete without it. */
  isExtra?: boolean;
};

export async function load<Results extends RoundResults, Data>(
  round: FinishedRound<Results>,
  what: string,
  { ask, take, isWhole = () => false, isExtra }: Question<Results, Data>,
) {
  const begin = answerOrder();
  await (isExtra ? seek : insist)(round, what, async () => {
    const isNews = begin();
    const { data } = await ask();
    if (data && isNews()) round.update(take(data));
    return !!data && isWhole(data);
  });
}

export const loadUserRound = (round: FinishedRound) =>
  load(round, 'your round', {
    ask: () => UserRoundsAPI.getByUserIdAndRoundId(playerOf()?.id ?? '', round.roundId),
    take: (userRound) => ({ userRound }),
    isWhole: ({ progressionResult }) => !!progressionResult,
  });

export const loadPrizes = (round: FinishedRound) =>
  load(round, 'your prizes', {
    async ask() {
      const { data } = await UserPrizesAPI.getInstantWinUserPrizes(playerOf()?.id ?? '', round.roundId);
      return { data: data ?? [] };
    },
    take: (prizes) => ({ prizes }),
    // They wait to be claimed all the same.
    isExtra: true,
  });

export const loadPlayStreak = (round: FinishedRound) =>
  insist(round, 'the play streak', async () => {
    const { data } = await NotificationAPI.getRecentByType(
      NotificationTypeLocal.DailyPlayStreakIncreased,
      0,
      false,
    );
    if (!data?.length) return false;
    const playStreak = data
      .map(({ content }) => parseNotificationContent<DailyPlayStreakDTO>(content))
      .reverse()
      .find((streak) => streak?.roundId === round.roundId && streak.secondsUntilNextRollover);
    if (playStreak) round.update({ playStreak });
    await NotificationAPI.markRead(data.map(({ id }) => id));
    return !!playStreak;
  });

/** An offer is made once: dismissed or taken, it doesn't come back. */
export async function loadOffer(round: FinishedRound) {
  if (isGuest(playerOf())) return;
  const isWanted = () => !round.isGone && !round.wayOut && !round.offerMade;
  await seek(round, 'the offer', async () => {
    const offer = isWanted() ? await fetchOffer(round.roundId) : undefined;
    if (offer && isWanted()) {
      round.offerMade = offer;
      round.update({ offer });
    }
    return !isWanted();
  });
}

function askForFeedback(round: FinishedRound, hasCancelled: boolean) {
  const feedback = checkFeedbackStatus(hasCancelled);
  // A second try finds that the player was asked just now.
  if (feedback.isDue) round.update({ feedback });
}

/** Loads all that the pages show, which come as it does, and ends whatever fails. */
export async function loadRound(
  round: FinishedRound,
  hasCancelled: boolean,
  parts: () => Promise<unknown>[],
) {
  round.update({ isLoading: true, isIncomplete: false });
  askForFeedback(round, hasCancelled);
  followBalance();
  // All that is left of a cancelled round is the question what was wrong.
  if (!hasCancelled) await Promise.all(parts());
  round.update({ isLoading: false });
}
