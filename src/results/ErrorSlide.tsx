/*
 * Shows a banner that drops in from above the screen's top edge, stays for a while and leaves
 * again. One shared value runs from 0 (hidden) to 1 (shown) and back, and the animated style turns
 * it into a vertical offset using the measured height and the safe area.
 */
import FontAwesome from '@expo/vector-icons/FontAwesome';
import { useEffect } from 'react';
import { StyleSheet } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  interpolate,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withSequence,
  withSpring,
  withTiming,
} from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { MY_FONT_FAMILY, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { MyText } from '@/ui/MyText';

const slide = { duration: 250, easing: Easing.linear };
/** Keeps the banner out of sight until it has been measured. */
const ROUGH_HEIGHT = 100;

type Props = {
  message?: string;
  /** How long it stays, in ms. */
  delay?: number;
};

/** Slides in for a moment when some results are missing. */
export function ErrorSlide({ message = '', delay = 2000 }: Props) {
  const { top } = useSafeAreaInsets();
  const height = useSharedValue(ROUGH_HEIGHT);
  const progress = useSharedValue(0);

  useEffect(() => {
    if (!message) return;
    // With the default delay this takes 250 ms in, 2000 ms of rest and 250 ms out.
    progress.value = withSequence(withTiming(1, slide), withDelay(delay, withTiming(0, slide)));
    // A new message or delay, or unmounting, ends the running sequence before another one can
    // start.
    return () => cancelAnimation(progress);
  }, [message, delay, progress]);

  // With a height of 100 and a top inset of 40, the banner moves from -140, fully above the edge,
  // to 40, just below the inset. The spring softens the linear progress.
  const place = useAnimatedStyle(() => ({
    transform: [{ translateY: withSpring(interpolate(progress.value, [0, 1], [-height.value - top, top])) }],
  }));
  // Stays below the hooks, which must run in the same order on every render, with or without a
  // message.
  if (!message) return null;
  return (
    <Animated.View
      accessibilityRole="alert"
      style={[styles.banner, place]}
      onLayout={({ nativeEvent }) => {
        height.value = nativeEvent.layout.height;
      }}
    >
      <MyText numberOfLines={1} adjustsFontSizeToFit style={styles.text}>
        <FontAwesome name="exclamation-circle" size={ThemeFontSizes.Medium} /> {message}
      </MyText>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  banner: {
    position: 'absolute',
    zIndex: 1,
    width: '100%',
    padding: 12,
    borderRadius: 10,
    backgroundColor: MyColors.red,
    pointerEvents: 'none',
  },
  text: {
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY,
    fontSize: ThemeFontSizes.Medium,
    textAlign: 'center',
  },
});
