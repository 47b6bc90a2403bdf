import { useAtomValue } from 'jotai';
import { StyleSheet, View } from 'react-native';
import Animated, { FadeIn, FadeOut } from 'react-native-reanimated';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { isHoleHubLostAtom } from '@/domain/atoms/realtime';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_BOLD, MyColors, ThemeFontSizes } from '@/domain/Theme';
import { MySpinner } from '@/ui/MySpinner';
import { MyText } from '@/ui/MyText';
import { LOSS_SHOWN_AFTER_MS } from '../constants';
import { GameScreenZIndexEnum } from '../round/gameState';
import { HOLE_COUNTDOWN_HEIGHT } from './HoleCountDown';

/** Room for the word that the next hole is prepared. */
const BELOW_CARD = 42;

/** The robot can't be reached, though its picture still comes. `topGap` is that of the picture. */
export function ReconnectingNote({ topGap }: { topGap: number }) {
  const isLost = useAtomValue(isHoleHubLostAtom);
  const texts = useAtomValue(serverTextDictAtom);
  if (!isLost) return null;
  return (
    <View style={[styles.row, { top: topGap + HOLE_COUNTDOWN_HEIGHT + BELOW_CARD }]}>
      <Animated.View entering={FadeIn.delay(LOSS_SHOWN_AFTER_MS)} exiting={FadeOut} style={styles.note}>
        <MySpinner color={MyColors.white} size="small" />
        <MyText accessibilityLiveRegion="polite" style={styles.text}>
          {texts[ServerTextKey.RECONNECTING]}
        </MyText>
      </Animated.View>
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    position: 'absolute',
    left: 0,
    right: 0,
    alignItems: 'center',
    zIndex: GameScreenZIndexEnum.ScoreCard,
    pointerEvents: 'none',
  },
  note: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingHorizontal: 16,
    paddingVertical: 8,
    borderWidth: 3,
    borderRadius: 12,
    borderColor: MyColors.white,
    backgroundColor: 'rgba(0, 0, 0, 0.7)',
  },
  text: { color: MyColors.white, fontFamily: MY_FONT_FAMILY_BOLD, fontSize: ThemeFontSizes.Medium },
});
