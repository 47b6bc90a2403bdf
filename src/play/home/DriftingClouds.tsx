/*
 * Moves four clouds across the sky from one shared clock. `DriftingClouds` runs `time` from 0 to 1
 * once a minute while the screen has the focus, and each `Cloud` works out its own place from it
 * in an animated style, so the drift needs no React renders.
 */
import { useEffect } from 'react';
import { StyleSheet, useWindowDimensions } from 'react-native';
import Animated, {
  cancelAnimation,
  Easing,
  type SharedValue,
  useAnimatedStyle,
  useSharedValue,
  withRepeat,
  withTiming,
} from 'react-native-reanimated';
import Svg, { Path } from 'react-native-svg';
import { useScreenFocused } from '@/ui/useScreenFocused';

/**
 * With `speed` 1 a cloud crosses once in these 60 seconds, with `speed` 2 twice.
 */
const ROUND_MS = 60_000;
const WIDTH = 120;

// `speed` is whole rounds per cycle, so that each cycle begins where the last one ended.
const CLOUDS = [
  { top: 0.08, start: 0.1, scale: 0.7, speed: 1, opacity: 0.7 },
  { top: 0.4, start: 0.62, scale: 1, speed: 2, opacity: 0.95 },
  { top: 0.62, start: 0.3, scale: 0.85, speed: 1, opacity: 0.85 },
  { top: 0.14, start: 0.85, scale: 0.55, speed: 2, opacity: 0.6 },
];

type CloudProps = (typeof CLOUDS)[number] & { time: SharedValue<number>; skyHeight: number };

function Cloud({ top, start, scale, speed, opacity, time, skyHeight }: CloudProps) {
  const { width } = useWindowDimensions();
  const drift = useAnimatedStyle(() => {
    // The remainder keeps the place from 0 up to 1, which runs from just off the left edge to just
    // off the right one, so the jump back is not seen. For a width of 400, start 0.62, speed 2 and
    // time 0.25, the place is 0.12 and the shift 0.12 * 520 - 120 = -57.6.
    const place = (start + time.value * speed) % 1;
    return { transform: [{ translateX: place * (width + WIDTH) - WIDTH }, { scale }] };
  });
  return (
    <Animated.View style={[styles.cloud, { top: top * skyHeight, opacity }, drift]}>
      <Svg width={WIDTH} height={60} viewBox="0 0 120 60">
        <Path
          fill="#cfeafc"
          d="M20 56A16 16 0 0 1 18 26A20 20 0 0 1 46 12A24 24 0 0 1 88 20A18 18 0 0 1 102 56Z"
        />
        <Path
          fill="#fff"
          d="M20 50A14 14 0 0 1 19 24A19 19 0 0 1 46 11A23 23 0 0 1 87 19A16 16 0 0 1 101 50Z"
        />
      </Svg>
    </Animated.View>
  );
}

/** Clouds over the home's sky. They rest while another screen is looked at. */
export function DriftingClouds({ height }: { height: number }) {
  const isFocused = useScreenFocused();
  const time = useSharedValue(0);
  useEffect(() => {
    if (!isFocused) return;
    // The repeat starts over from the value it began with. Resumed at 0.4, it would run from 0.4
    // to 1 each time, and the clouds would jump at every turn.
    time.value = 0;
    time.value = withRepeat(withTiming(1, { duration: ROUND_MS, easing: Easing.linear }), -1);
    return () => cancelAnimation(time);
  }, [isFocused, time]);
  return CLOUDS.map((cloud) => <Cloud key={cloud.start} {...cloud} time={time} skyHeight={height} />);
}

const styles = StyleSheet.create({
  cloud: { position: 'absolute', left: 0, pointerEvents: 'none' },
});
