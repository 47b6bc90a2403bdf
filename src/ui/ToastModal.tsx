import FontAwesome from '@expo/vector-icons/FontAwesome';
import { type ComponentProps, useEffect } from 'react';
import { StyleSheet } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, { useAnimatedStyle, withDelay, withSequence, withSpring } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { MY_FONT_FAMILY, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { MyText } from './MyText';
import { type Toast, ToastIconType } from './showToastModal';

const HEIGHT = 70;
const SPRING = { mass: 1, damping: 20, stiffness: 100 };
/** Points per second: a faster flick upward sends the toast away. */
const FLICK_SPEED = 500;

const ICONS: Record<ToastIconType, ComponentProps<typeof FontAwesome>['name']> = {
  [ToastIconType.Success]: 'check-circle',
  [ToastIconType.Error]: 'exclamation-circle',
  [ToastIconType.Info]: 'info-circle',
  [ToastIconType.Warning]: 'warning',
};

/** One toast: slides down, rests, slides up, and can be dragged away. */
export function ToastModal({ iconType, message, color, timeoutInMs, place }: Omit<Toast, 'id'>) {
  const { top } = useSafeAreaInsets();
  const hidden = -(top + HEIGHT + 20);
  const rest = top + 20;

  // biome-ignore lint/correctness/useExhaustiveDependencies: a toast slides in once, wherever it is drawn
  useEffect(() => {
    if (place.get() !== null) return;
    place.set(hidden);
    place.set(withSequence(withSpring(rest, SPRING), withDelay(timeoutInMs, withSpring(hidden, SPRING))));
  }, []);

  const drag = Gesture.Pan()
    .onUpdate(({ translationY }) => {
      if (translationY <= 0) place.set(rest + translationY);
    })
    .onEnd(({ velocityY }) => {
      place.set(withSpring(velocityY > -FLICK_SPEED ? rest : hidden, SPRING));
    });

  const moved = useAnimatedStyle(() => ({ transform: [{ translateY: place.get() ?? hidden }] }));
  const icon = ICONS[iconType];
  return (
    <GestureDetector gesture={drag}>
      <Animated.View accessibilityRole="alert" style={[styles.toast, { backgroundColor: color }, moved]}>
        {icon && <FontAwesome name={icon} size={ThemeFontSizes.ExtraLarge} color={MyColors.white} />}
        <MyText adjustsFontSizeToFit numberOfLines={5} style={styles.message}>
          {message}
        </MyText>
      </Animated.View>
    </GestureDetector>
  );
}

const styles = StyleSheet.create({
  toast: {
    position: 'absolute',
    top: 0,
    width: '90%',
    height: HEIGHT,
    paddingHorizontal: 12,
    borderRadius: 10,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 10,
  },
  message: {
    flexShrink: 1,
    maxHeight: HEIGHT - 6,
    textAlign: 'center',
    fontFamily: MY_FONT_FAMILY,
    fontSize: ThemeFontSizes.Small,
    color: MyColors.white,
  },
});
