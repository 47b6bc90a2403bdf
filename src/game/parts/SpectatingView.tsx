import { useAtomValue } from 'jotai';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MY_FONT_FAMILY_EXTRA_BOLD, MyColors } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { MyText } from '@/ui/MyText';
import { GameScreenZIndexEnum } from '../round/gameState';
import type { SpectatingViewProps } from '../round/viewTypes';
import { HOLE_COUNTDOWN_HEIGHT, HoleCountDown } from './HoleCountDown';
import { ResultBursts } from './ResultBursts';
import { readableOnGreen } from './readableOnGreen';
import { ScoreCard } from './ScoreCard';
import { OPPONENT_RED } from './scoreColors';
import { ZoomImage } from './ZoomImage';

/** What lies over the green while the opponent plays. */
export function SpectatingView({
  holeCountDownVisible,
  topGap,
  secondsLeft,
  currentHoleMaxTime,
  isCountingDown,
  scoreTotal,
  opponentUsername,
  puttResultText,
  showPuttResult,
  pointValue,
  holeTimeBonus,
  showPointBurst,
  showPrepText,
}: SpectatingViewProps) {
  const texts = useAtomValue(serverTextDictAtom);
  const { bottom } = useSafeAreaInsets();
  const resultTop = topGap + HOLE_COUNTDOWN_HEIGHT + 100;
  return (
    <View style={styles.layer}>
      <HoleCountDown
        isVisible={holeCountDownVisible}
        topGap={topGap}
        title={texts[ServerTextKey.OPPONENT]}
        secondsLeft={secondsLeft}
        currentHoleMaxTime={currentHoleMaxTime}
        isCountingDown={isCountingDown}
        backgroundColor={OPPONENT_RED}
        enableColorChange={false}
      />
      <ScoreCard
        {...scoreTotal}
        topGap={topGap}
        opponentName={opponentUsername}
        showPrepText={showPrepText}
      />
      <View style={[styles.caption, { bottom }]}>
        {[texts[ServerTextKey.WATCHING], opponentUsername].map((line) => (
          <MyText key={line} numberOfLines={1} adjustsFontSizeToFit style={styles.captionLine}>
            {line}
          </MyText>
        ))}
      </View>
      <ResultBursts
        top={resultTop + 170}
        animate={showPointBurst}
        points={pointValue}
        timeBonus={
          holeTimeBonus > 0
            ? capitalizeEachWord(`${texts[ServerTextKey.TIME_BONUS]} +${holeTimeBonus}`)
            : undefined
        }
      />
      {showPuttResult && !!puttResultText?.length && (
        <View style={[styles.result, { top: resultTop }]}>
          <ZoomImage text={puttResultText} />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  layer: {
    ...StyleSheet.absoluteFill,
    zIndex: GameScreenZIndexEnum.InGameControls,
    pointerEvents: 'none',
  },
  caption: {
    position: 'absolute',
    width: '60%',
    alignSelf: 'center',
    zIndex: GameScreenZIndexEnum.WatchingText,
  },
  captionLine: {
    ...readableOnGreen,
    color: MyColors.white,
    fontFamily: MY_FONT_FAMILY_EXTRA_BOLD,
    fontSize: 30,
    textAlign: 'center',
  },
  result: { position: 'absolute', zIndex: GameScreenZIndexEnum.ZoomImage },
});
