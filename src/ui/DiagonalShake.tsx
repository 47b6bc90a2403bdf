import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import Animated, { useAnimatedStyle, withDelay, withSequence, withTiming } from 'react-native-reanimated';
import { useCycle } from './useCycle';

type Props = {
  /** Degrees at the two ends of the swing. */
  arcStart?: number;
  arcEnd?: number;
  /** The pause before each swing, in ms. */
  delay?: number;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
};

/** Wiggles what it holds, again and again, to draw the eye to it. */
export function DiagonalShake({ arcStart = -15, arcEnd = 15, delay = 1000, style, children }: Props) {
  const angle = useCycle(() =>
    withSequence(
      withDelay(delay, withTiming(arcStart, { duration: 150 })),
      withTiming(arcEnd, { duration: 300 }),
      withTiming(0, { duration: 150 }),
    ),
  );
  const turned = useAnimatedStyle(() => ({ transform: [{ rotate: `${angle.value}deg` }] }));
  return <Animated.View style={[style, turned]}>{children}</Animated.View>;
}
