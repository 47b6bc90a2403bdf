/*
 * Animates a ball over a drawn green with a cup and a flag. One value running from 0 to 1 drives
 * position, height, size and opacity, so they can't drift apart. The scene is laid out on a 225
 * square and scaled to the size asked for.
 */
import { StyleSheet, View } from 'react-native';
import Animated, { Easing, useAnimatedStyle, withTiming } from 'react-native-reanimated';
import Svg, { Circle, Ellipse, Path } from 'react-native-svg';
import { useCycle } from '@/ui/useCycle';

const PUTT = { duration: 1500, easing: Easing.linear };
const START_X = 40;
/**
 * The ball's left edge at the end: with half its width of 24 added, its centre is at 162, where
 * cup and pole stand.
 */
const CUP_X = 150;
const GROUND_Y = 158;

/** A ball that hops into the cup, again and again. */
export function RollingBall({ size }: { size: number }) {
  const time = useCycle(() => withTiming(1, PUTT));
  const move = useAnimatedStyle(() => {
    // The way is done after 70% of the cycle, at 1050 ms.
    const way = Math.min(time.value / 0.7, 1);
    // Two hops, the second lower: 40.25 at a quarter of the way, 28.75 at three quarters.
    const hops = Math.abs(Math.sin(way * Math.PI * 2)) * 46 * (1 - way * 0.5);
    // Goes from 0 to 1 between 0.7 and 0.78 of the cycle, in 120 ms.
    const sunk = Math.max(0, Math.min(1, (time.value - 0.7) / 0.08));
    // The ball fades in at the start and is gone once sunk, so its jump back to the start isn't
    // seen.
    return {
      opacity: Math.min(1, time.value * 12) * (1 - sunk),
      transform: [
        { translateX: START_X + (CUP_X - START_X) * way },
        { translateY: GROUND_Y - 24 - hops + sunk * 12 },
        { scale: 1 - sunk * 0.3 },
      ],
    };
  });
  return (
    <View style={{ width: size, height: size }}>
      <View style={[styles.scene, { transform: [{ scale: size / 225 }] }]}>
        <Svg width={225} height={225}>
          <Ellipse cx={112} cy={168} rx={100} ry={26} fill="#4c8f35" />
          <Ellipse cx={112} cy={162} rx={100} ry={26} fill="#a7e07c" />
          <Ellipse cx={162} cy={160} rx={15} ry={5} fill="#2d5a22" />
          <Path d="M162 160V62" stroke="#fff" strokeWidth={5} strokeLinecap="round" />
          <Path d="M164 64L206 78L164 94Z" fill="#fd8700" />
        </Svg>
        <Animated.View style={[styles.ball, move]}>
          <Svg width={24} height={24}>
            <Circle cx={12} cy={12} r={11} fill="#fff" stroke="#c9d6c2" strokeWidth={2} />
          </Svg>
        </Animated.View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  scene: { width: 225, height: 225, transformOrigin: 'top left' },
  ball: { position: 'absolute', top: 0, left: 0 },
});
