import { VideoView } from 'expo-video';
import { useAtomValue } from 'jotai';
import { useState } from 'react';
import { type LayoutRectangle, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { RoundTypeLocal } from '@/domain/LocalEnums';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyColors, ThemeFontSizes } from '@/domain/Theme';
import { capitalizeEachWord } from '@/domain/utils/text';
import { device } from '@/platform/device';
import { TextButton } from '@/ui/Buttons';
import { LoadError } from '@/ui/LoadError';
import { MySpinner } from '@/ui/MySpinner';
import { MyText } from '@/ui/MyText';
import { GAP_ABOVE_OVERLAYS } from '../constants';
import { calculateControlPosition } from '../controls/calculateControlPosition';
import { PlayingView } from '../parts/PlayingView';
import { GameScreenZIndexEnum } from '../round/gameState';
import { AvailableGestures } from '../round/viewTypes';
import { EndOverlay } from './parts/EndOverlay';
import { Introduction } from './parts/Introduction';
import { Shade } from './parts/Shade';
import { StepGuide } from './parts/StepGuide';
import { enabledIn, HOLE_SECONDS, isLearning, isStep } from './tutorialReducer';
import { MAX_FORCE, usePlayTutorial } from './usePlayTutorial';
import { BALL, PICTURE_RATIO, useTutorialControls } from './useTutorialControls';

// Phones of one maker count the force by themselves and let it be tapped; on the others the film fills the gauge.
const GESTURES =
  device.os === 'android'
    ? [AvailableGestures.LONG_PRESS]
    : [AvailableGestures.LONG_PRESS, AvailableGestures.TAP];

const ignore = () => {};

type Props = { onRetry(): void; onLeave(): void };

/** The playing layer of a round with its controls, over a film that follows them. */
export function TutorialRound({ onRetry, onLeave }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const insets = useSafeAreaInsets();
  const [layout, setLayout] = useState<LayoutRectangle>();
  const { state, film, outcome, shownForce, start, hold, release, stepOn, putt } = usePlayTutorial();
  const { phase } = state;
  const [hasIntro, setHasIntro] = useState(true);
  const [enabled, setEnabled] = useState(() => ({ phase, controls: enabledIn(phase) }));
  if (enabled.phase !== phase) setEnabled({ phase, controls: enabledIn(phase) });
  const controls = useTutorialControls(phase === 'putt');

  const isIntro = phase === 'intro';
  const isPlayable = isIntro || isStep(phase);
  if (film.hasFailed && isPlayable) {
    return (
      <View style={[styles.screen, { paddingBottom: insets.bottom + 20 }]}>
        <LoadError onRetry={onRetry} style={styles.error} />
        <TextButton title={texts[ServerTextKey.SKIP]} onPress={onLeave} />
      </View>
    );
  }

  const isReady = film.isLoaded && !!layout;
  const isHoled = phase === 'cheering' || phase === 'over';
  const gap = layout ? Math.max(0, (layout.height - layout.width / PICTURE_RATIO) / 2) : 0;
  return (
    <View style={styles.screen}>
      <View
        style={[styles.film, { top: insets.top, bottom: insets.bottom }]}
        onLayout={({ nativeEvent }) => setLayout({ ...nativeEvent.layout, x: 0, y: 0 })}
      >
        <VideoView
          player={film.player}
          contentFit="contain"
          nativeControls={false}
          allowsVideoFrameAnalysis={false}
          style={styles.picture}
        />
      </View>
      <PlayingView
        serverTextDict={texts}
        topGap={insets.top + gap + GAP_ABOVE_OVERLAYS}
        webRTCLayout={layout}
        holeNumber={1}
        holeCountDownVisible
        secondsLeft={state.secondsLeft}
        currentHoleMaxTime={HOLE_SECONDS}
        isCountingDown={state.isRunning}
        holeTimerStarted
        roundStartCountDownOverlayVisible={false}
        onCompleteRoundStartCount={ignore}
        showPointBurst={isHoled}
        selectedInTheHoleAnimationIndex={1}
        pointValue={0}
        holeTimeBonus={0}
        showPuttResult={isHoled}
        puttResultText={[capitalizeEachWord(texts[ServerTextKey.GREAT_SHOT])]}
        shouldAnimateBonusBall={false}
        onBonusBallAnimationComplete={ignore}
        roundType={RoundTypeLocal.Solo}
        controlsUIVisible={isPlayable}
        tapForceVisible={isPlayable}
        elevationIsVisible={false}
        shouldRenderPuttTutorial={false}
        currentHoleControls={controls}
        controlsEnabledStatus={enabled.controls}
        forceMinimum={0}
        forceMaximum={MAX_FORCE}
        currentForceValueAfterReset={0}
        // A tap on the introduction must not reach the control behind it.
        forceAimEnabledGestures={isLearning(phase) ? GESTURES : []}
        managedForceValue={shownForce}
        handleAimNudge={ignore}
        handleAimLongPressStart={hold}
        handleAimLongPressComplete={release}
        handleTapForceLongPressStart={hold}
        handleTapForceLongPressComplete={release}
        handleTapForceTapComplete={stepOn}
        tapForceDispatch={ignore}
        onPutt={putt}
      />
      <View style={styles.overlays}>
        <Shade darkness={isIntro ? (isReady ? 0.7 : 1) : phase === 'over' ? 0.9 : 0} />
        {isIntro && !isReady && (
          <View style={styles.loading}>
            <MySpinner color={MyColors.white} />
            <MyText style={styles.loadingText}>{texts[ServerTextKey.STARTING_ROUND]}</MyText>
          </View>
        )}
        {isReady && hasIntro && <Introduction onStart={start} onGone={() => setHasIntro(false)} />}
        {isStep(phase) && state.isGuideShown && (
          <StepGuide
            step={phase}
            ball={calculateControlPosition(layout, BALL.x, BALL.y, PICTURE_RATIO)}
            onPutt={putt}
          />
        )}
        {phase === 'over' && <EndOverlay outcome={outcome} onLeave={onLeave} />}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: MyColors.black },
  error: { flex: 1 },
  film: { ...StyleSheet.absoluteFill, zIndex: GameScreenZIndexEnum.RTCView },
  picture: { width: '100%', height: '100%' },
  overlays: {
    ...StyleSheet.absoluteFill,
    zIndex: GameScreenZIndexEnum.ScoreCard + 1,
    pointerEvents: 'box-none',
  },
  loading: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center', gap: 16 },
  loadingText: { color: MyColors.white, fontSize: ThemeFontSizes.Medium },
});
