import { useEffect } from 'react';
import { cancelAnimation, useSharedValue, withRepeat } from 'react-native-reanimated';

/** A value that starts at 0 and runs the cycle when the widget is first shown, forever or once. */
export function useCycle(cycle: () => number, forever = true) {
  const value = useSharedValue(0);
  // biome-ignore lint/correctness/useExhaustiveDependencies: a running animation keeps the timing it started with
  useEffect(() => {
    value.value = forever ? withRepeat(cycle(), -1) : cycle();
    return () => cancelAnimation(value);
  }, [value]);
  return value;
}
