import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import Animated, {
  Easing,
  useAnimatedStyle,
  withDelay,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import { useCycle } from './useCycle';

type Props = {
  /** Lower and slower. */
  subtle?: boolean;
  /** Forever, not once. */
  auto?: boolean;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
};

/** Hops its content up and back after each second of rest. */
export function Bounce({ subtle = false, auto = true, style, children }: Props) {
  const hop = useCycle(() => {
    const move = { duration: subtle ? 300 : 200, easing: Easing.out(Easing.sin) };
    return withSequence(withDelay(1000, withTiming(1, move)), withTiming(0, move));
  }, auto);
  const height = subtle ? 4 : 8;
  const moved = useAnimatedStyle(() => ({ transform: [{ translateY: -height * hop.value }] }));
  return <Animated.View style={[style, moved]}>{children}</Animated.View>;
}
