import { memo } from 'react';
import { StyleSheet, View } from 'react-native';
import { PuttResultTypeLocal, RoundTypeLocal, TimeBonusTypeLocal } from '@/domain/LocalEnums';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyColors } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { ConfettiAnimationOverlay } from '@/ui/ConfettiAnimationOverlay';
import { InGameControlsView } from '../controls/InGameControlsView';
import { GameScreenZIndexEnum } from '../round/gameState';
import type { PlayingViewProps } from '../round/viewTypes';
import { BonusBallIndicator } from './BonusBallIndicator';
import { HOLE_COUNTDOWN_HEIGHT, HoleCountDown } from './HoleCountDown';
import { PlayingSideScoreCard } from './PlayingSideScoreCard';
import { ResultBursts } from './ResultBursts';
import { RoundStartCountDownOverlay } from './RoundStartCountDownOverlay';
import { ZoomImage } from './ZoomImage';

/** What lies over the green while the player plays a hole. Its layers stand between those of its parent. */
export const PlayingView = memo(function PlayingView({
  serverTextDict: texts,
  topGap,
  holeNumber,
  holeCountDownVisible,
  secondsLeft,
  currentHoleMaxTime,
  isCountingDown,
  showPointBurst,
  selectedInTheHoleAnimationIndex,
  pointValue,
  holeTimeBonus,
  showPuttResult,
  puttResultText,
  roundStartCountDownOverlayVisible,
  holeTimerStarted,
  onCompleteRoundStartCount,
  currentPuttResultType,
  currentTimeBonusType,
  bonusBall,
  shouldAnimateBonusBall,
  onBonusBallAnimationComplete,
  scoreTotal,
  singleHole,
  roundType,
  controlsUIVisible,
  onPutt,
  ...controls
}: PlayingViewProps) {
  const isScoreShown =
    !showPuttResult && !!scoreTotal && (roundType === RoundTypeLocal.Multiplayer || !singleHole);
  const hasTimeBonus =
    holeTimeBonus > 0 &&
    currentPuttResultType === PuttResultTypeLocal.SwitchTriggered &&
    currentTimeBonusType !== TimeBonusTypeLocal.None;
  const resultTop = topGap + HOLE_COUNTDOWN_HEIGHT + 30;

  return (
    <>
      <View style={styles.ground} />
      <View style={styles.content}>
        <HoleCountDown
          isVisible={holeCountDownVisible}
          // A clock that ran out stands until its hole is over.
          key={holeNumber}
          topGap={topGap}
          title={`${texts[ServerTextKey.HOLE]} ${holeNumber ?? ''}`}
          secondsLeft={secondsLeft}
          currentHoleMaxTime={currentHoleMaxTime}
          isCountingDown={isCountingDown}
        />
        {isScoreShown && (
          <PlayingSideScoreCard
            scoreTotal={scoreTotal}
            topGap={topGap}
            roundType={roundType}
            title={texts[ServerTextKey.SCORE]}
          />
        )}
        {showPointBurst && (
          <ConfettiAnimationOverlay selectedInTheHoleAnimationIndex={selectedInTheHoleAnimationIndex} />
        )}
        <ResultBursts
          top={resultTop + 170}
          animate={showPointBurst}
          points={pointValue}
          timeBonus={
            hasTimeBonus
              ? `${capitalizeEachWord(texts[ServerTextKey.TIME_BONUS])} +${holeTimeBonus}`
              : undefined
          }
        />
        {showPuttResult && !!puttResultText?.length && (
          <View style={[styles.result, { top: resultTop }]}>
            <ZoomImage text={puttResultText} />
          </View>
        )}
        {bonusBall && !roundStartCountDownOverlayVisible && !showPuttResult && (
          <View style={[styles.bonusBall, { top: topGap }]}>
            <BonusBallIndicator
              bonusBall={bonusBall}
              shouldAnimate={shouldAnimateBonusBall}
              onAnimationComplete={onBonusBallAnimationComplete}
              showSmallIndicator={!isScoreShown}
            />
          </View>
        )}
        {controlsUIVisible && <InGameControlsView {...controls} onTapPutt={onPutt} />}
      </View>
      {roundStartCountDownOverlayVisible && (
        <RoundStartCountDownOverlay shortTime={holeTimerStarted} onComplete={onCompleteRoundStartCount} />
      )}
    </>
  );
});

const styles = StyleSheet.create({
  ground: {
    ...StyleSheet.absoluteFill,
    backgroundColor: MyColors.black,
    zIndex: GameScreenZIndexEnum.PlayingViewBackground,
  },
  content: {
    ...StyleSheet.absoluteFill,
    zIndex: GameScreenZIndexEnum.InGameControls,
    pointerEvents: 'box-none',
  },
  result: { position: 'absolute', zIndex: GameScreenZIndexEnum.ZoomImage, pointerEvents: 'none' },
  bonusBall: { position: 'absolute', left: 0, right: 0 },
});
