import Ionicons from '@expo/vector-icons/Ionicons';
import { LinearGradient } from 'expo-linear-gradient';
import { StatusBar } from 'expo-status-bar';
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { Pressable, StyleSheet, useWindowDimensions, View } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { userDataStateAtom, userHasSelectedUsernameAtom, usernameAtom } from '@/domain/atoms/user';
import { MultiplayerTypeLocal } from '@/domain/LocalEnums';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { LuckiestGuy, MyColors } from '@/domain/Theme';
import { capitalizeEachWord, upperCase } from '@/domain/utils/text';
import { MatchmakingLeaveModal } from '@/game/MatchmakingLeaveModal';
import type { ScreenProps } from '@/shell/screens';
import { looksOf } from '@/ui/looksOf';
import { MyText } from '@/ui/MyText';
import PlayersIcon from '@/ui/PlayersIcon';
import { isUnderWay } from './matchmaking/knownMatch';
import { CoursesDisplay } from './matchmaking/parts/CoursesDisplay';
import { MatchmakingBackground } from './matchmaking/parts/MatchmakingBackground';
import { MatchRequestCancelledModal } from './matchmaking/parts/MatchRequestCancelledModal';
import { MatchUpStatsBar } from './matchmaking/parts/MatchUpStatsBar';
import { QueuePanel } from './matchmaking/parts/QueuePanel';
import { WaveTextAnimation } from './matchmaking/parts/WaveTextAnimation';
import { useMatchmaking } from './matchmaking/useMatchmaking';

const rays = require('../assets/lightrays-fade.png');
const NOTCH_FROM = 24;

