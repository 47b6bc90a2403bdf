import FontAwesome from '@expo/vector-icons/FontAwesome';
import { useNavigation } from '@react-navigation/native';
import { useAtomValue } from 'jotai';
import { Pressable, StyleSheet } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyColors } from '@/domain/Theme';
import { SoundId, Sounds } from '@/ui/Sounds';
import { useSoundPlayer } from '@/ui/useSoundPlayer';

// The next screen's header stands in the same place: the second tap of a double tap would press what is there.
const SETTLE_MS = 400;
let lastBackAt = -SETTLE_MS;
export const isHeaderSettling = () => performance.now() - lastBackAt < SETTLE_MS;

/** Goes back one step, or does what it is told instead. */
export function HeaderBackButton({ onBack }: { onBack?: () => void }) {
  const navigation = useNavigation();
  const texts = useAtomValue(serverTextDictAtom);
  const { playSound } = useSoundPlayer();
  const press = () => {
    if (isHeaderSettling()) return;
    lastBackAt = performance.now();
    if (onBack) onBack();
    else goBack();
  };
  const goBack = () => {
    void playSound(Sounds[SoundId.TabClick]);
    navigation.goBack();
  };
  return (
    <Pressable
      android_disableSound
      accessibilityRole="button"
      accessibilityLabel={texts[ServerTextKey.BACK]}
      hitSlop={{ top: 20, bottom: 30, left: 90 }}
      style={styles.button}
      onPress={press}
    >
      <FontAwesome name="chevron-left" size={25} color={MyColors.white} />
    </Pressable>
  );
}

const styles = StyleSheet.create({ button: { height: 28, marginRight: 10, justifyContent: 'center' } });
