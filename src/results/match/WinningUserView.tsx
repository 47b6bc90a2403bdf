import { useAtomValue } from 'jotai';
import { useEffect } from 'react';
import { Pressable, StyleSheet, useWindowDimensions, View } from 'react-native';
import Animated, {
  cancelAnimation,
  useAnimatedStyle,
  useSharedValue,
  withSpring,
} from 'react-native-reanimated';
import { serverTextDictAtom } from '@/domain/atoms/app';
import type { ServerTextDict } from '@/domain/defaultServerText';
import type { PlayerIconInfo } from '@/domain/NavScreenKeys';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { fillText } from '@/domain/serverText';
import { LuckiestGuy, MY_FONT_FAMILY_EXTRA_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { upperCase } from '@/domain/utils/text';
import { ConfettiAnimationOverlay } from '@/ui/ConfettiAnimationOverlay';
import { looksOf } from '@/ui/looksOf';
import { MyText } from '@/ui/MyText';
import PlayersIcon from '@/ui/PlayersIcon';
import { MatchPrizes } from './MatchPrizes';
import { getTrophyPrizeById, type PrizeDict, prizesToList } from './summary';

const raysImage = require('../../assets/lightrays-fade.png');

type Props = {
  winningPlayerInfo?: PlayerIconInfo | null;
  currentPlayerInfo: PlayerIconInfo;
  opponentPlayerInfo?: PlayerIconInfo | null;
  winnerUserId?: string;
  prizeDict: PrizeDict;
  showPlayerModal: (userId: string | undefined) => void;
};

function lossText(texts: ServerTextDict, amount: number | null | undefined) {
  if (!amount || amount > -1) return undefined;
  const key =
    amount === -1
      ? ServerTextKey.NEGATIVE_TROPHY_RESULT_SINGULAR
      : ServerTextKey.NEGATIVE_TROPHY_RESULT_PLURAL;
  return fillText(texts[key], -amount);
}

/** Who won the match, or that nobody did, and what it was worth to the player. */
export function WinningUserView({
  winningPlayerInfo,
  currentPlayerInfo,
  opponentPlayerInfo,
  winnerUserId,
  prizeDict,
  showPlayerModal,
}: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const { height } = useWindowDimensions();
  const userId = currentPlayerInfo.userDisplay?.id;
  const hasWon = !!winnerUserId && winnerUserId === userId;
  const ownPrizes = prizeDict?.[userId ?? ''] ?? [];
  const ownTrophies = getTrophyPrizeById(prizeDict, userId);
  const listed = prizesToList(ownPrizes);
  const loss = hasWon ? undefined : lossText(texts, ownTrophies?.amount);

  const scale = useSharedValue(0);
  useEffect(() => {
    scale.value = withSpring(1, { mass: 1, damping: 20, stiffness: 100 });
    return () => cancelAnimation(scale);
  }, [scale]);
  const popUp = useAnimatedStyle(() => ({ transform: [{ scale: scale.value }] }));

  const size = 0.2 * height;
  const player = (
    info: PlayerIconInfo | null | undefined,
    side: Pick<
      React.ComponentProps<typeof PlayersIcon>,
      'direction' | 'trophyCount' | 'trophyImage' | 'glow'
    >,
  ) => (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={info?.userDisplay?.username || '???'}
      onPress={() => showPlayerModal(info?.userDisplay?.id ?? undefined)}
    >
      <PlayersIcon
        width={size}
        height={size}
        username={info?.userDisplay?.username || '???'}
        userLevel={info?.level}
        raysImage={raysImage}
        {...looksOf(info?.userDisplay)}
        {...side}
      />
    </Pressable>
  );
  const hasWinner = !!winningPlayerInfo || !!winnerUserId;
  return (
    <Animated.View accessibilityLiveRegion="polite" style={[styles.panel, popUp]}>
      {hasWon && <ConfettiAnimationOverlay selectedInTheHoleAnimationIndex={4} style={styles.party} />}
      <MyText accessibilityRole="header" numberOfLines={1} adjustsFontSizeToFit style={styles.title}>
        {upperCase(texts[hasWinner ? ServerTextKey.WINNER : ServerTextKey.DRAW])}
      </MyText>
      {hasWinner ? (
        player(winningPlayerInfo, {
          direction: hasWon ? 'left' : 'right',
          glow: true,
          trophyImage: getTrophyPrizeById(prizeDict, winnerUserId)?.imageUrl,
          // With other prizes beside them, the trophies are listed below.
          trophyCount: hasWon && ownPrizes.length === 1 ? ownTrophies?.amount : 0,
        })
      ) : (
        <View style={styles.draw}>
          {player(currentPlayerInfo, { direction: 'left', trophyImage: ownTrophies?.imageUrl })}
          {player(opponentPlayerInfo, { direction: 'right' })}
        </View>
      )}
      {listed.length > 0 && <MatchPrizes prizes={listed} />}
      {loss && (
        <MyText numberOfLines={2} adjustsFontSizeToFit style={styles.loss}>
          {loss}
        </MyText>
      )}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  panel: {
    alignItems: 'center',
    gap: 10,
    overflow: 'hidden',
    marginBottom: 5,
    marginHorizontal: 10,
    padding: 10,
    borderWidth: 1,
    borderColor: '#FFCC00',
    borderRadius: 10,
    backgroundColor: '#FFFFFF33',
  },
  party: {
    ...StyleSheet.absoluteFill,
    alignSelf: 'stretch',
    width: 'auto',
    height: 'auto',
    backgroundColor: 'transparent',
  },
  title: { color: MyColors.white, fontFamily: LuckiestGuy, fontSize: 30, textAlign: 'center' },
  draw: { flexDirection: 'row', justifyContent: 'center', gap: 10 },
  loss: {
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_EXTRA_BOLD,
    fontSize: ThemeFontSizes.Small,
    textAlign: 'center',
  },
});
