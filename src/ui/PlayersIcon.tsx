/*
 * Draws a player as a round avatar above a name plate, with rays, a trophy count, a level and a
 * resignation stamp where the props ask for them. One pair of colours is chosen first and then
 * shared by the avatar and the plate, so both show the same state. Avatar, rays, plate and level
 * grow with the height, while the trophy badge keeps fixed measures. The stamp runs its own
 * animation and reports through onResignationEnd once it has come down.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { useAtomValue } from 'jotai';
import { useEffect } from 'react';
import { Image, type ImageSourcePropType, StyleSheet, View } from 'react-native';
import Animated, {
  cancelAnimation,
  useAnimatedStyle,
  useSharedValue,
  withDelay,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { LuckiestGuy, MY_FONT_FAMILY_EXTRA_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { upperCase } from '@/domain/utils/text';
import { AvatarView } from './AvatarView';
import { DiagonalShake } from './DiagonalShake';
import { LevelView } from './LevelView';
import { MyText } from './MyText';
import { Spin } from './Spin';
import { UsernameDisplay } from './UsernameDisplay';

/**
 * The plate's gradient runs from fill at the top to shadow at the bottom; the avatar gets both.
 */
type Look = { fill: string; shadow: string };
/**
 * Besides avatar and plate, fill colours the level badge and the plate's border here, and shadow
 * the question mark.
 */
const UNKNOWN: Look = { fill: '#808080', shadow: '#696969' };
/**
 * Takes the place of blue or red, so a resigned player loses the colour of the side.
 */
const RESIGNED: Look = { fill: '#43464B', shadow: '#1F2022' };
const BLUE: Look = { fill: '#6495ed', shadow: '#0000ff' };
const RED: Look = { fill: '#ff143c', shadow: '#750000' };

type Props = {
  width: number;
  height: number;
  /** The side on which the player stands: the left one is blue, the right one red. */
  direction?: 'left' | 'right';
  /**
   * Without a name, or with an empty one, the plate is still drawn but stays blank.
   */
  username?: string | null;
  /**
   * Level 0 is shown too, because just undefined hides the badge.
   */
  userLevel?: number;
  /** The grey place of a player who isn't known yet. */
  unknownOpponent?: boolean;
  userResigned?: boolean;
  badgeImageUrl?: string | null;
  textEffectType?: string | null;
  avatarImage?: string | null;
  /** Turning rays of light behind the player. */
  glow?: boolean;
  /**
   * Needed together with glow: either one alone brings no rays.
   */
  raysImage?: ImageSourcePropType;
  /**
   * Null and 0 both hide the badge, picture included.
   */
  trophyCount?: number | null;
  /**
   * Without it the badge shows the count alone.
   */
  trophyImage?: string | null;
  /** The stamp of a player who resigned has landed. */
  onResignationEnd?: () => void;
};

/** One player of a match, on one of its two sides. */
export default function PlayersIcon({
  width,
  height,
  direction,
  username,
  userLevel,
  unknownOpponent = false,
  userResigned = false,
  badgeImageUrl,
  textEffectType,
  avatarImage,
  glow,
  raysImage,
  trophyCount,
  trophyImage,
  onResignationEnd,
}: Props) {
  // A missing direction counts as right here, for the colours as well as for the places of avatar
  // and badges.
  const isLeft = direction === 'left';
  // The order decides: a player who isn't known stays grey even if marked as resigned, and
  // resignation outranks the side.
  const look = unknownOpponent ? UNKNOWN : userResigned ? RESIGNED : isLeft ? BLUE : RED;
  // At height 100 the avatar is 70 across, and its lower part lies behind the plate, which covers
  // 70 to 90 from the top when the view is 100 high; a taller look needs both shares changed.
  const avatar = 0.7 * height;
  // At height 100 the rays are 140 wide and start at (70 - 140) / 2 = -35, which centres them
  // across the avatar; their top of about -33 does nearly the same vertically.
  const rays = 1.4 * height;
  // For a known player no colour is passed, which leaves the choice to LevelView.
  const levelColor = unknownOpponent ? UNKNOWN.fill : undefined;
  // Later siblings are painted over earlier ones, so rays come before the avatar and the stamp
  // comes last. The trophy count serves as key for both the shake and the stamp: a new count
  // mounts them afresh, which makes the stamp of a resigned player come down again.
  return (
    <View style={{ width, height }}>
      <View
        style={[styles.avatar, isLeft ? styles.atLeft : styles.atRight, { width: avatar, height: avatar }]}
      >
        {glow && raysImage && (
          <Spin
            delayDuration={0}
            spinDuration={15_000}
            style={[styles.rays, { width: rays, height: rays, top: -height / 3, left: (avatar - rays) / 2 }]}
          >
            <Image source={raysImage} resizeMode="contain" style={styles.whole} />
          </Spin>
        )}
        <AvatarView
          radius={avatar / 2}
          color={look.fill}
          shadow={look.shadow}
          greyedOut={unknownOpponent}
          avatarImage={avatarImage}
        />
        {unknownOpponent && (
          <MyText maxScale={1} style={[styles.question, { fontSize: height / 2, lineHeight: 0.6 * height }]}>
            ?
          </MyText>
        )}
        {!!trophyCount && (
          <DiagonalShake key={trophyCount} style={[styles.trophy, isLeft ? styles.right20 : styles.left20]}>
            {trophyImage && (
              <Image source={{ uri: trophyImage }} resizeMode="contain" style={styles.trophyPicture} />
            )}
            <View style={styles.count}>
              <MyText numberOfLines={1} maxScale={1} style={styles.countText}>
                {trophyCount}
              </MyText>
            </View>
          </DiagonalShake>
        )}
      </View>
      <LinearGradient
        colors={[look.fill, look.shadow]}
        style={[
          styles.plate,
          { height: 0.2 * height, borderColor: unknownOpponent ? look.fill : look.shadow },
        ]}
      >
        {!!username && (
          <UsernameDisplay
            username={username}
            badgeImageUrl={badgeImageUrl}
            textEffectType={textEffectType}
            fontSize={0.13 * height}
            fontFamily={MY_FONT_FAMILY_EXTRA_BOLD}
            height={0.15 * height}
            justifyContent="center"
          />
        )}
      </LinearGradient>
      {userLevel !== undefined && (
        <View
          style={[styles.level, isLeft ? styles.levelAtLeft : styles.levelAtRight, { top: 0.1 * height }]}
        >
          <LevelView
            width={height / 3.5}
            height={height / 4}
            borderWidth={5}
            levelValue={userLevel}
            topColor={levelColor}
            bottomColor={levelColor}
          />
        </View>
      )}
      {userResigned && (
        <ResignedStamp key={trophyCount} tilt={direction === 'right' ? -30 : 30} onEnd={onResignationEnd} />
      )}
    </View>
  );
}

