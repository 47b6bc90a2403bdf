/*
 * Swings its children to and fro inside `Bounce`, with one shared value that sets the angle.
 */
import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import Animated, {
  Easing,
  useAnimatedStyle,
  withDelay,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import { Bounce } from '@/ui/Bounce';
import { useCycle } from '@/ui/useCycle';

/**
 * One leg of the swing: with the delay of 200 ms, four legs make a cycle of 600 ms.
 */
const swing = { duration: 100, easing: Easing.linear };

type Props = {
  /** Without end instead of once. */
  auto?: boolean;
  /**
   * The rotation comes after this style, so a `transform` in it is lost.
   */
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
};

/** Shakes and hops to say that something waits here. */
export function ShakeMix({ auto = true, style, children }: Props) {
  // Ends at 0, so that the next cycle begins upright without a jump.
  const turn = useCycle(
    () =>
      withSequence(
        withDelay(200, withTiming(1, swing)),
        withTiming(-1, swing),
        withTiming(1, swing),
        withTiming(0, swing),
      ),
    auto,
  );
  // 1 is 30 degrees and -1 is -30.
  const shake = useAnimatedStyle(() => ({ transform: [{ rotate: `${30 * turn.value}deg` }] }));
  return (
    <Bounce>
      <Animated.View style={[style, shake]}>{children}</Animated.View>
    </Bounce>
  );
}