/** The search for an opponent, staged: who it is, where they play, and who begins. */
export function MatchmakingScreen({ route }: ScreenProps<'MatchmakingScreen'>) {
  const { choreography, matchmaking, state, stage, queueWait } = useMatchmaking(
    route.params?.activeMultiplayerMatch,
  );
  const texts = useAtomValue(serverTextDictAtom);
  const user = useAtomValue(userDataStateAtom);
  const hasName = useAtomValue(userHasSelectedUsernameAtom);
  const username = useAtomValue(usernameAtom);
  const { width: w, height: h } = useWindowDimensions();
  const { top, bottom } = useSafeAreaInsets();

  const { values: v, initPosition } = choreography;
  const playerMoves = useAnimatedStyle(() => ({
    transform: [
      { translateX: v.userProfileX.value },
      { translateY: v.userProfileY.value },
      { scale: v.playerIconScale.value },
    ],
  }));
  const opponentMoves = useAnimatedStyle(() => ({
    transform: [
      { translateX: v.opponentProfileX.value },
      { translateY: v.opponentProfileY.value },
      { scale: v.playerIconScale.value },
    ],
  }));
  const unknownMoves = useAnimatedStyle(() => ({ transform: [{ scale: v.unknownOpponentScale.value }] }));
  const middleMoves = useAnimatedStyle(() => ({ transform: [{ translateY: v.versusY.value }] }));
  const versusMoves = useAnimatedStyle(() => ({
    opacity: v.versusOpacity.value,
    transform: [{ scale: v.versusScale.value }],
  }));
  const statsMoves = useAnimatedStyle(() => ({
    opacity: v.statsBarOpacity.value,
    transform: [{ scale: v.statsBarScale.value }],
  }));
  const goFirstMoves = useAnimatedStyle(() => ({ transform: [{ scale: v.goFirstTextScale.value }] }));
  const coursesMove = useAnimatedStyle(() => ({ transform: [{ translateY: v.coursesY.value }] }));
  const tabMoves = useAnimatedStyle(() => ({ transform: [{ translateY: v.bottomTabY.value }] }));

  const { opponents, courses, headToHead, opponentGoesFirst, exit, dialog } = state;
  const [opponent] = opponents;
  // When the search begins again, they are still there to slide away.
  const [shownCourses, setShownCourses] = useState(courses);
  if (courses.length > 0 && courses !== shownCourses) setShownCourses(courses);
  const icon = { width: 0.55 * w, height: 0.25 * h };
  const { multiplayerType } = matchmaking;
  const waitingFor =
    multiplayerType === MultiplayerTypeLocal.Friend || multiplayerType === MultiplayerTypeLocal.Special
      ? ServerTextKey.MATCHMAKING_WAITING_FOR_OPPONENT
      : ServerTextKey.MATCHMAKING_FINDING_OPPONENT;
  const status = texts[stage.status ?? waitingFor];
  return (
    <View style={styles.screen}>
      <StatusBar style="light" />
      <MatchmakingBackground
        width={w}
        height={h}
        backgroundY={v.backgroundY}
        backgroundOpacity={v.backgroundOpacity}
        initPosition={initPosition}
      />
      <Animated.View style={[styles.courses, coursesMove]}>
        {shownCourses.length > 0 && (
          <CoursesDisplay
            width={w}
            height={h}
            courseTitle={upperCase(texts[ServerTextKey.COURSES])}
            courses={shownCourses}
            notch={top > NOTCH_FROM}
          />
        )}
      </Animated.View>

      <Animated.View style={[styles.middle, { top: h / 2 - h / 16 }, middleMoves]}>
        <Animated.View style={[styles.versus, { width: w / 3, height: h / 8 }, versusMoves]}>
          <MyText maxScale={1} style={[styles.versusText, { fontSize: h / 11, lineHeight: h / 9 }]}>
            VS
          </MyText>
        </Animated.View>
        {headToHead && (
          <Animated.View style={statsMoves}>
            <MatchUpStatsBar
              width={0.7 * w}
              height={0.03 * h}
              userStats={headToHead.player}
              opponentStats={headToHead.opponent}
              statsName={texts[ServerTextKey.MATCHUP_WINS]}
            />
          </Animated.View>
        )}
      </Animated.View>

      <Animated.View style={[styles.icon, { left: 5, top: 0.08 * h }, playerMoves]}>
        <PlayersIcon
          {...icon}
          direction="left"
          username={hasName ? username : texts[ServerTextKey.GUEST]}
          userLevel={user?.userLevel ?? undefined}
          glow={stage.isGlowing && !opponentGoesFirst}
          raysImage={rays}
          {...looksOf(user?.user?.userDisplay)}
        />
      </Animated.View>
      <Animated.View style={[styles.icon, { right: 15, bottom: 0.15 * h }, unknownMoves]}>
        <PlayersIcon {...icon} direction="right" unknownOpponent />
      </Animated.View>
      <Animated.View style={[styles.icon, { right: 5, bottom: 0.15 * h }, opponentMoves]}>
        {opponent && (
          <PlayersIcon
            {...icon}
            direction="right"
            username={opponent.userDisplay.username || '???'}
            userLevel={opponent.level}
            glow={stage.isGlowing && opponentGoesFirst}
            raysImage={rays}
            {...looksOf(opponent.userDisplay)}
          />
        )}
      </Animated.View>
      <Animated.View style={[styles.goesFirst, { top: h / 1.65, left: w / 4, width: w / 2 }, goFirstMoves]}>
        <MyText
          numberOfLines={1}
          adjustsFontSizeToFit
          maxScale={1}
          style={[styles.goesFirstText, { fontSize: Math.min(40, h / 20), lineHeight: Math.min(48, h / 17) }]}
        >
          {capitalizeEachWord(texts[ServerTextKey.GOES_FIRST])}
        </MyText>
      </Animated.View>

      {queueWait && !exit && (
        <View style={[styles.queue, { top: h / 1.5, left: 0.15 * w, width: 0.7 * w }]}>
          {queueWait.seconds >= 1 && <QueuePanel key={queueWait.estimate} seconds={queueWait.seconds} />}
        </View>
      )}

      <Animated.View style={[styles.status, { height: 0.17 * h, paddingBottom: bottom }, tabMoves]}>
        <LinearGradient colors={['transparent', MyColors.black]} style={styles.shade} />
        <WaveTextAnimation width={0.9 * w} text={capitalizeEachWord(status)} />
      </Animated.View>

      {exit !== 'playing' && (
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={texts[ServerTextKey.CLOSE]}
          hitSlop={10}
          style={({ pressed }) => [styles.close, { top: Math.max(top, 10) }, pressed && styles.pressed]}
          onPress={() => matchmaking.askToLeave(true)}
        >
          <Ionicons name="close" size={30} color={MyColors.white} />
        </Pressable>
      )}
      <MatchmakingLeaveModal
        type={isUnderWay(state.roundAggregate) ? 'non-refundable' : 'refundable'}
        isVisible={dialog !== undefined && dialog !== 'declined'}
        cancelledMatch={dialog === 'lost'}
        isCancelling={exit === 'leaving'}
        error={dialog === 'leaveFailed' ? `${texts[ServerTextKey.ERROR_OCCURRED_TXT]}\n${status}` : undefined}
        onClose={() => matchmaking.askToLeave(false)}
        onCancelMatchmaking={matchmaking.leave}
      />
      {dialog === 'declined' && <MatchRequestCancelledModal onClose={matchmaking.leaveDeclined} />}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, overflow: 'hidden', backgroundColor: MyColors.black },
  courses: { position: 'absolute', top: -10, left: 0 },
  middle: { position: 'absolute', right: 0, left: 0, alignItems: 'center', pointerEvents: 'none' },
  versus: { alignItems: 'center', justifyContent: 'center' },
  versusText: {
    color: MyColors.white,
    fontFamily: LuckiestGuy,
    textShadowColor: MyColors.black,
    textShadowOffset: { width: 0, height: 4 },
    textShadowRadius: 3,
  },
  icon: { position: 'absolute' },
  goesFirst: { position: 'absolute', pointerEvents: 'none' },
  goesFirstText: {
    color: MyColors.white,
    fontFamily: LuckiestGuy,
    textAlign: 'center',
    textShadowColor: MyColors.black,
    textShadowOffset: { width: 0, height: 3 },
    textShadowRadius: 2,
  },
  queue: { position: 'absolute' },
  status: {
    position: 'absolute',
    right: 0,
    bottom: 0,
    left: 0,
    alignItems: 'center',
    justifyContent: 'center',
    pointerEvents: 'none',
  },
  shade: { ...StyleSheet.absoluteFill, opacity: 0.8 },
  close: {
    position: 'absolute',
    right: 10,
    alignItems: 'center',
    justifyContent: 'center',
    width: 44,
    height: 44,
    borderRadius: 22,
    backgroundColor: 'rgba(0, 0, 0, 0.35)',
  },
  pressed: { opacity: 0.6 },
});
