/*
 * Plays the matchmaking show as a queue of steps that are sorted by their state. News puts a step
 * into the queue, drain starts it once currentStep has come that far, and the end of its animation
 * calls nextExecute, which takes it out and lets the next one begin. The stage atom holds what is
 * drawn from state, the shared values what moves. A return to the search or a stop raises run, so
 * that ends of cancelled animations find themselves outdated.
 */
import { atom } from 'jotai';
import {
  cancelAnimation,
  Easing,
  makeMutable,
  type SharedValue,
  withDelay,
  withRepeat,
  withSequence,
  withSpring,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { appStore } from '@/domain/atoms/appStore';
import { type CodeOf, named } from '@/domain/named';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { SoundId, Sounds } from '@/ui/Sounds';
import type { useSoundPlayer } from '@/ui/useSoundPlayer';

/** The steps from the search to the first putt, in their order. */
export const AnimationState = named({
  Unknown: 0,
  FindingOpponent: 1,
  OpponentFound: 2,
  CourseFound: 3,
  PlayerGoesFirst: 4,
  GetReady: 5,
});
export type AnimationState = CodeOf<typeof AnimationState>;
const { FindingOpponent, OpponentFound, CourseFound, PlayerGoesFirst, GetReady } = AnimationState;

/**
 * Critical damping would be 2 × √(81 × 1) = 18; with 13 a profile swings a little past its place
 * before it rests.
 */
const SLIDE = { mass: 1, damping: 13, stiffness: 81 };
const WHO_STARTS_PAUSE_MS = 1000;

type QueuedStep = { state: AnimationState; animation: () => void; animationInProgress: boolean };

export type Stage = {
  /** The status line; none while it names what the player waits for. */
  status?: ServerTextKey;
  /** The player who starts stands in rays of light. */
  isGlowing: boolean;
  /** It was shown who starts: from here on the game may begin. */
  isFinished: boolean;
};
const firstStage: Stage = { isGlowing: false, isFinished: false };

type Surroundings = {
  width: number;
  height: number;
  playSound: ReturnType<typeof useSoundPlayer>['playSound'];
  hasHeadToHead: () => boolean;
};

/**
 * Stages the search. Each step begins when its news has come and the step before has ended, so the show keeps the pace
 * of whichever is slower. All values are moved on the display side; only the ends of steps come back here.
 */
export function createChoreography({ width: w, height: h, playSound, hasHeadToHead }: Surroundings) {
  const stageAtom = atom(firstStage);
  const show = (news: Partial<Stage>) => appStore.set(stageAtom, (stage) => ({ ...stage, ...news }));
  const play = (id: 'MatchmakingSwoosh' | 'MatchStarting') => void playSound(Sounds[SoundId[id]]);

  const initPosition = makeMutable(true);
  // stop cancels whatever is listed here, so a new moving value belongs in this object. At a width
  // of 390 the profiles start at -234 and 234.
  const values = {
    backgroundY: makeMutable(-h),
    backgroundOpacity: makeMutable(1),
    userProfileX: makeMutable(-0.6 * w),
    userProfileY: makeMutable(0),
    opponentProfileX: makeMutable(0.6 * w),
    opponentProfileY: makeMutable(0),
    playerIconScale: makeMutable(1),
    unknownOpponentScale: makeMutable(0),
    versusScale: makeMutable(2),
    versusOpacity: makeMutable(0),
    versusY: makeMutable(0),
    statsBarScale: makeMutable(0),
    statsBarOpacity: makeMutable(0),
    goFirstTextScale: makeMutable(0),
    coursesY: makeMutable(-0.4 * h),
    bottomTabY: makeMutable(0),
  };
  const v = values;
  /** Out of the window, on tablets too. */
  const outside = Math.max(300, 0.6 * w);

  // The furthest step that may begin, not the last one that ended.
  let currentStep: AnimationState = FindingOpponent;
  let queue: QueuedStep[] = [];
  let whoStarts: ReturnType<typeof setTimeout> | undefined;
  // An end that was already on its way when everything was cancelled starts nothing any more.
  let run = 0;

  // The run is noted when the callback is made, not when it fires: one made in run 0 does nothing
  // after stop has raised run to 1.
  const inThisRun = (next: () => void) => {
    const mine = run;
    return () => {
      if (mine === run) next();
    };
  };
  // An animation that is cancelled or replaced reports hasArrived as false, and next is then left
  // out. The end is reported on the UI thread, so scheduleOnRN brings it back to where run and the
  // queue live.
  const glide = (value: SharedValue<number>, to: number, duration: number, next?: () => void) => {
    const onEnd = next && inThisRun(next);
    value.value = withTiming(to, { duration }, (hasArrived) => {
      if (hasArrived && onEnd) scheduleOnRN(onEnd);
    });
  };

  // Looks at the head alone: a later step can't pass one that still plays or waits for its turn.
  function drain() {
    const [first] = queue;
    if (!first || first.animationInProgress || currentStep < first.state) return;
    first.animationInProgress = true;
    first.animation();
  }
  function nextExecute(step: AnimationState) {
    currentStep = step;
    // After returnToFinding the search plays outside the queue. An opponent named in those 700 ms
    // waits at the head without having begun, and must not be thrown out here.
    if (queue[0]?.animationInProgress) queue.shift();
    drain();
  }
  // News may come as courses, who starts, opponent (3, 4, 2) and is still played as 2, 3, 4. A
  // state that is already queued or playing is not added twice.
  function queueAnimation(state: AnimationState, animation: () => void) {
    if (queue.some((step) => step.state === state)) return;
    queue = [...queue, { state, animation, animationInProgress: false }].sort((a, b) => a.state - b.state);
    drain();
  }

  const showUnknownOpponent = () =>
    glide(v.unknownOpponentScale, 1, 700, () => {
      nextExecute(OpponentFound);
      // Unless the next step has begun with that.
      if (queue[0]?.animationInProgress) return;
      // One beat takes 2000 + 300 + 300 = 2600 ms and repeats without end. Started after
      // foundOpponentAnimations, it would take the place of the shrinking to 0 on the same value.
      const beat = { duration: 300, easing: Easing.linear };
      v.unknownOpponentScale.value = withRepeat(
        withSequence(withDelay(2000, withTiming(1.05, beat)), withTiming(1, beat)),
        -1,
      );
    });

  function findingOpponentAnimation() {
    glide(v.backgroundY, 0, 900);
    glide(v.versusScale, 1, 900);
    // The search step ends after 700 ms here and 700 ms in showUnknownOpponent, so an opponent
    // comes in after 1.4 seconds at the earliest.
    glide(v.versusOpacity, 1, 700, () => {
      showUnknownOpponent();
      v.userProfileX.value = withSpring(0, SLIDE);
    });
  }

  // Second half of the opponent's step. Without a record it has nothing to show and must end the
  // step itself, or the courses would wait forever.
  function showStatsAnimation() {
    if (!hasHeadToHead()) {
      nextExecute(CourseFound);
      return;
    }
    play('MatchmakingSwoosh');
    glide(v.statsBarScale, 1, 600);
    // Wrapped by hand, as the delayed animation doesn't go through glide.
    const onEnd = inThisRun(() => nextExecute(CourseFound));
    v.statsBarOpacity.value = withDelay(
      200,
      withTiming(1, { duration: 400 }, (hasArrived) => {
        if (hasArrived) scheduleOnRN(onEnd);
      }),
    );
  }

  function foundOpponentAnimations() {
    play('MatchmakingSwoosh');
    initPosition.value = false;
    show({ status: ServerTextKey.MATCHMAKING_SELECTING_COURSES });
    glide(v.unknownOpponentScale, 0, 700);
    const onEnd = inThisRun(showStatsAnimation);
    v.opponentProfileX.value = withDelay(
      350,
      withSpring(0, SLIDE, (hasArrived) => {
        if (hasArrived) scheduleOnRN(onEnd);
      }),
    );
  }

  function selectedCoursesAnimations() {
    play('MatchmakingSwoosh');
    show({ status: ServerTextKey.MATCHMAKING_SELECTING_WHO_STARTS });
    glide(v.userProfileY, 0.19 * h, 600);
    // The bar needs room above the opponent.
    glide(v.versusY, (hasHeadToHead() ? 0.05 : 0.11) * h, 600);
    glide(v.opponentProfileY, 0.04 * h, 600);
    glide(v.coursesY, 0, 600);
    // The step ends 600 + 1000 = 1600 ms after it began. The pause is a plain timer that
    // cancelAnimation doesn't reach, so stop clears it separately.
    glide(v.backgroundY, 0.11 * h, 600, () => {
      clearTimeout(whoStarts);
      whoStarts = setTimeout(() => nextExecute(PlayerGoesFirst), WHO_STARTS_PAUSE_MS);
    });
  }

  function goesFirstAnimations(isOpponent: boolean) {
    if (hasHeadToHead()) {
      glide(v.statsBarOpacity, 0, 300);
      glide(v.statsBarScale, 0, 600);
    }
    // No nextExecute follows: the step stays in the queue as playing, so repeated news of who
    // starts is dropped.
    currentStep = GetReady;
    show({ status: ServerTextKey.MATCHMAKING_GET_READY, isGlowing: true });
    glide(v.versusScale, 0, 400);
    // Hung on the 700 ms slide of whoever starts, so isFinished comes after 700 + 500 = 1200 ms.
    const growText = () => glide(v.goFirstTextScale, 1, 500, () => show({ isFinished: true }));
    if (isOpponent) {
      glide(v.backgroundY, -h, 700);
      glide(v.opponentProfileX, -0.25 * w, 700);
      glide(v.opponentProfileY, -0.25 * h, 700, growText);
      glide(v.userProfileX, -outside, 500);
    } else {
      glide(v.backgroundY, h, 700);
      glide(v.userProfileX, 0.25 * w, 700);
      glide(v.userProfileY, 0.25 * h, 700, growText);
      glide(v.opponentProfileX, outside, 700);
    }
  }

  // Leaves currentStep and the stage as they are; returnToFinding sets them back itself.
  function stop() {
    run += 1;
    queue = [];
    clearTimeout(whoStarts);
    for (const value of Object.values(values)) cancelAnimation(value);
  }

  return {
    stageAtom,
    values,
    initPosition,
    get stage() {
      return appStore.get(stageAtom);
    },
    findOpponent: () => queueAnimation(FindingOpponent, findingOpponentAnimation),
    showOpponent: () => queueAnimation(OpponentFound, foundOpponentAnimations),
    showCourses: () => queueAnimation(CourseFound, selectedCoursesAnimations),
    showWhoStarts: (isOpponent: boolean) =>
      queueAnimation(PlayerGoesFirst, () => goesFirstAnimations(isOpponent)),

    /** Back to the search, wherever it stood; also out of the closing sequence. */
    returnToFinding() {
      // Has to come first: it would cancel the glides below, and they need the new run for their
      // ends to count.
      stop();
      currentStep = FindingOpponent;
      appStore.set(stageAtom, firstStage);
      glide(v.backgroundY, 0, 700);
      glide(v.coursesY, -0.4 * h, 600);
      glide(v.opponentProfileX, 0.6 * w, 600);
      glide(v.opponentProfileY, 0, 600);
      // To 1, not to the initial 2: the opening isn't played again, so the values go to where it
      // had left them.
      glide(v.versusScale, 1, 600);
      glide(v.versusY, 0, 600);
      glide(v.versusOpacity, 1, 600);
      glide(v.userProfileX, 0, 600);
      glide(v.userProfileY, 0, 600);
      glide(v.goFirstTextScale, 0, 500);
      glide(v.statsBarOpacity, 0, 300);
      glide(v.statsBarScale, 0, 600);
      glide(v.playerIconScale, 1, 400);
      glide(v.backgroundOpacity, 1, 400);
      glide(v.bottomTabY, 0, 600);
      // Its end opens the way for the next opponent, so findOpponent need not be called again.
      showUnknownOpponent();
    },

    /** Clears the stage for the game. */
    moveToPlaying(onEnd: () => void) {
      play('MatchStarting');
      glide(v.playerIconScale, 0, 400);
      glide(v.coursesY, -0.4 * h, 600);
      glide(v.bottomTabY, 200, 600);
      glide(v.goFirstTextScale, 0, 400);
      // After 200 + 800 = 1000 ms the game opens, unless returnToFinding or stop came in between.
      const end = inThisRun(onEnd);
      v.backgroundOpacity.value = withDelay(
        200,
        withTiming(0, { duration: 800 }, (hasArrived) => {
          if (hasArrived) scheduleOnRN(end);
        }),
      );
    },

    stop,
  };
}
export type Choreography = ReturnType<typeof createChoreography>;
