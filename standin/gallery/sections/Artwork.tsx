import { StyleSheet, View } from 'react-native';
import BronzeTrophyIcon from '@/artwork/BronzeTrophyIcon';
import CloudsBannerArt from '@/artwork/CloudsBannerArt';
import CrownIcon from '@/artwork/CrownIcon';
import DiscordIcon from '@/artwork/DiscordIcon';
import FlexingMascotArt from '@/artwork/FlexingMascotArt';
import GoldTrophyIcon from '@/artwork/GoldTrophyIcon';
import InstagramIcon from '@/artwork/InstagramIcon';
import OkayMascotArt from '@/artwork/OkayMascotArt';
import PlayTabIcon from '@/artwork/PlayTabIcon';
import PointsIcon from '@/artwork/PointsIcon';
import PrizesTabAlertIcon from '@/artwork/PrizesTabAlertIcon';
import PrizesTabIcon from '@/artwork/PrizesTabIcon';
import ProfileTabAlertIcon from '@/artwork/ProfileTabAlertIcon';
import ProfileTabIcon from '@/artwork/ProfileTabIcon';
import PuzzledMascotArt from '@/artwork/PuzzledMascotArt';
import RobotMascotArt from '@/artwork/RobotMascotArt';
import SilverTrophyIcon from '@/artwork/SilverTrophyIcon';
import ThumbsUpMascotArt from '@/artwork/ThumbsUpMascotArt';
import TikTokIcon from '@/artwork/TikTokIcon';
import TokensIcon from '@/artwork/TokensIcon';
import TwitchIcon from '@/artwork/TwitchIcon';
import WavingMascotArt from '@/artwork/WavingMascotArt';
import YouTubeIcon from '@/artwork/YouTubeIcon';
import { MyColors } from '@/domain/Theme';

const TAB_ICONS = {
  PlayTabIcon,
  CrownIcon,
  PrizesTabIcon,
  PrizesTabAlertIcon,
  ProfileTabIcon,
  ProfileTabAlertIcon,
};
const SOCIAL_ICONS = { DiscordIcon, InstagramIcon, TikTokIcon, YouTubeIcon, TwitchIcon };
const TROPHIES = { GoldTrophyIcon, SilverTrophyIcon, BronzeTrophyIcon };
const MASCOTS = { WavingMascotArt, OkayMascotArt, ThumbsUpMascotArt, PuzzledMascotArt, FlexingMascotArt };

export function Icons() {
  return (
    <View style={styles.row}>
      {[14, 25, 38, 70].map((size) => (
        <View key={size}>
          <PointsIcon width={size} height={size} />
          <TokensIcon width={size} height={size} />
        </View>
      ))}
      {Object.entries(TROPHIES).map(([name, Trophy]) => (
        <Trophy key={name} width={35} height={28} preserveAspectRatio="none" />
      ))}
      {Object.entries(TAB_ICONS).map(([name, Icon]) => (
        <View key={name} style={styles.tab}>
          <Icon />
        </View>
      ))}
      {Object.entries(SOCIAL_ICONS).map(([name, Icon]) => (
        <View key={name} style={styles.tab}>
          <Icon width={17} height={17} style={styles.white} />
        </View>
      ))}
    </View>
  );
}

export function Mascots() {
  return (
    <View style={styles.row}>
      {Object.entries(MASCOTS).map(([name, Mascot]) => (
        <Mascot key={name} width={160} height={180} />
      ))}
      <RobotMascotArt width={300} height={214} />
    </View>
  );
}

export function Clouds() {
  return (
    <View style={styles.sky}>
      <CloudsBannerArt width="100%" height="100%" />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', justifyContent: 'center', gap: 10 },
  tab: {
    width: 50,
    height: 50,
    padding: 3,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderRadius: 25,
    borderColor: MyColors.white,
    backgroundColor: MyColors.green,
  },
  white: { color: MyColors.white },
  sky: { aspectRatio: 1.875, backgroundColor: MyColors.skyBlue },
});
