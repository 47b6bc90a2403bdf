import { StyleSheet, View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { AnimatedImage } from '@/ui/animatedViews';

const PICTURE_SIZE = 400;
const MAX_SCALE = 4;

type Props = { uri: string; width: number; height: number };

/** A picture that follows the fingers; a double tap brings it back. */
export function PanAndZoom({ uri, width, height }: Props) {
  const scale = useSharedValue(1);
  const x = useSharedValue(0);
  const y = useSharedValue(0);

  // Its middle stays in view, so that the picture can't get lost.
  const reach = (size: number, wanted: number) => {
    'worklet';
    return Math.min(Math.max(wanted, -size / 2), size / 2);
  };
  const pan = Gesture.Pan().onChange(({ changeX, changeY }) => {
    x.value = reach(PICTURE_SIZE * scale.value, x.value + changeX);
    y.value = reach(PICTURE_SIZE * scale.value, y.value + changeY);
  });
  const pinch = Gesture.Pinch().onChange(({ scaleChange }) => {
    scale.value = Math.min(Math.max(scale.value * scaleChange, 1), MAX_SCALE);
  });
  const doubleTap = Gesture.Tap()
    .numberOfTaps(2)
    .onEnd(() => {
      scale.value = withTiming(scale.value > 1 ? 1 : 2);
      x.value = withTiming(0);
      y.value = withTiming(0);
    });

  const place = useAnimatedStyle(() => ({
    transform: [{ translateX: x.value }, { translateY: y.value }, { scale: scale.value }],
  }));
  return (
    <GestureDetector gesture={Gesture.Simultaneous(pan, pinch, doubleTap)}>
      <View style={[styles.area, { width, height }]}>
        <AnimatedImage source={{ uri }} resizeMode="contain" style={[styles.picture, place]} />
      </View>
    </GestureDetector>
  );
}

const styles = StyleSheet.create({
  area: { alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
  picture: { width: PICTURE_SIZE, height: PICTURE_SIZE, borderRadius: 10 },
});
