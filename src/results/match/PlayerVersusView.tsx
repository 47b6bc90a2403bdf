import { useAtomValue } from 'jotai';
import { useEffect, useEffectEvent } from 'react';
import { Pressable, StyleSheet, useWindowDimensions, View } from 'react-native';
import Animated, {
  cancelAnimation,
  useAnimatedStyle,
  useSharedValue,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { serverTextDictAtom } from '@/domain/atoms/app';
import type { PlayerIconInfo } from '@/domain/NavScreenKeys';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { LuckiestGuy, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { looksOf } from '@/ui/looksOf';
import { MyText } from '@/ui/MyText';
import PlayersIcon from '@/ui/PlayersIcon';

const SLIDE_MS = 800;
/** Beyond this the figures would fill a tablet. */
const LARGEST_FIGURE = 180;

type Props = {
  currentPlayerInfo: PlayerIconInfo;
  opponentPlayerInfo?: PlayerIconInfo | null;
  userResignations: readonly string[];
  /** Asks for the rows up to this one. */
  changeIndex: (index: number) => void;
  showUserModal: (userId: string | undefined) => void;
};

/** The two players slide in, facing each other. */
export function PlayerVersusView({
  currentPlayerInfo,
  opponentPlayerInfo,
  userResignations,
  changeIndex,
  showUserModal,
}: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const { width } = useWindowDimensions();
  const { userDisplay: own } = currentPlayerInfo;
  const opponent = opponentPlayerInfo?.userDisplay;
  const hasResigned = !!opponent?.id && userResignations.includes(opponent.id);

  const away = useSharedValue(1);
  const arrive = useEffectEvent(() => {
    // The rows wait for the stamp on a player who resigned.
    if (!hasResigned) changeIndex(0);
  });
  useEffect(() => {
    const report = () => arrive();
    away.value = withTiming(0, { duration: SLIDE_MS }, (hasArrived) => {
      if (hasArrived) scheduleOnRN(report);
    });
    return () => cancelAnimation(away);
  }, [away]);
  const fromLeft = useAnimatedStyle(() => ({ transform: [{ translateX: -away.value * width }] }));
  const fromRight = useAnimatedStyle(() => ({ transform: [{ translateX: 2 * away.value * width }] }));

  const size = Math.min(0.38 * width, LARGEST_FIGURE);
  const figure = { width: size, height: size, glow: false };
  return (
    <View style={styles.strip}>
      <Animated.View style={fromLeft}>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={own?.username ?? undefined}
          onPress={() => showUserModal(own?.id ?? undefined)}
        >
          <PlayersIcon
            {...figure}
            direction="left"
            username={own?.username}
            userLevel={currentPlayerInfo.level}
            {...looksOf(own)}
          />
        </Pressable>
      </Animated.View>
      <MyText maxScale={1} style={styles.versus}>
        {texts[ServerTextKey.VS]}
      </MyText>
      <Animated.View style={fromRight}>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={opponent?.username || '???'}
          onPress={() => showUserModal(opponent?.id ?? undefined)}
        >
          <PlayersIcon
            {...figure}
            direction="right"
            username={opponent?.username || '???'}
            userLevel={opponentPlayerInfo?.level}
            userResigned={hasResigned}
            onResignationEnd={() => changeIndex(0)}
            {...looksOf(opponent)}
          />
        </Pressable>
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  strip: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'center',
    justifyContent: 'space-between',
    width: '90%',
    maxWidth: 600,
    minHeight: 150,
  },
  versus: { color: MyColors.white, fontFamily: LuckiestGuy, fontSize: ThemeFontSizes.ExtraLarge },
});
