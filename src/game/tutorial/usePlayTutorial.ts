import { useAtomValue } from 'jotai';
import { useCallback, useEffect, useEffectEvent, useReducer, useRef, useState } from 'react';
import { useSharedValue } from 'react-native-reanimated';
import { userIdAtom } from '@/domain/atoms/user';
import type { UserPrize } from '@/domain/records/prize';
import { useAppState } from '@/domain/useAppState';
import { device } from '@/platform/device';
import { Sounds } from '@/ui/Sounds';
import { useSoundPlayer } from '@/ui/useSoundPlayer';
import { completeTutorial } from './completeTutorial';
import {
  initialTutorial,
  isAtEnd,
  isStep,
  STEPS,
  type TutorialState,
  tutorialReducer,
} from './tutorialReducer';
import { useFilm } from './useFilm';

export const MAX_FORCE = 36;
/** The film goes on by this much with each step of the force. */
const FORCE_STEP_SECONDS = (STEPS.powerUp.to - STEPS.powerUp.from) / MAX_FORCE;
/** The film should be over long before. */
const LONGEST_ROLL_MS = 15_000;

/** What follows by itself, and when. */
const FOLLOWING: Partial<Record<TutorialState['phase'], readonly ['cheer' | 'end', number]>> = {
  rolling: ['cheer', LONGEST_ROLL_MS],
  holed: ['cheer', 1000],
  cheering: ['end', 2000],
};

/** The film runs only while the player holds the control of the step. */
export function usePlayTutorial() {
  const userId = useAtomValue(userIdAtom);
  const { playSound } = useSoundPlayer();
  const [state, dispatch] = useReducer(tutorialReducer, initialTutorial);
  const { phase } = state;
  const shownForce = useSharedValue(0);

  const film = useFilm(FORCE_STEP_SECONDS, (position) => {
    if (phase === 'powerUp') shownForce.set((position - STEPS.powerUp.from) / FORCE_STEP_SECONDS);
    if (phase !== 'rolling' && !(isStep(phase) && isAtEnd(phase, position))) return;
    if (phase !== 'rolling') player.pause();
    dispatch({ type: 'reach', position });
  });
  const { player } = film;

  /** Where the last tap sent the film. Where it stands, an iPhone says late and roughly. */
  const sentTo = useRef<number>(undefined);
  const hold = useCallback(() => {
    sentTo.current = undefined;
    player.play();
    dispatch({ type: 'hold' });
  }, [player]);
  const release = useCallback(() => {
    player.pause();
    dispatch({ type: 'release', position: player.currentTime });
  }, [player]);
  /** Phones of one maker let the player add force by taps, too. */
  const stepOn = useCallback(() => {
    sentTo.current = (sentTo.current ?? player.currentTime) + FORCE_STEP_SECONDS;
    player.currentTime = sentTo.current;
  }, [player]);

  const hasPutted = phase !== 'intro' && !isStep(phase);
  const [outcome, setOutcome] = useState<UserPrize | null>();
  const strike = useEffectEvent(() => {
    player.play();
    playSound(Sounds.Putt);
  });
  const complete = useEffectEvent((isWanted: () => boolean) => completeTutorial(userId ?? '', isWanted));
  useEffect(() => {
    if (!hasPutted) return;
    let isWanted = true;
    strike();
    complete(() => isWanted).then((prize) => {
      if (isWanted) setOutcome(prize);
    });
    return () => {
      isWanted = false;
    };
  }, [hasPutted]);

  const cheer = useEffectEvent(() => {
    player.pause();
    playSound(Sounds.GoalTada);
  });
  useEffect(() => {
    if (phase === 'cheering') cheer();
    const following = FOLLOWING[phase];
    if (!following) return;
    const [type, afterMs] = following;
    const timer = setTimeout(() => dispatch({ type }), afterMs);
    return () => clearTimeout(timer);
  }, [phase]);

  // The phone stops a film when the app goes away.
  const goOn = useEffectEvent(() => {
    if (phase === 'rolling' || phase === 'holed') player.play();
  });
  useAppState(useCallback(() => goOn(), []));

  return {
    state,
    film,
    /** Pending until the backend has answered. */
    outcome,
    shownForce: device.os === 'android' ? shownForce : undefined,
    start: () => dispatch({ type: 'start' }),
    hold,
    release,
    stepOn,
    putt: useCallback(() => dispatch({ type: 'putt' }), []),
  };
}
