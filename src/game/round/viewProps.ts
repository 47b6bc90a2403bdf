import type { ServerTextDict } from '@/domain/defaultServerText';
import { CancelRoundReasonEnumLocal, RobotTypeLocal } from '@/domain/LocalEnums';
import type { HoleMetadataDTO } from '@/domain/records/course';
import { callHoleHub } from '@/realtime/callHoleHub';
import { AnalyticEventName } from '@/services/AnalyticEventName';
import { trackEvent } from '@/services/useTrackAnalyticEvent';
import { isStrayTap } from '@/ui/strayTap';
import { HOLE_PREVIEW_DURATION_MS } from '../constants';
import { cancelRound } from './ending';
import { GameScreenStateEnum, type GameState } from './gameState';
import { groupNameOf } from './holeGroups';
import { allSetToPlayForUser, askPlayingStatus } from './moves';
import { putt, setForce } from './putting';
import { isFirstHole, type Notices, type Round } from './Round';
import { startSpeedAim, stopSpeedAim } from './speedAim';
import type {
  CurrentHoleControls,
  GameMenuModalProps,
  HolePreviewV3Props,
  InGameButtonsViewProps,
  PlayingViewProps,
  ScoreTotal,
  SpectatingViewProps,
} from './viewTypes';

const USUAL_IMAGE_RATIO = 0.5625;

/** What the player's controls and the preview do. The same functions for the screen's whole life. */
export function playerActions(round: Round) {
  const groupName = () => groupNameOf(round.state.roundAggregate);
  return {
    handleAimNudge: (step: number) =>
      void callHoleHub('ClientHandleAimNudge', (hub) => hub.clientHandleAimNudge(groupName(), step)),
    handleAimLongPressStart: (speed: number) => startSpeedAim(round, speed),
    handleAimLongPressComplete: () => stopSpeedAim(round),
    tapForceDispatch: (force: number) => setForce(round, force),
    onPutt() {
      if (!isStrayTap()) void putt(round, 'byUser');
    },
    onCompleteRoundStartCount: () => void allSetToPlayForUser(round),
    getPlayingStatus: (holeId?: string) => void (holeId && askPlayingStatus(round, holeId)),
    onBonusBallAnimationComplete: () => round.notice({ hasBonusBallAnimated: true }),
  };
}

export const controlsOf = (hole: HoleMetadataDTO | undefined): CurrentHoleControls => ({
  imageRatioXY: hole?.imageRatioXY || USUAL_IMAGE_RATIO,
  actionControlConfig: hole?.actionControlConfig,
  forceControlConfig: hole?.forceControlConfig,
  aimControlConfig: hole?.aimControlConfig,
  targetingGuideConfig: hole?.targetingGuideConfig,
});

const sum = (numbers: (number | null | undefined)[]) =>
  numbers.reduce<number>((total, one) => total + (one ?? 0), 0);

export function scoreOf(
  { isMatch, userId, opponentId }: Round,
  state: Pick<GameState, 'puttResults' | 'roundAggregate'>,
): ScoreTotal {
  if (!isMatch) {
    const currentUserScore = sum(state.puttResults.flatMap(({ points, timeBonus }) => [points, timeBonus]));
    return { currentUserScore, opponentScore: 0 };
  }
  const results = state.roundAggregate?.multiplayerHoleResults ?? [];
  const scoreBy = (id: string | null | undefined) =>
    sum(results.filter((result) => id && result.userId === id).map(({ score }) => score));
  return { currentUserScore: scoreBy(userId), opponentScore: scoreBy(opponentId) };
}

/** What the layers over the live picture share. */
function turnProps(state: GameState, isVideoConnected: boolean) {
  const { currentHoleMetadata: hole, countingDown, roundStartCountDownOverlayVisible } = state;
  return {
    topGap: state.topGap,
    holeCountDownVisible: isVideoConnected && hole?.robotType !== RobotTypeLocal.BalloonPopper,
    secondsLeft: state.secondsLeft,
    currentHoleMaxTime: hole?.timeoutSeconds ?? 0,
    isCountingDown: countingDown && !roundStartCountDownOverlayVisible,
    puttResultText: state.puttResultText,
    showPuttResult: state.showPuttResult,
    pointValue: state.pointValue,
    holeTimeBonus: state.holeTimeBonus,
    showPointBurst: state.showPointBurst,
  };
}

type PlayingInputs = {
  notices: Notices;
  serverTextDict: ServerTextDict;
  isVideoConnected: boolean;
  currentHoleControls: CurrentHoleControls;
  scoreTotal: ScoreTotal;
  actions: ReturnType<typeof playerActions>;
};

