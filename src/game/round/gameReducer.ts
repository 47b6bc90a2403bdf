import { ControlsTypeLocal } from '@/domain/LocalEnums';
import type { HoleMetadataDTO } from '@/domain/records/course';
import type { MultiplayerHoleResult, PuttResult, RobotPlayer, RoundAggregate } from '@/domain/records/round';
import { judgeRound } from '@/shell/roundNews';
import {
  ALL_CONTROLS_DISABLED,
  ALL_CONTROLS_ENABLED,
  GameScreenStateEnum,
  type GameState,
  PuttResultType,
} from './gameState';

/** Fields that the screen may set on their own. */
type Settable =
  | 'showMenuButton'
  | 'showPointBurst'
  | 'showPuttResult'
  | 'showPrepText'
  | 'puttResultText'
  | 'hasPutted'
  | 'previewHole'
  | 'currentForceValueAfterReset'
  | 'holeTimerStarted'
  | 'secondsLeft'
  | 'countingDown'
  | 'controlsEnabledStatus'
  | 'controlsVisible'
  | 'gameMenuVisible'
  | 'hasWatchedResult'
  | 'holeTimeBonus'
  | 'elevationIsVisible'
  | 'roundStartCountDownOverlayVisible'
  | 'status'
  | 'pointValue'
  | 'puttResults'
  | 'puttStarted'
  | 'bonusBall'
  | 'goalHint'
  | 'roundAggregate'
  | 'showInitFallback';

type Setters = { [Field in Settable as `SET_${Field}`]: GameState[Field] };

type Events = {
  EVENT_broadcastReadyToPlay: { roundAggregate: RoundAggregate };
  EVENT_moveToHolePreview: undefined;
  EVENT_broadcastHoleTimeLeft: { secondsLeft: number };
  EVENT_onPutt: undefined;
  EVENT_broadcastCurrentPutterForce: { currentForceValueAfterReset: number };
  EVENT_moveToPlaying: {
    currentHoleMetadata?: HoleMetadataDTO;
    _shouldShowCountDown: boolean;
    secondsLeft?: number | null;
  };
  EVENT_onBackground: undefined;
  EVENT_onForeground: undefined;
  EVENT_handleResumeHoleQueued: { previewHole?: HoleMetadataDTO | null };
  EVENT_broadcastPuttCompleted: { puttResult: PuttResult; puttResultText: string[] };
  EVENT_onToggleTopographyView: Pick<GameState, 'elevationIsVisible' | 'showMenuButton'>;
  EVENT_gameMenuToggle: undefined;
  EVENT_handleRoundAggregateError: undefined;
  EVENT_checkStateRoundAggregateUpdate: { roundAggregate: RoundAggregate };
  EVENT_multiplayerHoleResult: { multiplayerHoleResult: MultiplayerHoleResult; opponentId?: string | null };
  EVENT_broadcastRoundCompleted: undefined;
  EVENT_handleResumeHoleReady: { robotPlayer: RobotPlayer };
  EVENT_webRTCLayout: Pick<GameState, 'topGap' | 'webRTCLayout'>;
  EVENT_userCancelling: undefined;
  EVENT_cancelFailed: undefined;
  EVENT_moveToSpectating: { currentHoleMetadata?: HoleMetadataDTO };
  EVENT_broadcastRoundAggregateSync: { roundAggregate: RoundAggregate };
  EVENT_broadcastNextHole: { previewHole: HoleMetadataDTO };
  EVENT_opponentResigned: { puttResultText: string[] };
};

type Payloads = Setters & Events;
type ActionOf<Type extends keyof Payloads> = undefined extends Payloads[Type]
  ? { type: Type; payload?: Payloads[Type] }
  : { type: Type; payload: Payloads[Type] };
export type GameAction = { [Type in keyof Payloads]: ActionOf<Type> }[keyof Payloads];

