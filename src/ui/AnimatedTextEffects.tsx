import { LinearGradient, Text, vec } from '@shopify/react-native-skia';
import { memo, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  cancelAnimation,
  useAnimatedStyle,
  useDerivedValue,
  useSharedValue,
  withDelay,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import { Drawing } from './Drawing';
import { EdgedLetters, GradientOutline, type TextEffectProps } from './StaticTextEffects';
import { useIsSeen } from './useIsSeen';

const SWEEP_MS = 3000;
const STEPS_PER_WIDTH = 14;
const BREATH_MS = 1000;
// Half a point of outline is a quarter on each side: no eye sees the step.
const PICTURES_PER_POINT = 2;

export const AnimatedTextEffects = memo(function AnimatedTextEffects(props: TextEffectProps) {
  return props.family === 'shimmer' ? <ShimmeringText {...props} /> : <PulsingText {...props} />;
});

/** Letters in their own colour, crossed by a band of the effect's. */
function ShimmeringText({
  username,
  stops,
  letters,
  font,
  y,
  strokeWidth,
  height,
  textWidth,
}: TextEffectProps) {
  const sweep = useSharedValue(-2);
  const isSeen = useIsSeen();
  useEffect(() => {
    if (!isSeen) return;
    sweep.value = -2;
    // A board of names that all light up in the same frames would stutter.
    const wait = Math.random() * SWEEP_MS;
    sweep.value = withDelay(wait, withRepeat(withTiming(2, { duration: SWEEP_MS }), -1));
    return () => cancelAnimation(sweep);
  }, [isSeen, sweep]);

  // Beyond one width the band is off the name. On it, thirty pictures a second do for its soft edges.
  const step = useDerivedValue(() => Math.round(Math.max(-1, Math.min(1, sweep.value)) * STEPS_PER_WIDTH));
  const transform = useDerivedValue(
    () => [{ translateX: (step.value / STEPS_PER_WIDTH) * textWidth }],
    [textWidth],
  );
  return (
    <Drawing style={{ height }}>
      <Text text={username} font={font} x={strokeWidth / 2} y={y}>
        <LinearGradient
          start={vec(0, 0)}
          end={vec(textWidth, 0)}
          colors={[letters, stops[0] ?? letters, letters]}
          positions={[0.25, 0.5, 0.75]}
          transform={transform}
        />
      </Text>
    </Drawing>
  );
}

/**
 * Letters in a gradient outline that breathes. Its widths are drawn once, as the pictures of a film strip
 * that is moved behind the letters: outlining letters anew in every frame is too slow for a leaderboard.
 */
function PulsingText({ username, stops, letters, outline, font, y, strokeWidth, height }: TextEffectProps) {
  const breath = useSharedValue(0);
  const isSeen = useIsSeen();
  useEffect(() => {
    if (!isSeen) return;
    breath.value = 0;
    breath.value = withRepeat(withTiming(1, { duration: BREATH_MS }), -1, true);
    return () => cancelAnimation(breath);
  }, [isSeen, breath]);

  const lastPicture = Math.ceil(strokeWidth * PICTURES_PER_POINT);
  const strip = useAnimatedStyle(
    () => ({ transform: [{ translateY: -height * Math.round(breath.value * lastPicture) }] }),
    [height, lastPicture],
  );
  const place = { text: username, font, x: strokeWidth / 2, y };
  return (
    <View style={[styles.window, { height }]}>
      <Animated.View style={strip}>
        <Drawing style={{ height: height * (lastPicture + 1) }}>
          {Array.from({ length: lastPicture }, (_, index) => (
            <GradientOutline
              // biome-ignore lint/suspicious/noArrayIndexKey: a picture is its place on the strip
              key={index}
              {...place}
              stops={stops}
              width={((index + 1) / lastPicture) * strokeWidth}
              height={height}
              top={(index + 1) * height}
            />
          ))}
        </Drawing>
      </Animated.View>
      <Drawing style={StyleSheet.absoluteFill}>
        <EdgedLetters {...place} color={letters} edge={outline} />
      </Drawing>
    </View>
  );
}

const styles = StyleSheet.create({ window: { overflow: 'hidden' } });
