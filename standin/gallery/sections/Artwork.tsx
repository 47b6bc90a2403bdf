/*
 * Lays out the imported artwork at set sizes and on set backgrounds, so that it can be judged by
 * eye. Lookup tables hold the pictures and the exported components loop over them, so a new table
 * entry shows up without touching the markup. The property names in the tables double as React
 * keys. Gallery renders each exported component under its export name, while the tables stay
 * private to the module.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import BronzeTrophyIcon from '@/artwork/BronzeTrophyIcon';
import CloudsBannerArt from '@/artwork/CloudsBannerArt';
import CrownIcon from '@/artwork/CrownIcon';
import DiscordIcon from '@/artwork/DiscordIcon';
import FlexingMascotArt from '@/artwork/FlexingMascotArt';
import GiftMascotArt from '@/artwork/GiftMascotArt';
import GoldTrophyIcon from '@/artwork/GoldTrophyIcon';
import InstagramIcon from '@/artwork/InstagramIcon';
import OkayMascotArt from '@/artwork/OkayMascotArt';
import PhoneMascotArt from '@/artwork/PhoneMascotArt';
import PlainTrophyMascotArt from '@/artwork/PlainTrophyMascotArt';
import PlayTabIcon from '@/artwork/PlayTabIcon';
import PointsIcon from '@/artwork/PointsIcon';
import PrizesTabAlertIcon from '@/artwork/PrizesTabAlertIcon';
import PrizesTabIcon from '@/artwork/PrizesTabIcon';
import ProfileTabAlertIcon from '@/artwork/ProfileTabAlertIcon';
import ProfileTabIcon from '@/artwork/ProfileTabIcon';
import PumpedMascotArt from '@/artwork/PumpedMascotArt';
import PuzzledMascotArt from '@/artwork/PuzzledMascotArt';
import RobotMascotArt from '@/artwork/RobotMascotArt';
import SadMascotArt from '@/artwork/SadMascotArt';
import SilverTrophyIcon from '@/artwork/SilverTrophyIcon';
import ThumbsUpMascotArt from '@/artwork/ThumbsUpMascotArt';
import TikTokIcon from '@/artwork/TikTokIcon';
import TokensIcon from '@/artwork/TokensIcon';
import TrophyMascotArt from '@/artwork/TrophyMascotArt';
import TwitchIcon from '@/artwork/TwitchIcon';
import WavingMascotArt from '@/artwork/WavingMascotArt';
import YouTubeIcon from '@/artwork/YouTubeIcon';
import { MyColors } from '@/domain/Theme';

/**
 * These are drawn without a width or height, so each one shows at its own default size or whatever
 * the surrounding circle allows.
 */
const TAB_ICONS = {
  PlayTabIcon,
  CrownIcon,
  PrizesTabIcon,
  PrizesTabAlertIcon,
  ProfileTabIcon,
  ProfileTabAlertIcon,
};
/**
 * Unlike the tab icons, these get an explicit 17 by 17 and a white colour through their style,
 * inside the same green circle.
 */
const SOCIAL_ICONS = { DiscordIcon, InstagramIcon, TikTokIcon, YouTubeIcon, TwitchIcon };
/**
 * Drawn at 35 by 28 with preserveAspectRatio "none", which stretches a picture to fill that box
 * instead of fitting it inside with its proportions kept.
 */
const TROPHIES = { GoldTrophyIcon, SilverTrophyIcon, BronzeTrophyIcon };
/** With the width and height at which screens show them. */
const MASCOTS = {
  waving: [WavingMascotArt, 125, 125],
  okay: [OkayMascotArt, 100, 120],
  thumbsUp: [ThumbsUpMascotArt, 130, 130],
  puzzled: [PuzzledMascotArt, 140, 200],
  flexing: [FlexingMascotArt, 228, 200],
  phone: [PhoneMascotArt, 133, 160],
  pumped: [PumpedMascotArt, 165, 165],
  trophy: [TrophyMascotArt, 200, 200],
  plainTrophy: [PlainTrophyMascotArt, 180, 180],
  sad: [SadMascotArt, 100, 100],
  gift: [GiftMascotArt, 66, 120],
  robot: [RobotMascotArt, 300, 214],
} as const;
/**
 * Each colour is also the React key of its row in Mascots, so the entries have to differ from one
 * another.
 */
const GROUNDS = [MyColors.skyBlue, MyColors.orange, MyColors.black];

/**
 * The points and tokens icons are stacked in pairs at four sizes, from 14 to 70, to show how their
 * detail holds up when small. Trophies, tab icons and social icons follow in the same wrapping
 * row.
 */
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

/**
 * Repeats the twelve mascots on each of the three grounds, 36 drawings in all, so an edge that
 * vanishes on one colour shows on another. The "as const" on the table keeps each entry a tuple;
 * without it, Mascot, width and height would all have the type of a component or a number, and
 * this destructuring would not compile.
 */
export function Mascots() {
  return (
    <>
      {GROUNDS.map((backgroundColor) => (
        <View key={backgroundColor} style={[styles.row, { backgroundColor }]}>
          {Object.entries(MASCOTS).map(([name, [Mascot, width, height]]) => (
            <Mascot key={name} width={width} height={height} />
          ))}
        </View>
      ))}
    </>
  );
}

/** Four times as large, where a wrong line shows. */
export function LargeMascots() {
  // The robot grows from 300 by 214 to 1200 by 856, wider than a phone, hence the sideways
  // scrolling.
  return (
    <ScrollView horizontal>
      {Object.entries(MASCOTS).map(([name, [Mascot, width, height]]) => (
        <Mascot key={name} width={4 * width} height={4 * height} />
      ))}
    </ScrollView>
  );
}

/**
 * The picture takes its size entirely from the parent, so the parent must have a height of its
 * own. The aspect ratio supplies it: a sky 375 wide becomes 200 high.
 */
export function Clouds() {
  return (
    <View style={styles.sky}>
      <CloudsBannerArt width="100%" height="100%" />
    </View>
  );
}

/**
 * The tab's radius is half its side, which makes it a circle. Border and padding take 5 from each
 * side of the 50, leaving 40 by 40 for the icon.
 */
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
