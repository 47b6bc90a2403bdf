import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import Animated, { interpolate, useAnimatedStyle } from 'react-native-reanimated';
import { useRun } from './useRun';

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
  const run = useRun({ speed, auto, delay, way: [startPosX, endPosX, startPosY, endPosY] });
  const moved = useAnimatedStyle(() => {
    const [fromX = 0, toX = 0, fromY = 0, toY = 0] = run.way;
    return {
      transform: [
        { translateX: interpolate(run.progress.value, [0, 1], [fromX, toX]) },
        { translateY: interpolate(run.progress.value, [0, 1], [fromY, toY]) },
      ],
    };
  });
  return <Animated.View style={[style, moved]}>{children}</Animated.View>;
}
