import { StackActions, useNavigation } from '@react-navigation/native';
import { useEffect, useRef, useState } from 'react';
import { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

const FADE = { duration: 200 };

/** For a route that lies over another screen: it fades in, and leaves once, by whichever way comes first. */
export function useFadingRoute() {
  const navigation = useNavigation();
  const opacity = useSharedValue(0);
  const hasLeft = useRef(false);
  const [isLeaving, setIsLeaving] = useState(false);
  useEffect(() => {
    opacity.value = withTiming(1, FADE);
  }, [opacity]);

  const leaveOnce = (leave: () => void) => {
    if (hasLeft.current) return;
    hasLeft.current = true;
    setIsLeaving(true);
    leave();
  };
  const goOn = (next?: () => void) => {
    // This route alone: another screen may have opened above it while it faded.
    navigation.dispatch({ ...StackActions.pop(), target: navigation.getState()?.key });
    next?.();
  };

  return {
    /** Leaves without delay. */
    leave: (next?: () => void) => leaveOnce(() => goOn(next)),
    /** Leaves once it has faded out. */
    close: (next?: () => void) =>
      leaveOnce(() => {
        const leave = () => goOn(next);
        opacity.value = withTiming(0, FADE, (finished) => {
          if (finished) scheduleOnRN(leave);
        });
      }),
    /** What is pressed while the route leaves does nothing. */
    style: [
      { flex: 1, pointerEvents: isLeaving ? 'none' : 'auto' } as const,
      useAnimatedStyle(() => ({ opacity: opacity.value })),
    ],
  };
}
