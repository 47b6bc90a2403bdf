import DiscordIcon from '@/artwork/DiscordIcon';
import InstagramIcon from '@/artwork/InstagramIcon';
import TikTokIcon from '@/artwork/TikTokIcon';
import TwitchIcon from '@/artwork/TwitchIcon';
import YouTubeIcon from '@/artwork/YouTubeIcon';
import { ServerTextKey } from '@/domain/ServerTextKey';

/** Where the game can be followed, in the order of its buttons. */
export const socialChannels = [
  { name: 'Discord', Icon: DiscordIcon, color: '#7289DA', link: ServerTextKey.DISCORD_LINK },
  { name: 'Instagram', Icon: InstagramIcon, color: '#e1306c', link: ServerTextKey.INSTAGRAM_LINK },
  { name: 'TikTok', Icon: TikTokIcon, color: '#000000', link: ServerTextKey.TIKTOK_LINK },
  { name: 'YouTube', Icon: YouTubeIcon, color: '#FF0000', link: ServerTextKey.YOUTUBE_LINK },
  { name: 'Twitch', Icon: TwitchIcon, color: '#A970FF', link: ServerTextKey.TWITCH_LINK },
] as const;
