import { StyleSheet, View } from 'react-native';
import { MY_FONT_FAMILY_EXTRA_BOLD, MyColors } from '@/domain/Theme';
import { MyText } from '@/ui/MyText';
import { GameScreenZIndexEnum } from '../round/gameState';
import { CountDown } from './CountDown';
import { IN_GAME_MENU_BOTTOM_HORIZONTAL_GAP } from './InGameButtonsView';

export const HOLE_COUNTDOWN_HEIGHT = 102;
export const HOLE_COUNTDOWN_WIDTH = 75;

type Props = {
  /** Unseen it runs on: the hub told of its time before. */
  isVisible: boolean;
  topGap: number;
  title: string;
  secondsLeft: number;
  currentHoleMaxTime: number;
  isCountingDown: boolean;
  backgroundColor?: string;
  enableColorChange?: boolean;
};

/** The time left on a hole, in the picture's upper left corner. */
export function HoleCountDown({
  isVisible,
  topGap,
  title,
  secondsLeft,
  currentHoleMaxTime,
  isCountingDown,
  backgroundColor = 'rgba(0, 0, 0, 0.5)',
  enableColorChange,
}: Props) {
  if (!(secondsLeft > 0)) return null;
  return (
    <View style={[styles.box, { top: topGap, backgroundColor }, !isVisible && styles.unseen]}>
      <MyText numberOfLines={1} adjustsFontSizeToFit maxScale={1} style={styles.title}>
        {title}
      </MyText>
      <CountDown
        maxSeconds={currentHoleMaxTime}
        currentSeconds={secondsLeft}
        countingDown={isCountingDown}
        enableColorChange={enableColorChange}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  box: {
    position: 'absolute',
    left: IN_GAME_MENU_BOTTOM_HORIZONTAL_GAP,
    width: HOLE_COUNTDOWN_WIDTH,
    height: HOLE_COUNTDOWN_HEIGHT,
    paddingHorizontal: 4,
    paddingVertical: 5,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 3,
    borderRadius: 12,
    borderColor: MyColors.white,
    zIndex: GameScreenZIndexEnum.HoleCountDown,
    pointerEvents: 'none',
  },
  unseen: { display: 'none' },
  title: {
    marginBottom: 7,
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_EXTRA_BOLD,
    fontSize: 15,
    textAlign: 'center',
  },
});
