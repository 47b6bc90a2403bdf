/*
 * Draws a chevron that plays a click and goes back, or calls the handler it was given.
 */
import FontAwesome from '@expo/vector-icons/FontAwesome';
import { useNavigation } from '@react-navigation/native';
import { Pressable, StyleSheet } from 'react-native';
import { MyColors } from '@/domain/Theme';
import { SoundId, Sounds } from '@/ui/Sounds';
import { useSoundPlayer } from '@/ui/useSoundPlayer';

/** Goes back one step, or does what it is told instead. */
export function HeaderBackButton({ onBack }: { onBack?: () => void }) {
  const navigation = useNavigation();
  const { playSound } = useSoundPlayer();
  // A passed `onBack` replaces this whole, so it gets neither the click nor the step back from
  // here.
  const goBack = () => {
    // Not awaited: the step back does not wait for the sound.
    void playSound(Sounds[SoundId.TabClick]);
    navigation.goBack();
  };
  // The area for touches reaches 90 to the left but not at all to the right.
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel="Back"
      hitSlop={{ top: 20, bottom: 30, left: 90 }}
      style={styles.button}
      onPress={onBack ?? goBack}
    >
      <FontAwesome name="chevron-left" size={25} color={MyColors.white} />
    </Pressable>
  );
}

const styles = StyleSheet.create({ button: { height: 28, marginRight: 10, justifyContent: 'center' } });
