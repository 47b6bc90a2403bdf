import { memo, useEffect } from 'react';
import type { StyleProp, TextStyle } from 'react-native';
import { StyleSheet } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  interpolate,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { MY_FONT_FAMILY_BOLD, MyColors } from '@/domain/Theme';
import { MyText } from '@/ui/MyText';

type Props = {
  /** True lets the text rise into view, false hides it at once. */
  animate: boolean;
  value: string;
  style?: StyleProp<TextStyle>;
};

export const PointBurst = memo(function PointBurst({ animate, value, style }: Props) {
  const progress = useSharedValue(0);
  useEffect(() => {
    progress.value = animate ? withTiming(1, { duration: 1000, easing: Easing.linear }) : 0;
    return () => cancelAnimation(progress);
  }, [animate, progress]);

  const rising = useAnimatedStyle(() => ({
    opacity: interpolate(progress.value, [0, 0.8, 1], [0, 0.5, 1]),
    transform: [{ perspective: 1000 }, { translateY: -60 * progress.value }, { scale: 1.5 * progress.value }],
  }));
  return (
    <Animated.View style={rising}>
      <MyText
        maxScale={1}
        numberOfLines={1}
        style={[styles.text, { fontSize: value.length >= 10 ? 44 : 50 }, style]}
      >
        {value}
      </MyText>
    </Animated.View>
  );
});

const styles = StyleSheet.create({
  text: { color: MyColors.white, fontFamily: MY_FONT_FAMILY_BOLD, textAlign: 'center' },
});
