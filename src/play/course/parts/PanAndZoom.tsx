import { Image } from 'expo-image';
import { StyleSheet, View } from 'react-native';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import Animated, { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';

const PICTURE_SIZE = 400;
const MAX_SCALE = 4;

type Props = { uri: string; width: number; height: number };

/** A picture that follows the fingers; a double tap brings it back. */
export function PanAndZoom({ uri, width, height }: Props) {
  const scale = useSharedValue(1);
  const x = useSharedValue(0);
  const y = useSharedValue(0);

  // Its middle stays in view, so that the picture can't get lost.
  const move = (byX: number, byY: number) => {
    'worklet';
    const reach = (PICTURE_SIZE * scale.value) / 2;
    x.value = Math.min(Math.max(x.value + byX, -reach), reach);
    y.value = Math.min(Math.max(y.value + byY, -reach), reach);
  };
  const pan = Gesture.Pan()
    .averageTouches(true)
    .onChange(({ changeX, changeY }) => move(changeX, changeY));
  const pinch = Gesture.Pinch().onChange(({ scaleChange }) => {
    scale.value = Math.min(Math.max(scale.value * scaleChange, 1), MAX_SCALE);
    move(0, 0);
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
    // The two fingers of a quick pinch are no double tap.
    <GestureDetector gesture={Gesture.Race(Gesture.Simultaneous(pan, pinch), doubleTap)}>
      <View style={[styles.area, { width, height }]}>
        <Animated.View style={place}>
          <Image
            source={uri}
            allowDownscaling={false}
            draggable={false}
            contentFit="contain"
            style={styles.picture}
          />
        </Animated.View>
      </View>
    </GestureDetector>
  );
}

const styles = StyleSheet.create({
  area: { alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
  picture: { width: PICTURE_SIZE, height: PICTURE_SIZE, borderRadius: 10 },
});