export function playingViewProps(round: Round, state: GameState, inputs: PlayingInputs): PlayingViewProps {
  const { notices, serverTextDict, isVideoConnected, currentHoleControls, scoreTotal, actions } = inputs;
  return {
    ...turnProps(state, isVideoConnected),
    ...actions,
    serverTextDict,
    currentHoleControls,
    controlsUIVisible: state.controlsVisible && !state.roundStartCountDownOverlayVisible && isVideoConnected,
    webRTCLayout: state.webRTCLayout,
    tapForceVisible: state.tapForceVisible,
    elevationIsVisible: state.elevationIsVisible,
    goalHint: state.goalHint,
    bonusBall: state.bonusBall,
    controlsEnabledStatus: state.controlsEnabledStatus,
    currentForceValueAfterReset: state.currentForceValueAfterReset,
    holeTimerStarted: state.holeTimerStarted,
    roundStartCountDownOverlayVisible: state.roundStartCountDownOverlayVisible,
    currentPuttResultType: state.currentPuttResultType,
    holeNumber: state.currentHoleMetadata?.holeNumber,
    currentTimeBonusType: state.currentHoleMetadata?.timeBonusType,
    selectedInTheHoleAnimationIndex: notices.confettiIndex,
    forceMinimum: notices.forceMinimum,
    shouldAnimateBonusBall: !notices.hasBonusBallAnimated,
    shouldRenderPuttTutorial: round.shouldRenderPuttTutorial,
    scoreTotal,
    singleHole: round.params.matchHoleMetaData.length === 1,
    roundType: round.params.roundAggregate.round?.roundType,
  };
}

export function spectatingViewProps(
  round: Round,
  state: GameState,
  isVideoConnected: boolean,
): SpectatingViewProps {
  const { matchHoleMetaData, opponentPlayersIconInfo } = round.params;
  const { currentPlayerDTO, multiplayerHoleResults } = state.roundAggregate ?? {};
  const isLastResultIn = (multiplayerHoleResults?.length ?? 0) >= 2 * matchHoleMetaData.length;
  return {
    ...turnProps(state, isVideoConnected),
    scoreTotal: scoreOf(round, state),
    // For a moment the player's own turn has begun while the rival's green is still on show.
    opponentUsername:
      (currentPlayerDTO?.id !== round.userId && currentPlayerDTO?.username) ||
      (opponentPlayersIconInfo?.[0]?.userDisplay.username ?? ''),
    showPrepText: state.showPrepText && !isLastResultIn,
  };
}

export const holePreviewProps = (
  round: Round,
  state: GameState,
  { playingStatus }: Notices,
  getPlayingStatus: HolePreviewV3Props['getPlayingStatus'],
): HolePreviewV3Props => ({
  holeViewModelList: round.params.matchHoleMetaData,
  courses: round.params.courses,
  singlePlayerHoleResults: state.puttResults,
  multiplayerHoleResults: state.roundAggregate?.multiplayerHoleResults ?? [],
  status: playingStatus,
  getPlayingStatus,
  holePreviewDelaySeconds: HOLE_PREVIEW_DURATION_MS / 1000,
  score: scoreOf(round, state).currentUserScore,
  roundType: round.params.roundAggregate.round?.roundType,
});

export function inGameButtonsProps(
  round: Round,
  state: GameState,
  place: { safeTop: number; isVideoShown: boolean },
): InGameButtonsViewProps {
  const { status, showMenuButton, roundStartCountDownOverlayVisible, currentHoleMetadata, topGap } = state;
  const isPlayersTurn = showMenuButton && !roundStartCountDownOverlayVisible;
  const [slopes] = state.roundAggregate?.robotPlayer?.hole?.previewAssetUrls ?? [];
  return {
    top: place.isVideoShown ? topGap : place.safeTop,
    topGap,
    shouldMenuButtonVisible:
      status === GameScreenStateEnum.HolePreview ||
      status === GameScreenStateEnum.Spectating ||
      // What is waited for may never come, and a match goes on for minutes.
      ((status === GameScreenStateEnum.Init || status === GameScreenStateEnum.Resuming) &&
        state.showInitFallback) ||
      isPlayersTurn,
    gameMenuToggle: () => {
      // A round that has ended can't be cancelled any more.
      if (!round.end) round.dispatch({ type: 'EVENT_gameMenuToggle' });
    },
    topographyButtonVisible:
      status === GameScreenStateEnum.Playing &&
      isPlayersTurn &&
      !state.hasPutted &&
      place.isVideoShown &&
      currentHoleMetadata?.robotType === RobotTypeLocal.Putter,
    hasTopography: !!slopes && !slopes.includes('flat'),
    onPressTopographyButton: () => {
      trackEvent(AnalyticEventName.Round_HoleTopographyModal, { roundId: round.id });
      showSlopes(round, true);
    },
  };
}

/** The slopes take the place of the buttons. */
export const showSlopes = (round: Round, elevationIsVisible: boolean) =>
  round.dispatch({
    type: 'EVENT_onToggleTopographyView',
    payload: { elevationIsVisible, showMenuButton: !elevationIsVisible && !round.state.hasPutted },
  });

export function gameMenuProps(round: Round, state: GameState): GameMenuModalProps {
  const hole = state.currentHoleMetadata;
  const isRefundable =
    hole?.isRefundableBeforePutt &&
    !state.hasPutted &&
    state.status === GameScreenStateEnum.Playing &&
    isFirstHole(round, hole);
  return {
    isVisible: state.gameMenuVisible,
    type: isRefundable ? 'refundable' : 'non-refundable',
    roundType: round.params.roundAggregate.round?.roundType,
    isCancelling: state.isCancelling,
    onClose: () => round.dispatch({ type: 'SET_gameMenuVisible', payload: false }),
    onCancelRound: () => void cancelRound(round, CancelRoundReasonEnumLocal.GameMenuCancel),
  };
}
