import { ALL_CONTROLS_DISABLED, type ControlsEnabledStatus } from '../round/gameState';

/** Length of the only hole. */
export const HOLE_SECONDS = 30;

/** What the player learns, and where in the film: seconds from and to. */
export const STEPS = {
  aimRight: { from: 0, to: 2.05 },
  powerUp: { from: 2.05, to: 3.8 },
  putt: { from: 3.8, to: 4.8 },
} as const;
export type Step = keyof typeof STEPS;

export type TutorialState = {
  /** After the steps the ball rolls by itself, is holed and cheered for. */
  phase: 'intro' | Step | 'rolling' | 'holed' | 'cheering' | 'over';
  /** The film and the hole's time run. */
  isRunning: boolean;
  /** The hand and its words. */
  isGuideShown: boolean;
  secondsLeft: number;
};

export type TutorialAction =
  { type: 'start' | 'hold' | 'putt' | 'cheer' | 'end' } | { type: 'release' | 'reach'; position: number };

export const initialTutorial: TutorialState = {
  phase: 'intro',
  isRunning: false,
  isGuideShown: false,
  secondsLeft: HOLE_SECONDS,
};

export const isStep = (phase: TutorialState['phase']): phase is Step => phase in STEPS;

// Positions are compared as they would be printed: reports come about twenty times a second.
const tenths = (seconds: number) => Number(seconds.toFixed(1));
export const isAtEnd = (step: Step, position: number) => tenths(position) >= tenths(STEPS[step].to);

const pausedAt = (position: number) => ({ isRunning: false, secondsLeft: HOLE_SECONDS - position });
const NEXT = { aimRight: 'powerUp', powerUp: 'putt' } as const;

/** A control is to be held. */
export const isLearning = (phase: TutorialState['phase']): phase is keyof typeof NEXT => phase in NEXT;

export function tutorialReducer(state: TutorialState, action: TutorialAction): TutorialState {
  const { phase } = state;
  switch (action.type) {
    case 'start':
      return phase === 'intro' ? { ...state, phase: 'aimRight', isGuideShown: true } : state;
    case 'hold':
      return isLearning(phase) ? { ...state, isRunning: true, isGuideShown: false } : state;
    case 'release':
      return isLearning(phase) ? { ...state, ...pausedAt(action.position), isGuideShown: true } : state;
    case 'reach':
      if (isLearning(phase) && isAtEnd(phase, action.position)) {
        return { phase: NEXT[phase], ...pausedAt(action.position), isGuideShown: true };
      }
      return phase === 'rolling' && isAtEnd('putt', action.position) ? { ...state, phase: 'holed' } : state;
    case 'putt':
      return phase === 'putt' ? { ...state, phase: 'rolling', isGuideShown: false } : state;
    case 'cheer':
      return { ...state, phase: 'cheering' };
    case 'end':
      return { ...state, phase: 'over' };
  }
}

export function enabledIn(phase: TutorialState['phase']): ControlsEnabledStatus {
  if (phase === 'powerUp') {
    return { ...ALL_CONTROLS_DISABLED, forceControl: { forceDown: false, forceUp: true } };
  }
  const aimRight = phase === 'intro' || phase === 'aimRight';
  return { ...ALL_CONTROLS_DISABLED, aimControl: { aimLeft: false, aimRight } };
}
