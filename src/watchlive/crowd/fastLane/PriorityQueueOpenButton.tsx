import Ionicons from '@expo/vector-icons/Ionicons';
import { useEffect, useRef } from 'react';
import Animated, {
  Easing,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withSequence,
  withTiming,
} from 'react-native-reanimated';
import { MyColors } from '@/domain/Theme';

const WIGGLES_EVERY = 4;
const step = { duration: 80, easing: Easing.linear };
const TURN_DEGREES = 30;

/** Draws the eye to the fast lane every few places that the line moves on. */
export function PriorityQueueOpenButton({ callerPosition }: { callerPosition?: number }) {
  const turn = useSharedValue(0);
  const changes = useRef(0);
  // biome-ignore lint/correctness/useExhaustiveDependencies: counts how often the place changes
  useEffect(() => {
    changes.current = (changes.current + 1) % WIGGLES_EVERY;
    if (changes.current) return;
    turn.value = 0;
    turn.value = withSequence(
      ...[1, -1, 1, 0].map((to) => withTiming(to, step)),
      withDelay(160, withTiming(0, { duration: 0 })),
    );
  }, [callerPosition, turn]);

  const turned = useAnimatedStyle(() => ({ transform: [{ rotate: `${TURN_DEGREES * turn.value}deg` }] }));
  return (
    <Animated.View style={turned}>
      <Ionicons name="stopwatch" size={29} color={MyColors.greenTopGradient} />
    </Animated.View>
  );
}
