import { atom } from 'jotai';
import { appStore } from '@/domain/atoms/appStore';
import { userDataStateAtom } from '@/domain/atoms/user';
import { UserTutorialEnumLocal } from '@/domain/LocalEnums';
import type { ResultScreenParams } from '@/domain/NavScreenKeys';
import type { CourseAggregateView } from '@/domain/records/course';
import type { UserPrize } from '@/domain/records/prize';
import type { DailyPlayStreakDTO } from '@/domain/records/reward';
import type { OfferPricingDTO, UserRoundResultDTO } from '@/domain/records/round';
import type { LeaderboardEntry } from '@/domain/records/social';
import type { Tournament } from '@/domain/records/tournament';
import type { TimedOffer } from '../roundContinueOffer';

/** What the backend knows of the finished round, as far as it has told. */
export type Results = {
  isLoading: boolean;
  /** Some of it could not be had. */
  isIncomplete: boolean;
  userRound?: UserRoundResultDTO;
  prizes: readonly UserPrize[];
  tournamentLeaders?: readonly LeaderboardEntry[];
  tournament?: Tournament;
  instantWinLeaders?: readonly LeaderboardEntry[];
  playStreak?: DailyPlayStreakDTO;
  feedback: { isDue: boolean; lastRoundWasCancelled: boolean };
  courseAggregateView?: CourseAggregateView | null;
  /** The course that a won course ticket is for. */
  ticketCourse?: CourseAggregateView;
  /** To play on at once; the panel takes it away when it is done with it. */
  offer?: TimedOffer;
  /** The player has taken the offer: nothing else leads away from here meanwhile. */
  isProceeding: boolean;
};

/** One showing of a round's results. Loads, hub messages and taps read its state as it is when they come. */
export function createVisit(params: ResultScreenParams) {
  const resultsAtom = atom<Results>({
    isLoading: true,
    isIncomplete: false,
    isProceeding: false,
    prizes: [],
    feedback: { isDue: false, lastRoundWasCancelled: false },
    courseAggregateView: params.courseAggregateView,
  });
  const player = appStore.get(userDataStateAtom)?.user;
  return {
    params,
    resultsAtom,
    get results() {
      return appStore.get(resultsAtom);
    },
    update: (news: Partial<Results>) =>
      appStore.set(resultsAtom, (results: Results) => ({ ...results, ...news })),
    /** Fixed for the visit: the backend completes the tutorial with the ticket that starts it. */
    isTicketTutorialDone: !!player?.completedTutorials?.includes(UserTutorialEnumLocal.PrizeDraw),
    /** Outlives the offer, which is gone when its round begins. */
    offerPricing: undefined as OfferPricingDTO | null | undefined,
    /** Where the player goes from here. The first way out counts. */
    wayOut: undefined as 'home' | 'nextRound' | undefined,
    isGone: false,
  };
}
export type Visit = ReturnType<typeof createVisit>;
