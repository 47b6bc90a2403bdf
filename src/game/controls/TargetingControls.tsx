/*
 * Places a thin upright line by its lower end, using fractions of the picture's size. Until the
 * layout is known the sizes default to 0, so the line has no height and does not show.
 */
import { StyleSheet, View } from 'react-native';
import type { ControlsConfig } from '@/domain/records/course';

type Props = {
  webRTCLayoutWidth?: number;
  webRTCLayoutHeight?: number;
  safeAreaInsetsTop?: number;
  targetingGuideConfig: ControlsConfig;
};

/** The line over the picture that shows where the robot aims. It ends at the ball. */
export function TargetingControls({
  webRTCLayoutWidth = 0,
  webRTCLayoutHeight = 0,
  safeAreaInsetsTop = 0,
  targetingGuideConfig: { scalingFactor, xPositionPercent, yPositionPercent },
}: Props) {
  // A factor of 0 counts as missing, as does a position of 0 below, which becomes the middle.
  const height = webRTCLayoutHeight * 0.12 * (scalingFactor || 1);
  const bottom = safeAreaInsetsTop + webRTCLayoutHeight * (yPositionPercent || 0.5);
  const left = webRTCLayoutWidth * (xPositionPercent || 0.5);
  // With a picture 800 high, an inset of 40 and no config values, the height is 96, the bottom 440
  // and the top 344.
  return <View style={[styles.line, { height, top: bottom - height, left }]} />;
}

const styles = StyleSheet.create({
  line: {
    position: 'absolute',
    width: 4,
    backgroundColor: 'rgba(255,255,255,0.4)',
    zIndex: 10,
    pointerEvents: 'none',
  },
});
