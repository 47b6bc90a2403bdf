/*
 * Draws a cup over rays of light and lets it spring up. One shared value running from 0 to 1
 * drives the whole movement: the effect starts it, and the animated style turns it into shift,
 * size and tilt.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, {
  cancelAnimation,
  useAnimatedStyle,
  useSharedValue,
  withSequence,
  withSpring,
  withTiming,
} from 'react-native-reanimated';
import ShiningCupArt from '@/artwork/ShiningCupArt';
import { LightRays } from '@/ui/LightRays';

/**
 * While `plays` has never been true the cup has scale 0 and only the rays show.
 */
type Props = { plays?: boolean; size?: number };

/** Jumps up each time that `plays` turns true. */
export function RisingTrophy({ plays = true, size = 200 }: Props) {
  const height = useSharedValue(0);
  useEffect(() => {
    if (!plays) return;
    // The step without duration puts the value back to 0; without it a second jump would start
    // from where the first one ended.
    height.value = withSequence(
      withTiming(0, { duration: 0 }),
      withSpring(1, { mass: 1, damping: 9, stiffness: 110 }),
    );
    return () => cancelAnimation(height);
  }, [plays, height]);

  // At 0 the cup is 70 lower, has no size and is tilted by -20 degrees; at 0.5 it is 35 lower,
  // half as large and tilted by -10. The spring overshoots 1, so the cup briefly rises too high
  // and tilts the other way.
  const jump = useAnimatedStyle(() => ({
    transform: [
      { translateY: 70 * (1 - height.value) },
      { scale: height.value },
      { rotate: `${-20 * (1 - height.value)}deg` },
    ],
  }));
  return (
    // Its own layer, or phones would put the light behind what lies around it.
    <View collapsable={false} style={[styles.box, { width: size, height: size }]}>
      <LightRays size={1.3 * size} />
      <Animated.View style={jump}>
        <ShiningCupArt width={0.9 * size} height={0.9 * size} aria-hidden />
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  box: { alignSelf: 'center', alignItems: 'center', justifyContent: 'center' },
});
