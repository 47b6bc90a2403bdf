import MaterialCommunityIcons from '@expo/vector-icons/MaterialCommunityIcons';
import { LinearGradient } from 'expo-linear-gradient';
import { useAtomValue } from 'jotai';
import { memo, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle, withSequence, withSpring } from 'react-native-reanimated';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { LuckiestGuy, MY_FONT_FAMILY_EXTRA_BOLD, MyColors } from '@/domain/Theme';
import { capitalizeEachWord, upperCase } from '@/domain/utils/text';
import { MyText } from '@/ui/MyText';
import { useCycle } from '@/ui/useCycle';
import { leagueRow } from './leagueRow';
import { ZoneType } from './standings';

const HOP_PX = 5;
const spring = { mass: 1, damping: 5, stiffness: 200, energyThreshold: 1e-4 };
const diagonal = { start: { x: 0, y: 0 }, end: { x: 1, y: 1 } };

const LOOKS = {
  Promotion: {
    text: ServerTextKey.PROMOTION_ZONE,
    icon: 'chevron-double-up',
    color: '#0DFF00',
    gradient: ['#048200', '#0DcF00', '#0DcF00', '#048200'],
    direction: -1,
  },
  Demotion: {
    text: ServerTextKey.DEMOTION_ZONE,
    icon: 'chevron-double-down',
    color: '#FF6347',
    gradient: ['#9B0F0D', '#FF0000', '#ff0000', '#ff0000', '#9B0F0D'],
    direction: 1,
  },
} as const;

type Props = {
  zoneType: ZoneType;
  /** Somebody is in the demotion zone, so that its arrows move. */
  showDemotionZone: boolean;
};

/** A bar across a league's list. */
export const LeagueZone = memo(function LeagueZone({ zoneType, showDemotionZone }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  if (zoneType === ZoneType.Footer) return <View style={leagueRow} />;
  if (zoneType === ZoneType.Header) {
    return (
      <View style={styles.header}>
        <MyText accessibilityRole="header" numberOfLines={1} style={styles.headerText}>
          {capitalizeEachWord(texts[ServerTextKey.LEAGUE_LEADERS])}
        </MyText>
      </View>
    );
  }
  const { text, icon, color, gradient, direction } = LOOKS[zoneType];
  const arrow = <MaterialCommunityIcons name={icon} size={22} color={color} aria-hidden />;
  const isMoving = zoneType === ZoneType.Promotion || showDemotionZone;
  const arrows = isMoving ? <Hopping direction={direction}>{arrow}</Hopping> : arrow;
  return (
    <View style={leagueRow}>
      <LinearGradient colors={gradient} {...diagonal} style={styles.bar} />
      <View style={styles.words}>
        {arrows}
        <MyText numberOfLines={1} adjustsFontSizeToFit maxScale={1} style={styles.text}>
          {upperCase(texts[text])}
        </MyText>
        {arrows}
      </View>
    </View>
  );
});

function Hopping({ direction, children }: { direction: number; children: ReactNode }) {
  const hop = useCycle(() => withSequence(withSpring(1, spring), withSpring(0, spring)));
  const hopping = useAnimatedStyle(() => ({
    transform: [{ translateY: direction * HOP_PX * hop.value }],
  }));
  return <Animated.View style={hopping}>{children}</Animated.View>;
}

const styles = StyleSheet.create({
  header: {
    ...leagueRow,
    justifyContent: 'center',
    borderTopLeftRadius: 15,
    borderTopRightRadius: 15,
    backgroundColor: MyColors.darkOrange,
  },
  headerText: {
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_EXTRA_BOLD,
    fontSize: 20,
    textAlign: 'center',
  },
  bar: { ...StyleSheet.absoluteFill, borderRadius: 10 },
  words: {
    flex: 1,
    paddingHorizontal: 12,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 10,
  },
  text: {
    flexShrink: 1,
    color: MyColors.white,
    fontFamily: LuckiestGuy,
    fontSize: 20,
    textShadowColor: MyColors.black,
    textShadowOffset: { width: 0, height: 1 },
    textShadowRadius: 2,
  },
});
