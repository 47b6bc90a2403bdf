import FontAwesome from '@expo/vector-icons/FontAwesome';
import { useAtomValue } from 'jotai';
import { Pressable, StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyColors } from '@/domain/Theme';

/** Closes a whole screen, from its upper right corner. */
export function CloseCross({ onPress }: { onPress: () => void }) {
  const texts = useAtomValue(serverTextDictAtom);
  const { top } = useSafeAreaInsets();
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={texts[ServerTextKey.CLOSE]}
      hitSlop={8}
      style={[styles.cross, { top: top + 5 }]}
      onPress={onPress}
    >
      <FontAwesome name="times" size={40} color={MyColors.white} style={styles.icon} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  cross: { position: 'absolute', right: 12 },
  // What scrolls past below may be as white.
  icon: {
    textShadowColor: 'rgba(0, 0, 0, 0.7)',
    textShadowOffset: { width: 0, height: 1 },
    textShadowRadius: 4,
  },
});
