import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import Animated, {
  Easing,
  useAnimatedStyle,
  withDelay,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import { Bounce } from './Bounce';
import { useCycle } from './useCycle';

const swing = { duration: 100, easing: Easing.linear };
const REST_MS = 200;
const SWINGS_MS = 4 * swing.duration;

/** To one side, the other, back and upright, after a rest. */
const swings = (restMs: number) =>
  withSequence(
    withDelay(restMs, withTiming(1, swing)),
    withTiming(-1, swing),
    withTiming(1, swing),
    withTiming(0, swing),
  );

function useSwing(cycle: () => number, forever: boolean) {
  const turn = useCycle(cycle, forever);
  return useAnimatedStyle(() => ({ transform: [{ rotate: `${30 * turn.value}deg` }] }));
}

type Props = { style?: StyleProp<ViewStyle>; children?: ReactNode };

/** Shakes and hops to say that something waits here; `auto` without end instead of once. */
export function ShakeMix({ auto = true, style, children }: Props & { auto?: boolean }) {
  const shake = useSwing(() => swings(REST_MS), auto);
  return (
    <Bounce>
      <Animated.View style={[style, shake]}>{children}</Animated.View>
    </Bounce>
  );
}

/** Shakes once in every `delay` milliseconds, for the first time after as many. */
export function SlowShakeMix({ delay = 0, style, children }: Props & { delay?: number }) {
  const shake = useSwing(() => {
    if (delay <= 0) return 0;
    return withDelay(REST_MS + SWINGS_MS, withRepeat(swings(Math.max(0, delay - SWINGS_MS)), -1));
  }, false);
  return <Animated.View style={[style, shake]}>{children}</Animated.View>;
}
