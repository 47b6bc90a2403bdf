import FontAwesome from '@expo/vector-icons/FontAwesome';
import { StyleSheet, View } from 'react-native';
import Animated, { Keyframe } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { MyColors } from '@/domain/Theme';

const beat = {
  0: { opacity: 0, transform: [{ scale: 0.2 }] },
  25: { opacity: 1, transform: [{ scale: 1.2 }] },
  40: { opacity: 1, transform: [{ scale: 0.95 }] },
  55: { opacity: 1, transform: [{ scale: 1.1 }] },
  100: { opacity: 0, transform: [{ scale: 1.8 }] },
};

type Props = { size: number; onFinish: () => void };

/** Beats once over a replay that was kept. */
export function SavedHeart({ size, onFinish }: Props) {
  return (
    <View aria-hidden style={styles.layer}>
      <Animated.View
        // Each heart has its own: a shared one keeps its first callback.
        entering={new Keyframe(beat).duration(1500).withCallback(() => {
          'worklet';
          scheduleOnRN(onFinish);
        })}
      >
        <FontAwesome name="heart" size={size} color={MyColors.red} />
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  layer: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
  },
});
