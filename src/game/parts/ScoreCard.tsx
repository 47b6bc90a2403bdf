import { useAtomValue } from 'jotai';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import Animated, { FadeInDown, FadeOutUp } from 'react-native-reanimated';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { fillText } from '@/domain/serverText';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { emojiToCodePoint } from '@/domain/utils/text';
import { MyText } from '@/ui/MyText';
import { GameScreenZIndexEnum } from '../round/gameState';
import { HOLE_COUNTDOWN_HEIGHT, HOLE_COUNTDOWN_WIDTH } from './HoleCountDown';
import { IN_GAME_MENU_BOTTOM_HORIZONTAL_GAP, IN_GAME_MENU_BUTTON_WIDTH } from './InGameButtonsView';
import { OPPONENT_RED, PLAYER_BLUE } from './scoreColors';

/** Room for the timer on the left, the menu button on the right, and air around the card. */
const BESIDE_CARD =
  2 * IN_GAME_MENU_BOTTOM_HORIZONTAL_GAP + HOLE_COUNTDOWN_WIDTH + IN_GAME_MENU_BUTTON_WIDTH + 42;

type Props = {
  currentUserScore: number;
  opponentName: string;
  opponentScore: number;
  topGap: number;
  showPrepText: boolean;
};

/** Whom the player watches, and how the match stands. */
export function ScoreCard({ currentUserScore, opponentName, opponentScore, topGap, showPrepText }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const width = useWindowDimensions().width - BESIDE_CARD;
  const name = emojiToCodePoint(opponentName);
  return (
    <>
      <View style={[styles.card, { top: topGap, width }]}>
        <Line style={styles.header}>{fillText(texts[ServerTextKey.WATCHING_X], name)}</Line>
        <View style={styles.halves}>
          <Half name={texts[ServerTextKey.YOU]} score={currentUserScore} style={styles.player} />
          <Half name={name} score={opponentScore} style={styles.opponent} />
        </View>
      </View>
      {showPrepText && (
        <View style={[styles.noteRow, { top: topGap + HOLE_COUNTDOWN_HEIGHT - 2 }]}>
          <Animated.View
            entering={FadeInDown.duration(350)}
            exiting={FadeOutUp.duration(350)}
            style={[styles.note, { width: 0.9 * width }]}
          >
            <Line style={styles.noteText}>{texts[ServerTextKey.GAME_PREPARING_TRANSITION_TEXT]}</Line>
          </Animated.View>
        </View>
      )}
    </>
  );
}

const Half = ({ name, score, style }: { name: string; score: number; style: object }) => (
  <View style={[styles.half, style]}>
    <View style={styles.name}>
      <Line>{name}</Line>
    </View>
    <View style={styles.score}>
      <Line style={styles.digits}>{score}</Line>
    </View>
  </View>
);

const Line = ({ children, style }: { children: string | number; style?: object }) => (
  <MyText
    numberOfLines={1}
    adjustsFontSizeToFit
    minimumFontScale={0.6}
    maxScale={1}
    style={[styles.text, style]}
  >
    {children}
  </MyText>
);

const GROUND = 'rgba(0, 0, 0, 0.5)';
const styles = StyleSheet.create({
  card: {
    position: 'absolute',
    alignSelf: 'center',
    height: HOLE_COUNTDOWN_HEIGHT,
    borderWidth: 3,
    borderRadius: 12,
    borderColor: MyColors.white,
    backgroundColor: GROUND,
    zIndex: GameScreenZIndexEnum.ScoreCard,
  },
  header: { paddingHorizontal: 6, paddingVertical: 3 },
  halves: { flex: 1, flexDirection: 'row' },
  half: { flex: 1 },
  player: { borderBottomLeftRadius: 9, backgroundColor: PLAYER_BLUE },
  opponent: { borderBottomRightRadius: 9, backgroundColor: OPPONENT_RED },
  name: { flex: 1, justifyContent: 'center', paddingHorizontal: 3 },
  score: { flex: 3, justifyContent: 'center', paddingHorizontal: 3 },
  text: { color: MyColors.white, fontFamily: MY_FONT_FAMILY_BOLD, textAlign: 'center' },
  digits: { fontSize: 40 },
  noteRow: {
    position: 'absolute',
    width: '100%',
    alignItems: 'center',
    zIndex: GameScreenZIndexEnum.ZoomImage,
  },
  note: {
    padding: 5,
    borderWidth: 3,
    borderTopWidth: 0,
    borderBottomLeftRadius: 10,
    borderBottomRightRadius: 10,
    borderColor: MyColors.white,
    backgroundColor: GROUND,
  },
  noteText: { fontSize: ThemeFontSizes.Medium },
});