export const GameDispatchTypes = {
  SET_showMenuButton: 'SET_showMenuButton',
  SET_showPointBurst: 'SET_showPointBurst',
  SET_showPuttResult: 'SET_showPuttResult',
  SET_showPrepText: 'SET_showPrepText',
  SET_puttResultText: 'SET_puttResultText',
  SET_hasPutted: 'SET_hasPutted',
  SET_previewHole: 'SET_previewHole',
  SET_currentForceValueAfterReset: 'SET_currentForceValueAfterReset',
  SET_holeTimerStarted: 'SET_holeTimerStarted',
  SET_secondsLeft: 'SET_secondsLeft',
  SET_countingDown: 'SET_countingDown',
  SET_controlsEnabledStatus: 'SET_controlsEnabledStatus',
  SET_controlsVisible: 'SET_controlsVisible',
  SET_gameMenuVisible: 'SET_gameMenuVisible',
  SET_hasWatchedResult: 'SET_hasWatchedResult',
  SET_holeTimeBonus: 'SET_holeTimeBonus',
  SET_elevationIsVisible: 'SET_elevationIsVisible',
  SET_roundStartCountDownOverlayVisible: 'SET_roundStartCountDownOverlayVisible',
  SET_status: 'SET_status',
  SET_pointValue: 'SET_pointValue',
  SET_puttResults: 'SET_puttResults',
  SET_puttStarted: 'SET_puttStarted',
  SET_bonusBall: 'SET_bonusBall',
  SET_goalHint: 'SET_goalHint',
  SET_roundAggregate: 'SET_roundAggregate',
  SET_showInitFallback: 'SET_showInitFallback',
  EVENT_broadcastReadyToPlay: 'EVENT_broadcastReadyToPlay',
  EVENT_moveToHolePreview: 'EVENT_moveToHolePreview',
  EVENT_broadcastHoleTimeLeft: 'EVENT_broadcastHoleTimeLeft',
  EVENT_onPutt: 'EVENT_onPutt',
  EVENT_broadcastCurrentPutterForce: 'EVENT_broadcastCurrentPutterForce',
  EVENT_moveToPlaying: 'EVENT_moveToPlaying',
  EVENT_onBackground: 'EVENT_onBackground',
  EVENT_onForeground: 'EVENT_onForeground',
  EVENT_handleResumeHoleQueued: 'EVENT_handleResumeHoleQueued',
  EVENT_broadcastPuttCompleted: 'EVENT_broadcastPuttCompleted',
  EVENT_onToggleTopographyView: 'EVENT_onToggleTopographyView',
  EVENT_gameMenuToggle: 'EVENT_gameMenuToggle',
  EVENT_handleRoundAggregateError: 'EVENT_handleRoundAggregateError',
  EVENT_checkStateRoundAggregateUpdate: 'EVENT_checkStateRoundAggregateUpdate',
  EVENT_multiplayerHoleResult: 'EVENT_multiplayerHoleResult',
  EVENT_broadcastRoundCompleted: 'EVENT_broadcastRoundCompleted',
  EVENT_handleResumeHoleReady: 'EVENT_handleResumeHoleReady',
  EVENT_webRTCLayout: 'EVENT_webRTCLayout',
  EVENT_userCancelling: 'EVENT_userCancelling',
  EVENT_cancelFailed: 'EVENT_cancelFailed',
  EVENT_moveToSpectating: 'EVENT_moveToSpectating',
  EVENT_broadcastRoundAggregateSync: 'EVENT_broadcastRoundAggregateSync',
  EVENT_broadcastNextHole: 'EVENT_broadcastNextHole',
  EVENT_opponentResigned: 'EVENT_opponentResigned',
} as const satisfies { [Type in keyof Payloads]: Type };

export const getCurrentPuttResultType = (results: readonly PuttResult[], holeId: string | null | undefined) =>
  results.find((result) => result.holeId === holeId)?.resultType ?? undefined;

const withNewerAggregate = (state: GameState, incoming: RoundAggregate | undefined): GameState =>
  incoming && judgeRound(state.roundAggregate, incoming) !== 'news'
    ? state
    : { ...state, roundAggregate: incoming };

function withPuttResults(state: GameState, puttResults: PuttResult[]): GameState {
  const holeId = state.roundAggregate?.robotPlayer?.hole?.id;
  const type = getCurrentPuttResultType(puttResults, holeId);
  return { ...state, puttResults, currentPuttResultType: type ?? state.currentPuttResultType };
}

/** One result per hole: the better one. */
export function addPuttResult(results: PuttResult[], added: PuttResult) {
  const known = results.find(({ holeId }) => holeId === added.holeId);
  if (!known) return [...results, added];
  if ((known.points ?? 0) >= (added.points ?? 0)) return results;
  return results.map((result) => (result.holeId === added.holeId ? added : result));
}

