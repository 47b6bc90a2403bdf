import { ControlsTypeLocal, PuttResultTypeLocal, RobotTypeLocal, RoundTypeLocal } from '@/domain/LocalEnums';
import type { HoleMetadataDTO } from '@/domain/records/course';
import type { MultiplayerHoleResult, PuttResult, RobotPlayer, RoundAggregate } from '@/domain/records/round';
import { type GameState, initialGameReducerState } from './gameState';

// Valid records, so that a test names only what matters to it. Ids follow from the hole's number.

export const aHole = (more: Partial<HoleMetadataDTO> = {}): HoleMetadataDTO => ({
  id: `hole-${more.holeNumber ?? 1}`,
  holeNumber: 1,
  displayName: 'Low Tide',
  courseId: 'course',
  previewAssetUrls: [],
  robotType: RobotTypeLocal.Putter,
  timeoutSeconds: 45,
  isRefundableBeforePutt: true,
  imageRatioXY: 0.5625,
  aimControlConfig: { controlsType: ControlsTypeLocal.LeftRightArrows },
  forceControlConfig: { controlsType: ControlsTypeLocal.PowerMeterCrescent },
  actionControlConfig: {
    controlsType: ControlsTypeLocal.Circle,
    xPositionPercent: 0.5,
    yPositionPercent: 0.8,
    scalingFactor: 1,
  },
  ...more,
});

export const aRobotPlayer = (more: Partial<RobotPlayer> = {}): RobotPlayer => ({
  robotId: 'robot',
  playerId: 'me',
  roundId: 'round',
  hole: aHole(),
  isReady: true,
  minForce: 10,
  timeoutSeconds: 45,
  ...more,
});

export const aRoundAggregate = (more: Partial<RoundAggregate> = {}): RoundAggregate => ({
  id: 'round',
  updatedDate: '2030-01-01T12:00:00.000Z',
  round: { id: 'round', courseId: 'course', roundType: RoundTypeLocal.Solo },
  results: [],
  multiplayerHoleResults: [],
  robotViewers: [],
  ...more,
});

export const aPuttResult = (more: Partial<PuttResult> = {}): PuttResult => ({
  roundId: 'round',
  holeId: `hole-${more.holeNumber ?? 1}`,
  holeNumber: 1,
  resultType: PuttResultTypeLocal.SwitchTriggered,
  points: 100,
  timeBonus: 0,
  resultMessageArray: ['Hole', 'In One!'],
  ...more,
});

export const aMultiplayerHoleResult = (more: Partial<MultiplayerHoleResult> = {}): MultiplayerHoleResult => ({
  userId: 'rival',
  holeId: `hole-${more.holeNumber ?? 1}`,
  holeNumber: 1,
  points: 100,
  timeBonus: 0,
  score: 1,
  resultMessageArray: ['Hole', 'In One!'],
  ...more,
});

export const aGameState = (more: Partial<GameState> = {}): GameState => ({
  ...initialGameReducerState,
  ...more,
});
