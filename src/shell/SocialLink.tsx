/*
 * Makes a round button from each entry of the channel table, with the entry's own icon and colour.
 */
import { useAtomValue } from 'jotai';
import { Pressable, StyleSheet } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { MyColors } from '@/domain/Theme';
import { openLink } from '@/domain/utils/links';
import { socialChannels } from './socialChannels';

/** The game's channels, one button each; the caller lays them out. */
export function SocialLink() {
  const texts = useAtomValue(serverTextDictAtom);
  // Returns a bare array without a wrapping view, so the buttons become direct children of the
  // caller's layout. An entry's link is a key into the server texts, not an address; the address
  // is looked up on the press.
  return socialChannels.map(({ name, Icon, color, link }) => (
    <Pressable
      key={name}
      accessibilityRole="button"
      accessibilityLabel={name}
      style={[styles.button, { backgroundColor: color }]}
      onPress={() => openLink(texts[link])}
    >
      <Icon width={18} height={18} style={styles.icon} />
    </Pressable>
  ));
}

const styles = StyleSheet.create({
  button: {
    width: 40,
    height: 40,
    borderRadius: 20,
    borderWidth: 2,
    borderColor: MyColors.white,
    alignItems: 'center',
    justifyContent: 'center',
  },
  icon: { color: MyColors.white },
});
