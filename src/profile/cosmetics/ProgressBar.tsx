/*
 * Draws a bar that grows from empty to the given percentage when it mounts, with an optional text
 * over it. A single shared value drives the width of both the fill and the thin highlight, so they
 * move as one.
 */
import { useEffect } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import Animated, {
  cancelAnimation,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withTiming,
} from 'react-native-reanimated';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { MyText } from '@/ui/MyText';

type Props = {
  /** In per cent. The bar fills once, when it appears. */
  progress: number;
  height: number;
  text?: string;
  containerStyle?: StyleProp<ViewStyle>;
  backgroundColor?: string;
  tintColor?: string;
  animationDelay?: number;
};

export function ProgressBar({
  progress,
  height,
  text,
  containerStyle,
  backgroundColor = '#fb6310',
  tintColor = '#fac06d',
  animationDelay = 0,
}: Props) {
  const filled = useSharedValue(0);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the bar moves once
  useEffect(() => {
    // With a delay of 150 and a progress of 70, the bar rests at 0 for 150 ms and reaches 70% at
    // 650 ms. Later changes of progress do not move it.
    filled.value = withDelay(animationDelay, withTiming(progress, { duration: 500 }));
    return () => cancelAnimation(filled);
  }, []);
  const width = useAnimatedStyle(() => ({ width: `${filled.value}%` }));

  // Screen readers get the final, rounded percentage at once, not the animated one.
  return (
    <View
      accessibilityRole="progressbar"
      accessibilityValue={{ min: 0, max: 100, now: Math.round(progress), text }}
      style={[styles.frame, { height }, containerStyle]}
    >
      <Animated.View style={[styles.fill, { backgroundColor }, width]} />
      <Animated.View style={[styles.tint, { height: 0.12 * height, backgroundColor: tintColor }, width]} />
      {text !== undefined && (
        <MyText numberOfLines={1} adjustsFontSizeToFit style={styles.text}>
          {text}
        </MyText>
      )}
    </View>
  );
}

/**
 * The fill is laid out absolutely behind the text, and the frame's hidden overflow cuts it to the
 * rounded ends.
 */
const styles = StyleSheet.create({
  frame: {
    width: '100%',
    alignSelf: 'center',
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1.5,
    borderColor: MyColors.black,
    borderRadius: 20,
    overflow: 'hidden',
    backgroundColor: MyColors.lightGray,
  },
  fill: { position: 'absolute', top: 0, bottom: 0, left: 0, borderRadius: 4 },
  tint: { position: 'absolute', top: 3, left: 0, borderRadius: 2 },
  text: {
    width: '60%',
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: ThemeFontSizes.Medium,
    textAlign: 'center',
    textShadowColor: MyColors.black,
    textShadowOffset: { width: 0.6, height: 0.6 },
    textShadowRadius: 1,
  },
});
