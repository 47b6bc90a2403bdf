/*
 * Turns its children clockwise through a full circle at even speed, once or over and over, as
 * `useCycle` is told by `auto`.
 */
import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import Animated, { Easing, useAnimatedStyle, withDelay, withTiming } from 'react-native-reanimated';
import { useCycle } from './useCycle';

type Props = {
  /** Forever, not once. */
  auto?: boolean;
  /** The pause before each turn. */
  delayDuration?: number;
  spinDuration?: number;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
};

export function Spin({ auto = true, delayDuration = 200, spinDuration = 400, style, children }: Props) {
  const turn = useCycle(
    () => withDelay(delayDuration, withTiming(1, { duration: spinDuration, easing: Easing.linear })),
    auto,
  );
  // A value of 0.25 gives 90deg. The end, 360deg, looks like 0deg, so a new turn can start without
  // a visible jump. This replaces a transform in `style`.
  const turned = useAnimatedStyle(() => ({ transform: [{ rotate: `${360 * turn.value}deg` }] }));
  return <Animated.View style={[style, turned]}>{children}</Animated.View>;
}