function resumeHole(state: GameState, { robotPlayer }: Events['EVENT_handleResumeHoleReady']) {
  const resumed: GameState = {
    ...state,
    roundAggregate: state.roundAggregate && { ...state.roundAggregate, robotPlayer },
    hasWatchedResult: true,
    previewHole: robotPlayer.hole ?? undefined,
    showPuttResult: false,
  };
  if (state.status === GameScreenStateEnum.Playing) {
    resumed.status = GameScreenStateEnum.Resuming;
    resumed.currentForceValueAfterReset = 0;
  }
  return resumed;
}

function controlsFor(hole: HoleMetadataDTO | undefined) {
  const forceType = hole?.forceControlConfig?.controlsType;
  const forceDown = forceType !== ControlsTypeLocal.PowerMeterCrescentDownDisabled;
  return { ...ALL_CONTROLS_ENABLED, forceControl: { forceDown, forceUp: true } };
}

function moveToPlaying(
  state: GameState,
  { currentHoleMetadata, _shouldShowCountDown, secondsLeft }: Events['EVENT_moveToPlaying'],
): GameState {
  const { Resuming, Playing, Spectating } = GameScreenStateEnum;
  const formerId = state.currentHoleMetadata?.id ?? currentHoleMetadata?.id;
  // Another hole begins without the force and the bonus of the last one. A bonus that came in the preview is its own.
  const isReturn = state.status === Resuming && formerId === currentHoleMetadata?.id;
  const isBonusOver = state.status === Playing || state.status === Spectating;
  return {
    ...state,
    controlsEnabledStatus: controlsFor(currentHoleMetadata),
    currentHoleMetadata,
    controlsVisible: true,
    showMenuButton: true,
    hasWatchedResult: false,
    showPointBurst: false,
    showPuttResult: false,
    showPrepText: false,
    hasPutted: false,
    elevationIsVisible: false,
    showInitFallback: false,
    puttResultText: [],
    holeTimeBonus: 0,
    roundStartCountDownOverlayVisible:
      _shouldShowCountDown || state.status === GameScreenStateEnum.HolePreview,
    holeTimerStarted: !_shouldShowCountDown,
    secondsLeft: secondsLeft || state.secondsLeft,
    goalHint: state.goalHint?.holeId === currentHoleMetadata?.id ? state.goalHint : undefined,
    currentForceValueAfterReset: isReturn ? state.currentForceValueAfterReset : 0,
    bonusBall: isBonusOver ? undefined : state.bonusBall,
  };
}

function showOpponentResult(
  state: GameState,
  { multiplayerHoleResult: incoming, opponentId }: Events['EVENT_multiplayerHoleResult'],
): GameState {
  const results = state.roundAggregate?.multiplayerHoleResults ?? [];
  const stored = results.find(({ holeId, userId }) => holeId === incoming.holeId && userId === opponentId);
  const shown = stored ?? incoming;
  return {
    ...state,
    roundAggregate:
      stored || !state.roundAggregate
        ? state.roundAggregate
        : { ...state.roundAggregate, multiplayerHoleResults: [...results, incoming] },
    puttResultText: shown.resultMessageArray ?? [],
    holeTimeBonus: shown.timeBonus ?? 0,
    pointValue: shown.points ?? 0,
    showPuttResult: true,
    showPointBurst: true,
    countingDown: false,
  };
}