/**
 * Mounting starts the show: the stamp stays invisible for a second, then fades in within half a
 * second while it shrinks from double to full size.
 */
function ResignedStamp({ tilt, onEnd }: { tilt: number; onEnd?: () => void }) {
  const texts = useAtomValue(serverTextDictAtom);
  // Progress of the landing from 0 to 1; opacity and scale both read it and so can't drift apart.
  const landed = useSharedValue(0);
  // biome-ignore lint/correctness/useExhaustiveDependencies: a stamp comes down once
  useEffect(() => {
    // The callback runs on the UI thread, so onEnd has to be scheduled back to the React Native
    // thread. A cancelled animation reports false, and onEnd is then left out. As the effect runs
    // on mount, it keeps the onEnd of the first render; a later one is not picked up.
    landed.value = withDelay(
      1000,
      withTiming(1, { duration: 500 }, (isLanded) => {
        if (isLanded && onEnd) scheduleOnRN(onEnd);
      }),
    );
    // A stamp that is removed early stops here and doesn't tell that it has landed.
    return () => cancelAnimation(landed);
  }, []);
  // Halfway, at 0.5, the stamp is half opaque and 1.5 times its size; at 1 it is fully opaque with
  // scale 1. The tilt stays constant.
  const zoom = useAnimatedStyle(() => ({
    opacity: landed.value,
    transform: [{ rotate: `${tilt}deg` }, { scale: 2 - landed.value }],
  }));
  return (
    <Animated.View style={[styles.stamp, zoom]}>
      <MyText numberOfLines={1} adjustsFontSizeToFit style={styles.stampText}>
        {upperCase(texts[ServerTextKey.RESIGNED])}
      </MyText>
    </Animated.View>
  );
}

/**
 * Trophy and count are round because each radius is half the height (22 of 44, 11 of 22); the
 * count has a minimum width instead of a fixed one, so longer numbers stretch it into a pill. The
 * trophy hangs 20 over the avatar's inner edge, and the level badges tilt in opposite directions
 * on the two sides.
 */
const styles = StyleSheet.create({
  avatar: { position: 'absolute', top: 0 },
  atLeft: { left: 10 },
  atRight: { right: 10 },
  rays: { position: 'absolute', opacity: 0.9, pointerEvents: 'none' },
  whole: { width: '100%', height: '100%' },
  question: {
    position: 'absolute',
    right: 0,
    bottom: 0,
    left: 0,
    color: UNKNOWN.shadow,
    fontFamily: MY_FONT_FAMILY_EXTRA_BOLD,
    textAlign: 'center',
  },
  trophy: {
    position: 'absolute',
    top: -10,
    alignItems: 'center',
    justifyContent: 'center',
    width: 44,
    height: 44,
    borderWidth: 3,
    borderColor: MyColors.yellow,
    borderRadius: 22,
    backgroundColor: '#FFEA00',
  },
  right20: { right: -20 },
  left20: { left: -20 },
  trophyPicture: { width: 30, height: 30 },
  count: {
    position: 'absolute',
    top: -10,
    right: -10,
    alignItems: 'center',
    justifyContent: 'center',
    minWidth: 22,
    height: 22,
    paddingHorizontal: 3,
    borderWidth: 2,
    borderColor: MyColors.yellow,
    borderRadius: 11,
    backgroundColor: MyColors.purple,
  },
  countText: { color: MyColors.white, fontFamily: LuckiestGuy, fontSize: ThemeFontSizes.Tiny },
  plate: {
    position: 'absolute',
    right: 0,
    bottom: 10,
    left: 0,
    justifyContent: 'center',
    paddingHorizontal: 10,
    borderWidth: 1,
    borderRadius: 25,
  },
  level: { position: 'absolute' },
  levelAtLeft: { left: 0, transform: [{ rotate: '-12deg' }] },
  levelAtRight: { right: 0, transform: [{ rotate: '12deg' }] },
  stamp: { position: 'absolute', top: 0, bottom: 0, left: 0, width: '100%', justifyContent: 'center' },
  stampText: {
    color: MyColors.red,
    fontFamily: LuckiestGuy,
    fontSize: ThemeFontSizes.ExtraLarge,
    textAlign: 'center',
    textShadowColor: MyColors.black,
    textShadowOffset: { width: 2, height: 2 },
    textShadowRadius: 0.1,
  },
});
