import { Image, type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { Spin } from './Spin';

const rays = require('../assets/lightrays-fade.png');

/** Light that turns slowly behind what was earned. */
export function LightRays({ size, style }: { size: number; style?: StyleProp<ViewStyle> }) {
  return (
    <Spin
      delayDuration={0}
      spinDuration={15_000}
      style={[styles.light, { width: size, height: size }, style]}
    >
      <Image source={rays} aria-hidden style={{ width: size, height: size }} />
    </Spin>
  );
}

const styles = StyleSheet.create({
  // Behind pictures too, which browsers would put below.
  light: { position: 'absolute', zIndex: -1, pointerEvents: 'none' },
});
