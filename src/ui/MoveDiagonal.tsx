import { type ReactNode, useState } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import Animated, {
  Easing,
  interpolate,
  useAnimatedStyle,
  withDelay,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import { useCycle } from './useCycle';

type Props = {
  /** Duration of one run in ms. */
  speed?: number;
  startPosX?: number;
  endPosX?: number;
  startPosY?: number;
  endPosY?: number;
  /** Again and again; else once. */
  auto?: boolean;
  /** Pause in ms before every run. */
  delay?: number;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
};

/** Carries its children along a line. It keeps to the way that it had when first shown. */
export function MoveDiagonal({
  speed = 1500,
  startPosX = 0,
  endPosX = 100,
  startPosY = 0,
  endPosY = 100,
  auto = true,
  delay,
  style,
  children,
}: Props) {
  const [way] = useState({ x: [startPosX, endPosX], y: [startPosY, endPosY] });
  const progress = useCycle(() => {
    const run = withTiming(1, { duration: speed, easing: Easing.linear });
    // The jump back belongs to the run: during the pause the content waits at its start.
    return delay ? withSequence(withTiming(0, { duration: 0 }), withDelay(delay, run)) : run;
  }, auto);
  const moved = useAnimatedStyle(() => ({
    transform: [
      { translateX: interpolate(progress.value, [0, 1], way.x) },
      { translateY: interpolate(progress.value, [0, 1], way.y) },
    ],
  }));
  return <Animated.View style={[style, moved]}>{children}</Animated.View>;
}
