import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { RoundTypeLocal } from '@/domain/LocalEnums';
import { MY_FONT_FAMILY_BOLD, MY_FONT_FAMILY_EXTRA_BOLD, MyColors } from '@/domain/Theme';
import { MyText } from '@/ui/MyText';
import { GameScreenZIndexEnum } from '../round/gameState';
import type { ScoreTotal } from '../round/viewTypes';
import { HOLE_COUNTDOWN_HEIGHT, HOLE_COUNTDOWN_WIDTH } from './HoleCountDown';
import { IN_GAME_MENU_BOTTOM_HORIZONTAL_GAP } from './InGameButtonsView';
import { OPPONENT_RED, PLAYER_BLUE } from './scoreColors';

type Props = { scoreTotal: ScoreTotal; topGap: number; roundType?: RoundTypeLocal | null; title: string };

/** The running score, under the hole's timer. */
export const PlayingSideScoreCard = memo(function PlayingSideScoreCard({
  scoreTotal: { currentUserScore, opponentScore },
  topGap,
  roundType,
  title,
}: Props) {
  const top = topGap + HOLE_COUNTDOWN_HEIGHT + 5;
  if (roundType === RoundTypeLocal.Multiplayer)
    return (
      <View style={[styles.box, { top, height: HOLE_COUNTDOWN_HEIGHT }]}>
        <View style={[styles.half, styles.upper]}>
          <Total>{currentUserScore}</Total>
        </View>
        <View style={[styles.half, styles.lower]}>
          <Total>{opponentScore}</Total>
        </View>
      </View>
    );
  return (
    <View style={[styles.box, styles.single, { top }]}>
      <MyText numberOfLines={1} adjustsFontSizeToFit maxScale={1} style={styles.title}>
        {title}
      </MyText>
      <Total>{currentUserScore}</Total>
    </View>
  );
});

const Total = ({ children }: { children: number }) => (
  <MyText numberOfLines={1} adjustsFontSizeToFit maxScale={1} style={styles.total}>
    {children}
  </MyText>
);

const styles = StyleSheet.create({
  box: {
    position: 'absolute',
    left: IN_GAME_MENU_BOTTOM_HORIZONTAL_GAP,
    width: HOLE_COUNTDOWN_WIDTH,
    borderWidth: 3,
    borderRadius: 12,
    borderColor: MyColors.white,
    backgroundColor: 'rgba(0, 0, 0, 0.5)',
    zIndex: GameScreenZIndexEnum.ScoreCard,
    pointerEvents: 'none',
  },
  single: { height: HOLE_COUNTDOWN_HEIGHT / 1.3, paddingHorizontal: 4, justifyContent: 'center' },
  half: { flex: 1, justifyContent: 'center' },
  upper: { borderTopLeftRadius: 9, borderTopRightRadius: 9, backgroundColor: PLAYER_BLUE },
  lower: { borderBottomLeftRadius: 9, borderBottomRightRadius: 9, backgroundColor: OPPONENT_RED },
  title: {
    marginBottom: 2,
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_EXTRA_BOLD,
    fontSize: 15,
    textAlign: 'center',
  },
  total: {
    marginBottom: -8,
    paddingHorizontal: 3,
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_BOLD,
    fontSize: 40,
    textAlign: 'center',
  },
});
