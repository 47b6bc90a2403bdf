import { LinearGradient, Text, vec } from '@shopify/react-native-skia';
import { memo, useEffect } from 'react';
import {
  cancelAnimation,
  useDerivedValue,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import { Drawing } from './Drawing';
import { OutlinedText, type TextEffectProps } from './StaticTextEffects';
import { useScreenFocused } from './useScreenFocused';

const SWEEP_MS = 3000;
const BREATH_MS = 1000;
// Drawn again only when a step is reached: the eye sees no difference, and the canvas finds its letters ready.
const STEPS_PER_POINT = 4;

export const AnimatedTextEffects = memo(function AnimatedTextEffects(props: TextEffectProps) {
  return props.family === 'shimmer' ? <ShimmeringText {...props} /> : <PulsingText {...props} />;
});

/** Letters in their own colour, crossed by a band of the effect's. */
function ShimmeringText({ username, stops, letters, font, y, height, textWidth }: TextEffectProps) {
  const sweep = useSharedValue(-2);
  const focused = useScreenFocused();
  useEffect(() => {
    if (!focused) return;
    sweep.value = -2;
    sweep.value = withRepeat(withTiming(2, { duration: SWEEP_MS }), -1);
    return () => cancelAnimation(sweep);
  }, [focused, sweep]);

  // Beyond one width the band is off the name, and nothing needs drawing.
  const shift = useDerivedValue(
    () => Math.round(Math.max(-1, Math.min(1, sweep.value)) * textWidth),
    [textWidth],
  );
  const transform = useDerivedValue(() => [{ translateX: shift.value }]);
  return (
    <Drawing label={username} style={{ height }}>
      <Text text={username} font={font} y={y}>
        <LinearGradient
          start={vec(0, 0)}
          end={vec(textWidth, 0)}
          colors={[letters, letters, stops[0] ?? letters, letters, letters]}
          transform={transform}
        />
      </Text>
    </Drawing>
  );
}

/** Letters in a gradient outline that breathes. */
function PulsingText({ username, stops, letters, font, y, strokeWidth, height }: TextEffectProps) {
  const breath = useSharedValue(0);
  const focused = useScreenFocused();
  useEffect(() => {
    if (!focused) return;
    breath.value = 0;
    breath.value = withRepeat(withTiming(1, { duration: BREATH_MS }), -1, true);
    return () => cancelAnimation(breath);
  }, [focused, breath]);

  const outline = useDerivedValue(
    () => Math.round(breath.value * strokeWidth * STEPS_PER_POINT) / STEPS_PER_POINT,
    [strokeWidth],
  );
  return (
    <Drawing label={username} style={{ height }}>
      <OutlinedText {...{ text: username, font, y, stops, letters, height, strokeWidth, outline }} />
    </Drawing>
  );
}
