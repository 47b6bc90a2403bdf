/*
 * Shows the pieces of the matchmaking screen one by one, without a match being sought. Most are
 * still samples with fixed props, covering known, unknown, winning and resigned players and
 * courses with or without their own colours. The background is the exception: it is driven by
 * shared values, which an effect here animates in an endless loop.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSharedValue, withDelay, withRepeat, withTiming } from 'react-native-reanimated';
import { MyColors } from '@/domain/Theme';
import { CoursesDisplay } from '@/multiplayer/matchmaking/parts/CoursesDisplay';
import { MatchmakingBackground } from '@/multiplayer/matchmaking/parts/MatchmakingBackground';
import { MatchUpStatsBar } from '@/multiplayer/matchmaking/parts/MatchUpStatsBar';
import { WaveTextAnimation } from '@/multiplayer/matchmaking/parts/WaveTextAnimation';
import PlayersIcon from '@/ui/PlayersIcon';

const rays = require('../../../src/assets/lightrays-fade.png');
const trophy = '/pictures/prize/trophy.png';
/**
 * The bottom colour depends on the top one: with no top colour both stay undefined, so a course
 * has either a pair of gradient colours or none. For example, course(2) yields no colours, while
 * course(1, '#48B0DD') gets '#224E67' as its lower one.
 */
const course = (number: number, topGradientValue?: string) => ({
  id: `${number}`,
  displayName: `Course ${number}`,
  profileImageUrl: `/pictures/course/course-${number}.png`,
  topGradientValue,
  bottomGradientValue: topGradientValue && '#224E67',
});

/**
 * Both directions appear, and the two resigned players face opposite ways with a one-digit and a
 * three-digit level. The unknown opponent is given no name or level at all.
 */
export function Players() {
  const size = { width: 170, height: 170 };
  return (
    <View style={styles.players}>
      <PlayersIcon {...size} direction="left" username="BirdieBea" userLevel={12} glow raysImage={rays} />
      <PlayersIcon {...size} direction="right" username="FairwayFinn" userLevel={3} />
      <PlayersIcon {...size} direction="right" unknownOpponent />
      <PlayersIcon {...size} direction="left" username="Winner" trophyCount={30} trophyImage={trophy} />
      <PlayersIcon {...size} direction="left" username="Gone" userLevel={7} userResigned />
      <PlayersIcon {...size} direction="right" username="GoneToo" userLevel={128} userResigned />
    </View>
  );
}

export function Sides() {
  // Starts 300 above its resting place, the full height of the window below. That window clips its
  // overflow, so what lies outside the square stays hidden.
  const backgroundY = useSharedValue(-300);
  const backgroundOpacity = useSharedValue(1);
  const initPosition = useSharedValue(true);
  useEffect(() => {
    // The delay sits inside the repeat, so each round waits 1000 ms and then moves for 900 ms, 1.9
    // seconds in all. A count of -1 repeats without end, and as reversing is not asked for, each
    // round starts again from -300.
    backgroundY.value = withRepeat(withDelay(1000, withTiming(0, { duration: 900 })), -1);
  }, [backgroundY]);
  // The shared values are passed as objects rather than read here, so the animation can advance
  // without this component rendering again.
  return (
    <View style={styles.window}>
      <MatchmakingBackground {...{ width: 300, height: 300, backgroundY, backgroundOpacity, initPosition }} />
    </View>
  );
}

/**
 * Two banners of the same size, one with two courses and one with three, each mixing courses with
 * and without a gradient.
 */
export function Courses() {
  const banner = { width: 360, height: 640, courseTitle: 'COURSES', notch: false };
  return (
    <View style={styles.banners}>
      <CoursesDisplay {...banner} courses={[course(1, '#48B0DD'), course(2)]} />
      <CoursesDisplay {...banner} courses={[course(1), course(2, '#900AC8'), course(3, '#0D8700')]} />
    </View>
  );
}

/**
 * One side has 0 wins and the other 12, the case in which one player's share of the total is
 * nothing.
 */
export function HeadToHead() {
  return (
    <MatchUpStatsBar width={270} height={25} userStats={0} opponentStats={12} statsName="Match-Up Wins" />
  );
}

export function StatusLine() {
  return (
    <View style={styles.line}>
      <WaveTextAnimation width={340} text="Finding Opponent..." />
    </View>
  );
}

const styles = StyleSheet.create({
  players: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    gap: 12,
    padding: 12,
    backgroundColor: MyColors.darkBlue,
  },
  window: { width: 300, height: 300, overflow: 'hidden', backgroundColor: MyColors.black },
  banners: { gap: 12, marginHorizontal: -16, backgroundColor: MyColors.darkBlue },
  line: { paddingVertical: 20, backgroundColor: MyColors.darkBlue },
});
