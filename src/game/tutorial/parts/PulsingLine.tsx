import { StyleSheet } from 'react-native';
import Animated, { useAnimatedStyle, withRepeat, withSequence, withTiming } from 'react-native-reanimated';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { MyText } from '@/ui/MyText';
import { useCycle } from '@/ui/useCycle';

const BEAT = { duration: 1000 };

/** What to do next: grows into view and keeps beating. */
export function PulsingLine({ text }: { text: string }) {
  const scale = useCycle(
    () => withSequence(withTiming(1, BEAT), withRepeat(withTiming(1.15, BEAT), -1, true)),
    false,
  );
  const beating = useAnimatedStyle(() => ({ transform: [{ scale: scale.get() }] }));
  return (
    <Animated.View style={beating}>
      <MyText style={styles.text}>{text}</MyText>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  text: {
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.Large,
    textAlign: 'center',
  },
});
