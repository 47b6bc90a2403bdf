import { useState } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';
import Animated, { useAnimatedStyle, withSequence, withTiming } from 'react-native-reanimated';
import { useCycle } from './useCycle';

type Props = {
  color: string;
  /** Milliseconds of each half of a pulse. */
  speed?: number;
  size?: number;
  animDisabled?: boolean;
  style?: StyleProp<ViewStyle>;
};

export function CirclePulse({ color, speed = 1500, size = 20, animDisabled = false, style }: Props) {
  const [isStill] = useState(animDisabled);
  const dot = [
    { width: size, height: size, borderRadius: 10, marginHorizontal: 5, backgroundColor: color },
    style,
  ];
  return isStill ? <Animated.View style={dot} /> : <Pulsing speed={speed} style={dot} />;
}

function Pulsing({ speed, style }: { speed: number; style: StyleProp<ViewStyle> }) {
  const light = useCycle(() =>
    withSequence(withTiming(0.4, { duration: speed }), withTiming(1, { duration: speed })),
  );
  const lit = useAnimatedStyle(() => ({ opacity: light.value }));
  return <Animated.View style={[style, lit]} />;
}
