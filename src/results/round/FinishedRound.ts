import { type Atom, atom } from 'jotai';
import { appStore } from '@/domain/atoms/appStore';
import { userDataStateAtom } from '@/domain/atoms/user';
import { UserTutorialEnumLocal } from '@/domain/LocalEnums';
import type { UserPrize } from '@/domain/records/prize';
import type { DailyPlayStreakDTO } from '@/domain/records/reward';
import type { RoundContinueOffer, UserRoundResultDTO } from '@/domain/records/round';
import { areEqualObjects } from '@/domain/utils/objects';

/** What the backend knows of a finished round of any kind, as far as it has told: some of it comes seconds later. */
export type RoundResults = {
  /** What is missing is still asked for. */
  isLoading: boolean;
  /** Some of it could not be had. */
  isIncomplete: boolean;
  userRound?: UserRoundResultDTO;
  prizes?: readonly UserPrize[];
  playStreak?: DailyPlayStreakDTO;
  feedback: { isDue: boolean; lastRoundWasCancelled: boolean };
  /** To play on at once; the panel takes it away when it is done with it. */
  offer?: RoundContinueOffer;
  /** The player has taken the offer: nothing else leads away from here meanwhile. */
  isProceeding: boolean;
};

/** One showing of a round's results. Loads, hub messages and taps read its state as it is when they come. */
export type FinishedRound<Results extends RoundResults = RoundResults> = {
  roundId: string;
  resultsAtom: Atom<Results>;
  readonly results: Results;
  update(news: Partial<Results>): void;
  /** Fixed for the showing: the backend completes the tutorial with the ticket that starts it. */
  isTicketTutorialDone: boolean;
  /** Where the player goes from here. The first way out counts. */
  wayOut?: 'home' | 'nextRound';
  /** Outlives the panel that shows it. */
  offerMade?: RoundContinueOffer;
  isGone: boolean;
  /** Analytics count a round once, however often its results are asked for. */
  isTracked?: boolean;
};

export function createFinishedRound<Own extends object>(
  roundId: string,
  own: Own,
): FinishedRound<RoundResults & Own> {
  const resultsAtom = atom<RoundResults & Own>({
    isLoading: true,
    isIncomplete: false,
    isProceeding: false,
    feedback: { isDue: false, lastRoundWasCancelled: false },
    ...own,
  });
  const player = appStore.get(userDataStateAtom)?.user;
  return {
    roundId,
    resultsAtom,
    get results() {
      return appStore.get(resultsAtom);
    },
    update: (news) =>
      appStore.set(resultsAtom, (results) => {
        const newer = { ...results, ...news };
        // What is told again as it was redraws nothing.
        return areEqualObjects(results, newer) ? results : newer;
      }),
    isTicketTutorialDone: !!player?.completedTutorials?.includes(UserTutorialEnumLocal.PrizeDraw),
    isGone: false,
  };
}
