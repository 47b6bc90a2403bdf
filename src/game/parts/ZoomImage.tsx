import { LinearGradient, type SkFont, Text, vec } from '@shopify/react-native-skia';
import { useEffect } from 'react';
import { StyleSheet, useWindowDimensions } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  interpolate,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { LuckiestGuy, MyColors } from '@/domain/Theme';
import { drawable, familyWriting, matchCanvasFont, widthOf } from '@/ui/canvasFonts';
import { Drawing } from '@/ui/Drawing';
import { SystemWords } from '@/ui/SystemWords';
import { useLocalizedFontFamily } from '@/ui/useLocalizedFontFamily';

const FONT_SIZE = 50;
const LOWEST_BASELINE = 106;
const USUAL_COLORS = [MyColors.defaultTopGradient, MyColors.defaultBottomGradient] as const;

type Props = {
  /** The first two lines are drawn. */
  text: readonly string[];
  gradientColors?: readonly [string, string];
};

/** The result of a putt in large letters that rise and zoom in. */
export function ZoomImage({ text, gradientColors = USUAL_COLORS }: Props) {
  const window = useWindowDimensions();
  const wished = useLocalizedFontFamily()(LuckiestGuy);
  const fontFamily = familyWriting(text.join(''), wished) ?? wished;
  const progress = useSharedValue(0);
  useEffect(() => {
    progress.value = withTiming(1, { duration: 1000, easing: Easing.linear });
    return () => cancelAnimation(progress);
  }, [progress]);
  const zoom = useAnimatedStyle(() => ({
    opacity: interpolate(progress.value, [0, 0.8, 1], [0, 1, 1]),
    transform: [
      { perspective: 1000 },
      { translateY: -60 * progress.value },
      { scale: 1.05 * progress.value },
    ],
  }));

  const fitted = (line = '') => {
    const width = widthOf(line, matchCanvasFont({ fontFamily, fontSize: FONT_SIZE }));
    const room = 0.8 * window.width;
    const size = width > room ? Math.floor((room / width) * FONT_SIZE) : FONT_SIZE;
    const font = matchCanvasFont({ fontFamily, fontSize: size });
    return { text: line, size, font, x: (window.width - widthOf(line, font)) / 2 };
  };
  // Thinner letters need a thinner edge.
  const look = { gradientColors, edge: fontFamily === LuckiestGuy ? 2 : 1 };
  const first = fitted(text[0]);
  const second = fitted(text[1]);
  // The points stand below at a fixed place, which two lines must not reach on a tall screen.
  const baseline = Math.min(window.height / 8, LOWEST_BASELINE);
  return (
    <Animated.View style={[{ width: window.width, height: window.height / 2 }, zoom]}>
      <Drawing
        label={text.join(' ')}
        style={styles.fill}
        words={[first, second].map((line, at) => (
          <SystemWords
            key={line.text}
            text={line.text}
            font={line.font}
            x={window.width / 2}
            y={baseline + at * second.size}
            room={0.8 * window.width}
            color={gradientColors[1]}
            style={styles.plain}
          />
        ))}
      >
        <ResultLine {...look} {...first} y={baseline} />
        <ResultLine {...look} {...second} y={baseline + second.size} />
      </Drawing>
    </Animated.View>
  );
}

type LineProps = {
  text: string;
  size: number;
  font: SkFont;
  x: number;
  /** Baseline. */
  y: number;
  gradientColors: readonly [string, string];
  edge: number;
};

function ResultLine({ size, gradientColors, edge, ...place }: LineProps) {
  if (!drawable(place.text, place.font)) return null;
  const { y } = place;
  return (
    <>
      <Text {...place}>
        <LinearGradient
          start={vec(0, y - size / 2)}
          end={vec(0, y - size / 4)}
          colors={[...gradientColors]}
        />
      </Text>
      <Text {...place} style="stroke" strokeWidth={edge} color={MyColors.white} />
    </>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  plain: { textShadowColor: MyColors.white, textShadowRadius: 4 },
});
