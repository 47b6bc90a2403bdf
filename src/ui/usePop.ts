import { useAnimatedStyle, useSharedValue, withSequence, withTiming } from 'react-native-reanimated';

const step = { duration: 100 };

/** Something that grows for a moment when it is pressed. */
export function usePop() {
  const size = useSharedValue(1);
  const popStyle = useAnimatedStyle(() => ({ transform: [{ scale: size.value }] }));
  const pop = () => {
    size.value = withSequence(withTiming(1.1, step), withTiming(1, step));
  };
  return { pop, popStyle };
}
