import { StyleSheet } from 'react-native';
import Animated, { useAnimatedStyle, withTiming } from 'react-native-reanimated';
import { MyColors } from '@/domain/Theme';

/** Darkens the green in half a second; it clears at once. */
export function Shade({ darkness }: { darkness: number }) {
  const dark = useAnimatedStyle(
    () => ({ opacity: withTiming(darkness, { duration: darkness ? 500 : 0 }) }),
    [darkness],
  );
  return <Animated.View style={[styles.shade, dark]} />;
}

const styles = StyleSheet.create({
  shade: { ...StyleSheet.absoluteFill, backgroundColor: MyColors.black, pointerEvents: 'none' },
});
