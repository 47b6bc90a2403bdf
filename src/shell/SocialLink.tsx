import { useAtomValue } from 'jotai';
import { Pressable, StyleSheet } from 'react-native';
import DiscordIcon from '@/artwork/DiscordIcon';
import InstagramIcon from '@/artwork/InstagramIcon';
import TikTokIcon from '@/artwork/TikTokIcon';
import TwitchIcon from '@/artwork/TwitchIcon';
import YouTubeIcon from '@/artwork/YouTubeIcon';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyColors } from '@/domain/Theme';
import { openLink } from '@/domain/utils/links';

const CHANNELS = [
  { name: 'Discord', Icon: DiscordIcon, color: '#7289DA', link: ServerTextKey.DISCORD_LINK },
  { name: 'Instagram', Icon: InstagramIcon, color: '#e1306c', link: ServerTextKey.INSTAGRAM_LINK },
  { name: 'TikTok', Icon: TikTokIcon, color: '#000000', link: ServerTextKey.TIKTOK_LINK },
  { name: 'YouTube', Icon: YouTubeIcon, color: '#FF0000', link: ServerTextKey.YOUTUBE_LINK },
  { name: 'Twitch', Icon: TwitchIcon, color: '#A970FF', link: ServerTextKey.TWITCH_LINK },
] as const;

/** The game's channels, one button each; the caller lays them out. */
export function SocialLink() {
  const texts = useAtomValue(serverTextDictAtom);
  return CHANNELS.map(({ name, Icon, color, link }) => (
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
