import { useEffect, useEffectEvent, useState } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import Animated, {
  cancelAnimation,
  interpolate,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { MyColors, ThemeFontSizes } from '@/domain/Theme';
import { MyText } from '@/ui/MyText';
import { readableOnGreen } from './readableOnGreen';

type Props = {
  totalAnimTime: number;
  textArray: readonly string[];
  onComplete?: () => void;
  containerStyle?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
};

/** Words one after another, each growing out of nothing, after one step without a word. */
export function AnimateCountDownTextArray({
  totalAnimTime,
  textArray,
  onComplete,
  containerStyle,
  textStyle,
}: Props) {
  const [index, setIndex] = useState(-1);
  const isOver = index >= textArray.length;
  const stepMs = totalAnimTime / textArray.length;

  // The hole's time starts with the last word, so the steps are timed even where no picture is drawn.
  useEffect(() => {
    if (isOver) return;
    const step = setTimeout(() => setIndex(index + 1), stepMs);
    return () => clearTimeout(step);
  }, [index, isOver, stepMs]);

  const complete = useEffectEvent(() => onComplete?.());
  useEffect(() => {
    if (isOver) complete();
  }, [isOver]);

  return (
    <View style={containerStyle}>
      <GrowingWord key={index} word={textArray[index]} durationMs={stepMs} style={textStyle} />
    </View>
  );
}

type WordProps = { word?: string; durationMs: number; style?: StyleProp<TextStyle> };

/** With a motion of its own: one that is shared would first show each word as large as the one before ended. */
function GrowingWord({ word, durationMs, style }: WordProps) {
  const progress = useSharedValue(0);
  useEffect(() => {
    progress.value = withTiming(1, { duration: durationMs });
    return () => cancelAnimation(progress);
  }, [durationMs, progress]);

  const growing = useAnimatedStyle(() => ({
    opacity: interpolate(progress.value, [0, 0.4, 1], [0, 0.9, 1]),
    transform: [{ scale: 2.5 * progress.value }],
  }));
  return (
    <Animated.View style={growing}>
      <MyText allowFontScaling={false} style={[styles.word, style]}>
        {word}
      </MyText>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  word: {
    ...readableOnGreen,
    marginTop: 5,
    color: MyColors.white,
    fontSize: ThemeFontSizes.XXLarge,
    textAlign: 'center',
  },
});
