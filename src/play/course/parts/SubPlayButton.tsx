/*
 * Moves its children down to endY by animating a shared value, which an animated style turns into
 * a vertical translation.
 */
import { type ReactNode, useEffect } from 'react';
import { StyleSheet } from 'react-native';
import Animated, { useAnimatedStyle, useSharedValue, withDelay, withTiming } from 'react-native-reanimated';
import { MyColors } from '@/domain/Theme';

type Props = { endY: number; width: number; children: ReactNode };

/** A panel that slides out from under the play button. */
export function SubPlayButton({ endY, width, children }: Props) {
  const y = useSharedValue(0);
  // Runs on mount and again when endY changes. A new endY continues from wherever the panel is,
  // since y is not reset to 0.
  useEffect(() => {
    y.value = withDelay(100, withTiming(endY, { duration: 300 }));
  }, [y, endY]);
  const place = useAnimatedStyle(() => ({ transform: [{ translateY: y.value }] }));
  return <Animated.View style={[styles.panel, { width }, place]}>{children}</Animated.View>;
}

/**
 * Being absolute, the panel takes no room in the parent's layout. The top of 10 adds to the
 * translation, so an endY of 80 ends 90 below the parent's top.
 */
const styles = StyleSheet.create({
  panel: {
    position: 'absolute',
    top: 10,
    left: 6,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingTop: 20,
    paddingBottom: 5,
    paddingHorizontal: 3,
    borderWidth: 1,
    borderRadius: 10,
    borderColor: MyColors.white,
    backgroundColor: '#FFFFFF11',
  },
});
