import FontAwesome5 from '@expo/vector-icons/FontAwesome5';
import { LinearGradient } from 'expo-linear-gradient';
import { Pressable, StyleSheet, View } from 'react-native';
import { MyColors } from '@/domain/Theme';
import { OUTCOME_COLORS } from './outcomeColors';

type Props = { disabled: boolean; onPress: () => void };

/** The way to the predictions while their panel is closed. */
export function PredictionButton({ disabled, onPress }: Props) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel="Open predictions"
      accessibilityState={{ disabled }}
      disabled={disabled}
      onPress={onPress}
      style={({ pressed }) => [styles.disc, pressed && styles.pressed]}
    >
      <LinearGradient colors={OUTCOME_COLORS} style={styles.face}>
        <View style={styles.upright}>
          <FontAwesome5 name="balance-scale" size={26} color={MyColors.white} />
        </View>
      </LinearGradient>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  disc: {
    width: 60,
    height: 60,
    borderRadius: 30,
    borderWidth: 3,
    borderColor: MyColors.white,
    overflow: 'hidden',
    transform: [{ rotate: '45deg' }],
  },
  pressed: { opacity: 0.7 },
  face: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  upright: { transform: [{ rotate: '-45deg' }] },
});
