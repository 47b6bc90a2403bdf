import { LinearGradient, Path, vec } from '@shopify/react-native-skia';
import { memo } from 'react';
import { StyleSheet } from 'react-native';
import Animated, { type SharedValue, useAnimatedStyle } from 'react-native-reanimated';
import { Drawing } from '@/ui/Drawing';
import { polygon } from '@/ui/polygon';

const BLUE = ['dodgerblue', 'blue', 'dodgerblue'];
const RED = ['#ff6242', 'red', 'red'];

type Props = {
  width: number;
  height: number;
  /** How far the halves are shifted down. */
  backgroundY: SharedValue<number>;
  backgroundOpacity: SharedValue<number>;
  /** While true the red half moves against the blue one, otherwise with it. */
  initPosition: SharedValue<boolean>;
};

/** The two players' sides. Each is drawn once, far beyond the window's edge, and then only moved. */
export const MatchmakingBackground = memo(function MatchmakingBackground({
  width: w,
  height: h,
  backgroundY,
  backgroundOpacity,
  initPosition,
}: Props) {
  const opacity = useAnimatedStyle(() => ({ opacity: backgroundOpacity.value }));
  const blueShift = useAnimatedStyle(() => ({ transform: [{ translateY: backgroundY.value }] }));
  const redShift = useAnimatedStyle(() => ({
    transform: [{ translateY: initPosition.value ? -backgroundY.value : backgroundY.value }],
  }));
  return (
    <Animated.View style={[StyleSheet.absoluteFill, styles.untouchable, opacity]}>
      <Animated.View style={[styles.half, { top: -h, width: w, height: 1.66 * h }, blueShift]}>
        <Drawing style={StyleSheet.absoluteFill}>
          <Path path={polygon([0, 0], [w, 0], [w, 1.33 * h], [0, 1.66 * h])}>
            <LinearGradient start={vec(0, 0)} end={vec(0, 1.66 * h)} colors={BLUE} />
          </Path>
        </Drawing>
      </Animated.View>
      <Animated.View style={[styles.half, { top: 0.33 * h, width: w, height: 1.67 * h }, redShift]}>
        <Drawing style={StyleSheet.absoluteFill}>
          <Path path={polygon([0, 1.67 * h], [w, 1.67 * h], [w, 0], [0, 0.33 * h])}>
            <LinearGradient start={vec(0, -0.33 * h)} end={vec(0, 1.67 * h)} colors={RED} />
          </Path>
        </Drawing>
      </Animated.View>
    </Animated.View>
  );
});

const styles = StyleSheet.create({
  untouchable: { pointerEvents: 'none', overflow: 'hidden' },
  half: { position: 'absolute', left: 0 },
});
