/*
 * Swings its children from side to side inside a bouncing wrapper, once or without end. One shared
 * value moves between -1 and 1 and becomes a rotation of up to 30 degrees either way.
 */
import { type ReactNode, useEffect, useState } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withRepeat,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import { Bounce } from '@/ui/Bounce';

const swing = { duration: 100, easing: Easing.linear };

type Props = {
  /** Without end instead of once. */
  auto?: boolean;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
};

/** Shakes and hops to say that something waits here. */
export function ShakeMix({ auto = true, style, children }: Props) {
  // Taken on mount only; a later change of auto has no effect.
  const [isEndless] = useState(auto);
  const turn = useSharedValue(0);
  useEffect(() => {
    // Takes 600 ms: a pause of 200, then four swings of 100. It ends at 0, where it began, so
    // repeats join without a jump.
    const cycle = withSequence(
      withDelay(200, withTiming(1, swing)),
      withTiming(-1, swing),
      withTiming(1, swing),
      withTiming(0, swing),
    );
    turn.value = isEndless ? withRepeat(cycle, -1) : cycle;
    return () => cancelAnimation(turn);
  }, [isEndless, turn]);

  const shake = useAnimatedStyle(() => ({ transform: [{ rotate: `${30 * turn.value}deg` }] }));
  return (
    <Bounce>
      <Animated.View style={[style, shake]}>{children}</Animated.View>
    </Bounce>
  );
}
