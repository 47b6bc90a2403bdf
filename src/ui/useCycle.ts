import { useEffect } from 'react';
import {
  cancelAnimation,
  useSharedValue,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import { useIsSeen } from './useIsSeen';

/**
 * A value that starts at 0 and runs the cycle when the widget is first shown, forever or once. One that runs forever
 * rests where nobody sees it. None runs while it is off.
 */
export function useCycle(cycle: () => number, forever = true, isOn = true) {
  const value = useSharedValue(0);
  const isSeen = useIsSeen();
  const isRunning = isOn && (isSeen || !forever);
  // biome-ignore lint/correctness/useExhaustiveDependencies: a running animation keeps the timing it started with
  useEffect(() => {
    if (!isRunning) return;
    // The first cycle goes on from where the last one rested.
    const again = () => withSequence(withTiming(0, { duration: 0 }), cycle());
    value.value = forever ? withSequence(cycle(), withRepeat(again(), -1)) : cycle();
    return () => cancelAnimation(value);
  }, [value, isRunning]);
  return value;
}
