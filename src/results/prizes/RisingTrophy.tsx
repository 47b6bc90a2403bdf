/*
 * Shows a gold trophy that springs up in front of rays of light. One shared value drives its
 * place, size and tilt together, so the three can't drift apart.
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
import GoldTrophyIcon from '@/artwork/GoldTrophyIcon';
import { LightRays } from '@/ui/LightRays';

const SIZE = 200;

/** Jumps up each time that `plays` turns true. */
export function RisingTrophy({ plays = true }: { plays?: boolean }) {
  // 0 is shrunk to nothing and 1 is standing; the spring overshoots 1 before it rests.
  const height = useSharedValue(0);
  useEffect(() => {
    // Without a play the trophy is left where it is: invisible if it has never jumped.
    if (!plays) return;
    // The step of no duration puts it back to 0, or a second play would start from a trophy
    // already standing.
    height.value = withSequence(
      withTiming(0, { duration: 0 }),
      withSpring(1, { mass: 1, damping: 9, stiffness: 110 }),
    );
    return () => cancelAnimation(height);
  }, [plays, height]);

  // Halfway, at 0.5, it is 35 points low, half its size and tilted by -10 degrees. At 1.1 it is 7
  // points too high and leans 2 degrees the other way.
  const jump = useAnimatedStyle(() => ({
    transform: [
      { translateY: 70 * (1 - height.value) },
      { scale: height.value },
      { rotate: `${-20 * (1 - height.value)}deg` },
    ],
  }));
  return (
    <View style={styles.box}>
      <LightRays size={1.3 * SIZE} />
      <Animated.View style={jump}>
        <GoldTrophyIcon width={0.75 * SIZE} height={0.67 * SIZE} aria-hidden />
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  box: { width: SIZE, height: SIZE, alignSelf: 'center', alignItems: 'center', justifyContent: 'center' },
});