export function gameReducer(state: GameState, action: GameAction): GameState {
  switch (action.type) {
    case 'SET_puttResults':
      return withPuttResults(state, action.payload);
    case 'SET_roundAggregate':
      return withNewerAggregate(state, action.payload);

    case 'EVENT_broadcastReadyToPlay':
      // Always a new record, also when it only repeats what is known.
      return { ...withNewerAggregate(state, action.payload.roundAggregate) };
    case 'EVENT_broadcastRoundAggregateSync':
    case 'EVENT_checkStateRoundAggregateUpdate':
      return withNewerAggregate(state, action.payload.roundAggregate);
    case 'EVENT_handleResumeHoleReady':
      return resumeHole(state, action.payload);
    case 'EVENT_handleResumeHoleQueued':
      return { ...state, previewHole: action.payload.previewHole ?? undefined, hasWatchedResult: true };

    case 'EVENT_moveToHolePreview':
      return {
        ...state,
        showMenuButton: false,
        showPointBurst: false,
        showPuttResult: false,
        showPrepText: false,
        hasPutted: false,
        showInitFallback: false,
        puttResultText: [],
        bonusBall: undefined,
      };
    case 'EVENT_moveToPlaying':
      return moveToPlaying(state, action.payload);
    case 'EVENT_moveToSpectating':
      return {
        ...state,
        currentHoleMetadata: action.payload.currentHoleMetadata,
        controlsVisible: false,
        showPointBurst: false,
        showPuttResult: false,
        showPrepText: false,
        hasWatchedResult: false,
        showInitFallback: false,
        puttResultText: [],
        currentForceValueAfterReset: 0,
        bonusBall: undefined,
      };

    case 'EVENT_broadcastHoleTimeLeft':
      return {
        ...state,
        ...action.payload,
        holeTimerStarted: true,
        // A putt stops the clock; what the hub told just before may arrive after it. Behind its result comes the next turn's.
        countingDown:
          state.hasWatchedResult || !(state.hasPutted && state.status === GameScreenStateEnum.Playing),
      };
    case 'EVENT_broadcastCurrentPutterForce':
      return { ...state, ...action.payload, controlsVisible: true };
    case 'EVENT_onPutt':
      return {
        ...state,
        countingDown: false,
        controlsVisible: false,
        showMenuButton: false,
        gameMenuVisible: false,
        controlsEnabledStatus: ALL_CONTROLS_DISABLED,
        hasPutted: true,
        currentForceValueAfterReset: 0,
      };
    case 'EVENT_broadcastPuttCompleted': {
      const { puttResult, puttResultText } = action.payload;
      const puttResults = addPuttResult(state.puttResults, puttResult);
      return {
        ...state,
        puttResults,
        // By now another hole may be at the robot.
        currentPuttResultType: getCurrentPuttResultType(puttResults, puttResult.holeId),
        controlsEnabledStatus: ALL_CONTROLS_DISABLED,
        showPointBurst: puttResult.resultType === PuttResultType.SwitchTriggered,
        puttResultText,
        pointValue: puttResult.points ?? 0,
        holeTimeBonus: puttResult.timeBonus ?? 0,
        showPuttResult: true,
      };
    }
    case 'EVENT_multiplayerHoleResult':
      return showOpponentResult(state, action.payload);
    case 'EVENT_opponentResigned':
      return {
        ...state,
        ...action.payload,
        controlsEnabledStatus: ALL_CONTROLS_DISABLED,
        showPuttResult: true,
      };

    case 'EVENT_broadcastNextHole':
      return {
        ...state,
        ...action.payload,
        currentForceValueAfterReset: 0,
        holeTimerStarted: false,
        goalHint: undefined,
      };
    case 'EVENT_broadcastRoundCompleted':
      return { ...state, gameMenuVisible: false, showMenuButton: false, goalHint: undefined };
    case 'EVENT_handleRoundAggregateError':
      return { ...state, gameMenuVisible: false, showMenuButton: false };

    case 'EVENT_userCancelling':
      return { ...state, controlsEnabledStatus: ALL_CONTROLS_DISABLED, isCancelling: true };
    case 'EVENT_cancelFailed': {
      const isPlayed = state.hasPutted || state.showPuttResult;
      return {
        ...state,
        isCancelling: false,
        controlsEnabledStatus: isPlayed ? ALL_CONTROLS_DISABLED : controlsFor(state.currentHoleMetadata),
      };
    }
    case 'EVENT_gameMenuToggle':
      return { ...state, gameMenuVisible: !state.gameMenuVisible };
    case 'EVENT_onToggleTopographyView':
      return { ...state, ...action.payload };
    case 'EVENT_webRTCLayout':
      // A picture that comes back while the ball rolls brings no controls.
      return {
        ...state,
        ...action.payload,
        tapForceVisible: true,
        controlsVisible: state.controlsVisible || !state.hasPutted,
      };

    case 'EVENT_onForeground':
      return {
        ...state,
        status: GameScreenStateEnum.Resuming,
        showMenuButton: false,
        showPointBurst: false,
        gameMenuVisible: false,
        showInitFallback: false,
        hasWatchedResult: true,
      };
    case 'EVENT_onBackground':
      return {
        ...state,
        roundStartCountDownOverlayVisible: false,
        hasWatchedResult: false,
        countingDown: false,
        roundAggregate: undefined,
      };

    default:
      return action.type in GameDispatchTypes
        ? { ...state, [action.type.slice('SET_'.length)]: action.payload }
        : state;
  }
}
