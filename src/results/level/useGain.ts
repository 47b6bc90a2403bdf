import { useEffect, useEffectEvent, useRef, useState } from 'react';
import {
  cancelAnimation,
  Easing,
  useAnimatedReaction,
  useSharedValue,
  withDelay,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import type { ProgressionResult } from '@/domain/records/round';
import { readGain } from './gain';

const BEGIN_MS = 500;
/** One make rolls into the bar. */
const MAKE_MS = 600;
const PULSE_MS = 240;
const linear = (duration: number) => ({ duration, easing: Easing.linear });

type Place = { x: number; y: number };

type Options = {
  progressionResult: ProgressionResult;
  isActive: boolean;
  onUserProgression: () => void;
};

/** Plays the round's makes once: into the bar, through the next level, and on into that level's bar. */
export function useGain({ progressionResult, isActive, onUserProgression }: Options) {
  const [gain] = useState(() => readGain(progressionResult));
  const [makes, setMakes] = useState(gain.start);
  const [hasStarted, setHasStarted] = useState(false);
  const [hasLevelledUp, setHasLevelledUp] = useState(false);
  const beginTimer = useRef<ReturnType<typeof setTimeout>>(undefined);
  const progressionTimer = useRef<ReturnType<typeof setTimeout>>(undefined);
  /** Where the face rolls from and to, once both places are laid out. */
  const path = useRef<{ from?: Place; to?: Place }>({});

  const bar = useSharedValue(gain.start);
  const roll = useSharedValue(0);
  const isRolling = useSharedValue(false);
  const distance = useSharedValue({ x: 0, y: 0 });
  const badgeScale = useSharedValue(1);

  // The counter follows the bar, so that the two never disagree.
  useAnimatedReaction(
    // A hair below a whole make still is one, or the count would begin with one less.
    () => Math.floor(bar.value + 1e-6),
    (now, before) => {
      if (before !== null && now !== before) scheduleOnRN(setMakes, now);
    },
  );

  const rollIn = (from: number, count: number, then: () => void) => {
    if (count > 0) {
      isRolling.value = true;
      roll.value = 0;
      roll.value = withRepeat(withTiming(1, linear(MAKE_MS)), count, false, () => {
        isRolling.value = false;
      });
    }
    bar.value = withTiming(from + count, linear(count * MAKE_MS), (finished) => {
      if (finished) scheduleOnRN(then);
    });
  };

  const progress = useEffectEvent(() => onUserProgression());
  const rollRest = () => {
    const count = Math.max(gain.rest, 0);
    if (count > 0) rollIn(0, count, () => {});
    clearTimeout(progressionTimer.current);
    // Prizes wait for a look at the new level, not for the last make.
    const delayMs = Math.min(Math.max(count * MAKE_MS, 1200), 2000);
    progressionTimer.current = setTimeout(() => progress(), delayMs);
  };

  const levelUp = () => {
    const enterLevel = () => setHasLevelledUp(true);
    const pulse = [0.7, 1, 0.7, 1].map((scale) => withTiming(scale, linear(PULSE_MS)));
    const shrink = withTiming(0, linear(600), (finished) => {
      if (!finished) return;
      bar.value = 0;
      scheduleOnRN(enterLevel);
    });
    const grow = withTiming(1, linear(200), (finished) => {
      if (finished) scheduleOnRN(rollRest);
    });
    badgeScale.value = withSequence(...pulse, shrink, withDelay(150, grow));
  };

  const begin = useEffectEvent(() => {
    const { from, to } = path.current;
    if (!from || !to || gain.first <= 0) return;
    distance.value = { x: to.x - from.x, y: to.y - from.y };
    setHasStarted(true);
    rollIn(gain.start, gain.first, progressionResult.hasAdvancedLevel ? levelUp : () => {});
  });
  // Turning to the page for a moment is enough to begin.
  useEffect(() => {
    if (!isActive || hasStarted) return;
    clearTimeout(beginTimer.current);
    beginTimer.current = setTimeout(() => begin(), BEGIN_MS);
  }, [isActive, hasStarted]);

  useEffect(
    () => () => {
      clearTimeout(beginTimer.current);
      clearTimeout(progressionTimer.current);
      for (const value of [bar, roll, badgeScale]) cancelAnimation(value);
    },
    [bar, roll, badgeScale],
  );

  return { makes, hasLevelledUp, path, bar, roll, isRolling, distance, badgeScale };
}
