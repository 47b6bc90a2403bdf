import type { LayoutRectangle } from 'react-native';
import { PuttResultTypeLocal } from '@/domain/LocalEnums';
import { type CodeOf, named } from '@/domain/named';
import type { HoleMetadataDTO } from '@/domain/records/course';
import type { GoalHint } from '@/domain/records/hubs';
import type { PuttResult, RoundAggregate } from '@/domain/records/round';

export const GameScreenStateEnum = named({
  /** Waits for the hole's first picture. */
  Init: -1,
  /** Waits for the hub to tell where the round stands. */
  Resuming: 0,
  HolePreview: 1,
  Playing: 2,
  Complete: 3,
  /** The opponent's turn. */
  Spectating: 4,
});
export type GameScreenStateEnum = CodeOf<typeof GameScreenStateEnum>;

/** What lies above what on the game screen. */
export const GameScreenZIndexEnum = {
  PlayingViewBackground: 0,
  SpectatingViewBackground: 0,
  RTCView: 1,
  InitReturn: 1,
  WebRTCReconnecting: 2,
  ZoomImage: 2,
  InGameControls: 3,
  InGameButtonsMenu: 5,
  RoundStartCountDownOverlay: 6,
  HoleCountDown: 7,
  ScoreCard: 8,
  WatchingText: 8,
} as const;

const { Unknown, Miss, OutOfBounds, SwitchTriggered, TimedOut, RobotTimedOut } = PuttResultTypeLocal;

/** `SwitchTriggered` is a holed putt. */
export const PuttResultType = Object.freeze({
  Unknown,
  Miss,
  OutOfBounds,
  SwitchTriggered,
  TimedOut,
  RobotTimedOut,
});
export type PuttResultType = NonNullable<PuttResult['resultType']>;

export const RobotMessageType = Object.freeze({ PuttStarted: 'P', YMoveComplete: 'Y' });

export type ControlsEnabledStatus = {
  actionControl: boolean;
  forceControl: { forceDown: boolean; forceUp: boolean };
  aimControl: { aimLeft: boolean; aimRight: boolean };
};

const allControls = (enabled: boolean): ControlsEnabledStatus => ({
  actionControl: enabled,
  forceControl: { forceDown: enabled, forceUp: enabled },
  aimControl: { aimLeft: enabled, aimRight: enabled },
});
export const ALL_CONTROLS_ENABLED = allControls(true);
export const ALL_CONTROLS_DISABLED = allControls(false);

export type BonusBall = { multiplier: number; ballColor: string };

export type GameState = {
  status: GameScreenStateEnum;
  /** The last result was shown long enough to go on to the next hole or turn. */
  hasWatchedResult: boolean;
  showMenuButton: boolean;
  showPointBurst: boolean;
  showPuttResult: boolean;
  showPrepText: boolean;
  puttResultText?: string[];
  /** On the current hole. */
  hasPutted: boolean;
  /** The next hole to be played. */
  previewHole?: HoleMetadataDTO;
  currentForceValueAfterReset: number;
  holeTimerStarted: boolean;
  /** With fractions. */
  secondsLeft: number;
  countingDown: boolean;
  controlsEnabledStatus: ControlsEnabledStatus;
  controlsVisible: boolean;
  gameMenuVisible: boolean;
  currentHoleMetadata?: HoleMetadataDTO;
  holeTimeBonus: number;
  elevationIsVisible: boolean;
  roundStartCountDownOverlayVisible: boolean;
  pointValue: number;
  /** At most one per hole. */
  puttResults: PuttResult[];
  currentPuttResultType?: PuttResultType;
  /** The robot has reported a putt since the screen opened. */
  puttStarted: boolean;
  /** From the top of the screen to that of the picture. */
  topGap: number;
  webRTCLayout?: LayoutRectangle;
  tapForceVisible: boolean;
  bonusBall?: BonusBall;
  isCancelling: boolean;
  goalHint?: GoalHint;
  roundAggregate?: RoundAggregate;
  showInitFallback: boolean;
};

export const initialGameReducerState: GameState = {
  status: GameScreenStateEnum.Init,
  hasWatchedResult: true,
  showMenuButton: false,
  showPointBurst: false,
  showPuttResult: false,
  showPrepText: false,
  hasPutted: false,
  currentForceValueAfterReset: 0,
  holeTimerStarted: false,
  secondsLeft: 0,
  countingDown: false,
  controlsEnabledStatus: ALL_CONTROLS_ENABLED,
  controlsVisible: true,
  gameMenuVisible: false,
  holeTimeBonus: 0,
  elevationIsVisible: false,
  roundStartCountDownOverlayVisible: false,
  pointValue: 0,
  puttResults: [],
  puttStarted: false,
  topGap: 0,
  tapForceVisible: false,
  isCancelling: false,
  showInitFallback: false,
};
