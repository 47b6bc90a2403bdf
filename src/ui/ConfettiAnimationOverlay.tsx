import { type StyleProp, StyleSheet, useWindowDimensions, View, type ViewStyle } from 'react-native';
import { Lottie } from '@/platform/Lottie';
import type { AnimationDocument } from './confetti/animationDocument';
import { celebrations } from './confetti/celebrations';
import { FireworksConfettiAnimation } from './confetti/FireworksConfettiAnimation';
import { useIsSeen } from './useIsSeen';

const SPEEDS = [1, 1, 1, 0.8, 0.9, 0.7, 0.7, 1, 1];
export const CONFETTI_ANIMATIONS_COUNT = SPEEDS.length;

const documents: AnimationDocument[] = [FireworksConfettiAnimation];

/** Drawn up when first shown: most players see one or two of them. */
function documentAt(index: number) {
  const known = documents[index] ?? celebrations[index - 1]?.() ?? FireworksConfettiAnimation;
  documents[index] = known;
  return known;
}

type Props = {
  /** Which animation, below CONFETTI_ANIMATIONS_COUNT. */
  selectedInTheHoleAnimationIndex?: number;
  /** Again and again. */
  loop?: boolean;
  style?: StyleProp<ViewStyle>;
};

/** A celebration over the whole screen. */
export function ConfettiAnimationOverlay({
  selectedInTheHoleAnimationIndex: index = 0,
  loop = true,
  style,
}: Props) {
  const { height } = useWindowDimensions();
  const isSeen = useIsSeen();
  if (loop && !isSeen) return null;
  return (
    <View style={[styles.overlay, { height }, style]}>
      <Lottie
        autoPlay
        loop={loop}
        source={documentAt(index)}
        speed={SPEEDS[index]}
        // The fireworks are square and reach their edges; the others are made for a phone's shape.
        resizeMode={index === 0 ? 'contain' : 'cover'}
        style={styles.animation}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  overlay: {
    position: 'absolute',
    width: '100%',
    alignSelf: 'center',
    backgroundColor: '#00000055',
    pointerEvents: 'none',
  },
  animation: { flex: 1, width: '100%' },
});
