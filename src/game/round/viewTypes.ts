import type { LayoutRectangle } from 'react-native';
import type { SharedValue } from 'react-native-reanimated';
import type { ServerTextDict } from '@/domain/defaultServerText';
import type { RoundTypeLocal } from '@/domain/LocalEnums';
import type { ControlsConfig, Course, HoleMetadataDTO, HoleViewModel } from '@/domain/records/course';
import type { GoalHint, PlayingStatus } from '@/domain/records/hubs';
import type { MultiplayerHoleResult, PuttResult } from '@/domain/records/round';
import type { BonusBall, ControlsEnabledStatus, PuttResultType } from './gameState';

export type ScoreTotal = { currentUserScore: number; opponentScore: number };

/** Which controls a hole has, and where they stand on its picture. */
export type CurrentHoleControls = {
  /** Width over height of the hole's picture. */
  imageRatioXY: number;
  actionControlConfig?: ControlsConfig | null;
  forceControlConfig?: ControlsConfig | null;
  aimControlConfig?: ControlsConfig | null;
  targetingGuideConfig?: ControlsConfig | null;
};

export const AvailableGestures = { TAP: 'tap', LONG_PRESS: 'longPress' } as const;
export type AvailableGestures = (typeof AvailableGestures)[keyof typeof AvailableGestures];

type ControlInputs = {
  currentHoleControls: CurrentHoleControls;
  /** None until the picture was laid out. */
  webRTCLayout?: LayoutRectangle;
  controlsEnabledStatus: ControlsEnabledStatus;
  tapForceVisible: boolean;
  elevationIsVisible: boolean;
  forceMinimum?: number;
  forceMaximum?: number;
  currentForceValueAfterReset: number;
  shouldRenderPuttTutorial: boolean;
  goalHint?: GoalHint;
  managedForceValue?: SharedValue<number>;
  forceAimEnabledGestures?: readonly AvailableGestures[];
  /** 1 for the left arrow, -1 for the right one. */
  handleAimNudge(step: number): void;
  handleAimLongPressStart(speed: number): void;
  handleAimLongPressComplete(): void;
  handleTapForceLongPressStart?(): void;
  handleTapForceLongPressComplete?(): void;
  handleTapForceTapComplete?(): void;
  tapForceDispatch(force: number): void;
};

export type InGameControlsViewProps = ControlInputs & { onTapPutt(): void };

/** What both layers over the live picture show, one's own turn and the opponent's. */
type TurnInputs = {
  topGap: number;
  holeCountDownVisible: boolean;
  /** With fractions. */
  secondsLeft: number;
  currentHoleMaxTime: number;
  isCountingDown: boolean;
  puttResultText?: readonly string[];
  showPuttResult: boolean;
  pointValue: number;
  holeTimeBonus: number;
  showPointBurst: boolean;
};

export type PlayingViewProps = TurnInputs &
  ControlInputs & {
    serverTextDict: ServerTextDict;
    controlsUIVisible: boolean;
    holeNumber?: number | null;
    selectedInTheHoleAnimationIndex: number;
    /** Asks for the short countdown. */
    holeTimerStarted: boolean;
    roundStartCountDownOverlayVisible: boolean;
    onCompleteRoundStartCount(): void;
    currentPuttResultType?: PuttResultType;
    currentTimeBonusType?: HoleMetadataDTO['timeBonusType'];
    bonusBall?: BonusBall | null;
    shouldAnimateBonusBall: boolean;
    onBonusBallAnimationComplete(): void;
    /** The tutorial has none. */
    scoreTotal?: ScoreTotal;
    singleHole?: boolean;
    roundType?: RoundTypeLocal | null;
    onPutt(): void;
  };

export type SpectatingViewProps = TurnInputs & {
  scoreTotal: ScoreTotal;
  opponentUsername: string;
  showPrepText: boolean;
};

/** The holes of a match come without the player's instant wins. */
export type PreviewedHole = HoleMetadataDTO & Partial<Pick<HoleViewModel, 'userInstantWins'>>;

export type HolePreviewV3Props = {
  /** In playing order; a match's holes may share their numbers. */
  holeViewModelList: readonly PreviewedHole[];
  courses: readonly Course[];
  singlePlayerHoleResults: readonly PuttResult[];
  multiplayerHoleResults: readonly MultiplayerHoleResult[];
  status?: PlayingStatus;
  /** Where the countdown starts before a status has come. */
  holePreviewDelaySeconds: number;
  score: number;
  roundType?: RoundTypeLocal | null;
  getPlayingStatus(holeId?: string): void;
};

export type InGameButtonsViewProps = {
  /** From the screen's top to the menu button. */
  top: number;
  /** From the screen's bottom to the slope button. */
  topGap: number;
  shouldMenuButtonVisible: boolean;
  gameMenuToggle(): void;
  topographyButtonVisible: boolean;
  hasTopography: boolean;
  onPressTopographyButton(): void;
};

export type GameMenuModalProps = {
  isVisible: boolean;
  /** What leaving costs now. */
  type: 'preround' | 'refundable' | 'non-refundable';
  roundType?: RoundTypeLocal | null;
  isCancelling: boolean;
  onClose(): void;
  onCancelRound(): void;
};
