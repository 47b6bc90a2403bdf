import { useAtomValue } from 'jotai';
import { Pressable, StyleSheet, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { MyColors } from '@/domain/Theme';
import { openLink } from '@/domain/utils/links';
import { buildSettings } from '@/platform/buildSettings';
import { device } from '@/platform/device';
import { socialChannels } from '@/shell/socialChannels';

/** One round button for each of the game's channels. */
export function SocialRow() {
  const texts = useAtomValue(serverTextDictAtom);
  return (
    <View style={styles.row}>
      {socialChannels.map(({ name, Icon, color, link }) => {
        const opensApp = name === 'Instagram' && device.os === 'ios';
        const address = opensApp
          ? `instagram://user?username=${buildSettings.instagramAccount}`
          : texts[link];
        return (
          <Pressable
            key={name}
            accessibilityRole="button"
            accessibilityLabel={name}
            onPress={() => void openLink(address)}
            style={({ pressed }) => [styles.button, { backgroundColor: color }, pressed && styles.pressed]}
          >
            <Icon width={17} height={17} style={styles.icon} />
          </Pressable>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    width: '100%',
    marginTop: 25,
    marginBottom: 10,
  },
  button: { width: 45, height: 45, borderRadius: 22.5, alignItems: 'center', justifyContent: 'center' },
  pressed: { opacity: 0.7 },
  icon: { color: MyColors.white },
});
