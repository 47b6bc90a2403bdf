import { useAtomValue } from 'jotai';
import { type ReactNode, useEffect, useState } from 'react';
import {
  KeyboardAvoidingView,
  Pressable,
  type StyleProp,
  StyleSheet,
  useWindowDimensions,
  type ViewStyle,
} from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, { interpolate, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { scheduleOnRN } from 'react-native-worklets';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyColors } from '@/domain/Theme';
import { DialogLayer } from './DialogLayer';
import { Arriving } from './TapGuard';
import { useTapOutside } from './useTapOutside';

const MOTION = { duration: 250 };
/** Points per second: a faster flick downward closes the sheet, however far it was dragged. */
const FLICK_SPEED = 800;

type Props = {
  visible: boolean;
  /** Tapped outside, swiped down or the back button pressed. */
  onClose: () => void;
  /** The sheet has slid out of view. */
  onHide?: () => void;
  backdropOpacity?: number;
  /** Off for sheets with a list of their own to scroll. */
  canSwipe?: boolean;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
};

/** A panel that slides up from the bottom edge over the screen. */
export function BottomSheet({
  visible,
  onClose,
  onHide,
  backdropOpacity = 0.5,
  canSwipe = true,
  style,
  children,
}: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const { height } = useWindowDimensions();
  const insets = useSafeAreaInsets();
  const offset = useSharedValue(height);
  const isLeaving = useSharedValue(false);
  const [isMounted, setIsMounted] = useState(visible);
  if (visible && !isMounted) setIsMounted(true);

  const [hasArrived, setHasArrived] = useState(false);
  if (hasArrived && !visible) setHasArrived(false);

  const rest = () => {
    if (visible) {
      setHasArrived(true);
      return;
    }
    setIsMounted(false);
    onHide?.();
  };
  // biome-ignore lint/correctness/useExhaustiveDependencies: moves when the sheet opens and closes, not when drawn
  useEffect(() => {
    if (!isMounted) return;
    isLeaving.value = !visible;
    offset.value = withTiming(visible ? 0 : height, MOTION, (finished) => {
      if (finished) scheduleOnRN(rest);
    });
  }, [visible, isMounted]);

  const tapOutside = useTapOutside(onClose);

  const drag = Gesture.Pan()
    .enabled(canSwipe)
    .activeOffsetY(10)
    // It may close by itself under the finger, which then must not hold it: half gone, it would take every touch.
    .onUpdate(({ translationY }) => {
      if (!isLeaving.value) offset.value = Math.max(0, translationY);
    })
    .onEnd(({ translationY, velocityY }) => {
      if (isLeaving.value) return;
      if (velocityY > FLICK_SPEED || translationY > 120) scheduleOnRN(onClose);
      // Whoever opened the sheet may keep it; then it returns to its place.
      offset.value = withTiming(0, MOTION);
    });

  const dim = useAnimatedStyle(() => ({
    opacity: interpolate(offset.value, [0, height], [backdropOpacity, 0]),
  }));
  const move = useAnimatedStyle(() => ({ transform: [{ translateY: offset.value }] }));
  if (!isMounted) return null;
  return (
    <DialogLayer visible animationType="none" onRequestClose={() => onClose()}>
      <Arriving hasArrived={hasArrived} style={styles.layer}>
        <Animated.View style={[styles.backdrop, dim]} />
        <Pressable
          accessibilityLabel={texts[ServerTextKey.CLOSE]}
          style={StyleSheet.absoluteFill}
          onPress={tapOutside}
        />
        <KeyboardAvoidingView behavior="padding" style={styles.area}>
          <GestureDetector gesture={drag}>
            <Animated.View
              accessibilityViewIsModal
              style={[styles.sheet, { paddingBottom: insets.bottom + 16 }, style, move]}
            >
              {children}
            </Animated.View>
          </GestureDetector>
        </KeyboardAvoidingView>
      </Arriving>
    </DialogLayer>
  );
}

const styles = StyleSheet.create({
  layer: { flex: 1 },
  backdrop: { ...StyleSheet.absoluteFill, backgroundColor: MyColors.black },
  area: { flex: 1, justifyContent: 'flex-end', pointerEvents: 'box-none' },
  sheet: {
    maxHeight: '90%',
    borderTopLeftRadius: 20,
    borderTopRightRadius: 20,
    backgroundColor: MyColors.orange,
  },
});
