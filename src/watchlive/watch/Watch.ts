import { atom } from 'jotai';
import { appConfigAtom, serverTextDictAtom } from '@/domain/atoms/app';
import { appStore } from '@/domain/atoms/appStore';
import { coursesLiveStatusAtom } from '@/domain/atoms/courses';
import { userIdAtom } from '@/domain/atoms/user';
import type { WatchLiveScreenParams } from '@/domain/NavScreenKeys';
import type { CourseAggregateView } from '@/domain/records/course';
import { ServerTextKey } from '@/domain/ServerTextKey';
import type { RoundEnd } from '@/game/roundEnds';
import type { WebRtcContextValue } from '@/realtime/WebRtcContext';
import {
  initialWatchLiveState,
  type WatchLiveAction,
  type WatchLiveState,
  watchLiveReducer,
} from './watchLiveReducer';

type Surroundings = {
  params: WatchLiveScreenParams;
  webRtc: WebRtcContextValue;
  /** Ends the stream, which must be over before its view goes. */
  stopStream(): void;
};

/** One visit to a live green. Hub messages, timers and taps read its state as it is when they come. */
export function createWatch({ params, webRtc, stopStream }: Surroundings) {
  const { courseAggregateView, isInGame = false, roundAggregate, isGlobalWatchCam = false } = params;
  const connecting = `${appStore.get(serverTextDictAtom)[ServerTextKey.CONNECTING]}..`;
  const stateAtom = atom<WatchLiveState>({
    ...initialWatchLiveState,
    courseAggregateView,
    isInGame,
    roundAggregate,
    numberOfUsersQueuedForFirstHole:
      appStore.get(coursesLiveStatusAtom)[courseAggregateView?.course.id ?? ''] || '0',
    watchCamConnected: { initialized: false, connected: false, message: connecting },
  });

  // No spread in here: compiled for phones, it would read the getters once and for all.
  return {
    webRtc,
    stopStream,
    isGlobalWatchCam,
    stateAtom,
    get state() {
      return appStore.get(stateAtom);
    },
    dispatch: (action: WatchLiveAction) =>
      appStore.set(stateAtom, (state) => watchLiveReducer(state, action)),

    get userId() {
      return appStore.get(userIdAtom) ?? '';
    },
    get roundId() {
      return appStore.get(stateAtom).roundAggregate?.id;
    },
    get course() {
      return appStore.get(stateAtom).courseAggregateView?.course;
    },
    /** The course's own camera. */
    get camera() {
      return appStore.get(stateAtom).courseAggregateView?.course.watchCameras?.[0];
    },
    /** The one camera that moves from course to course, if this is what is watched. */
    get globalCamera() {
      return isGlobalWatchCam ? appStore.get(appConfigAtom)?.globalWatchCameraConfigs?.[0] : undefined;
    },

    /** How the round is said to have ended. */
    toldEnd: undefined as RoundEnd | undefined,
    /** The player is on the way to the game or the results. Only the first way counts. */
    hasLeft: false,
    /** The player was told once that the round can't be given up. */
    hasHeardOfFailure: false,
    /** The screen is closed. */
    isGone: false,
    /** Timers end with the screen. */
    timers: new Set<ReturnType<typeof setTimeout>>(),
    /** Where the global camera has moved to, until this screen follows. */
    nextView: undefined as CourseAggregateView | undefined,
    isFollowing: false,
    /** The dialogs before a round are open. */
    isPaying: false,

    hasHeardOffer: false,
    lastChatAt: 0,
    hasShownPredictions: false,
    /** Takes the stake off the balance once the vote is accepted. */
    tellStake: undefined as (() => void) | undefined,
    /** The prediction whose result is about to go. */
    fadingResult: undefined as string | undefined,
  };
}
export type Watch = ReturnType<typeof createWatch>;

export function after({ timers }: Watch, ms: number, then: () => void) {
  const timer = setTimeout(() => {
    timers.delete(timer);
    then();
  }, ms);
  timers.add(timer);
}
