import FontAwesome from '@expo/vector-icons/FontAwesome';
import { useAtomValue } from 'jotai';
import { Pressable, StyleSheet } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyColors } from '@/domain/Theme';

/** The circled cross in a card's corner. */
export function CloseIcon({ onPress }: { onPress: () => void }) {
  const texts = useAtomValue(serverTextDictAtom);
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={texts[ServerTextKey.CLOSE]}
      hitSlop={10}
      onPress={onPress}
      style={styles.corner}
    >
      <FontAwesome name="times-circle-o" size={32} color={MyColors.white} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  corner: { position: 'absolute', top: 10, right: 12 },
});
