import { useEffect, useState } from 'react';
import {
  cancelAnimation,
  Easing,
  useSharedValue,
  withDelay,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated';

type Run = { speed: number; auto: boolean; delay?: number; way: readonly number[] };

/** A steady run from 0 to 1 that starts when the widget is first shown and keeps the values it had then. */
export function useRun(wish: Run) {
  const [run] = useState(wish);
  const progress = useSharedValue(0);
  useEffect(() => {
    const once = withTiming(1, { duration: run.speed, easing: Easing.linear });
    // The jump back belongs to the run: during the pause the content waits at its start.
    const whole = run.delay ? withSequence(withTiming(0, { duration: 0 }), withDelay(run.delay, once)) : once;
    progress.value = run.auto ? withRepeat(whole, -1) : whole;
    return () => cancelAnimation(progress);
  }, [run, progress]);
  return { progress, way: run.way };
}
