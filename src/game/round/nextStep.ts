import { RobotViewerTypeLocal } from '@/domain/LocalEnums';
import type { HoleMetadataDTO } from '@/domain/records/course';
import type { RobotViewer } from '@/domain/records/round';
import { GameScreenStateEnum, type GameState } from './gameState';
import { playerAtRobot } from './Round';

/** All that decides where a round goes on. */
export type Facts = Pick<GameState, 'status' | 'hasWatchedResult' | 'previewHole' | 'roundAggregate'> & {
  isMatch: boolean;
  userId: string;
  isVideoConnected: boolean;
  /** The hole whose preview is up or was up last. */
  previewedHoleId: string | undefined;
  /** Its time is over or its ball is on the way. */
  isPlayed(holeId: string): boolean;
};

type NextStep =
  | { to: 'play' }
  | { to: 'watch'; viewer: RobotViewer }
  | { to: 'preview'; hole: HoleMetadataDTO }
  | { to: 'wait' };

const { Hidden, Spectating, PlayView } = RobotViewerTypeLocal;

export function nextStep(facts: Facts): NextStep {
  const { status, hasWatchedResult, previewHole, roundAggregate, isVideoConnected } = facts;
  const { robotViewers, currentPlayerDTO } = roundAggregate ?? {};
  const robotPlayer = playerAtRobot(roundAggregate, facts.userId);
  // What comes next never cuts short what was reached.
  if (!hasWatchedResult) return { to: 'wait' };

  const isReady = robotPlayer?.isReady && robotPlayer.hole && !facts.isPlayed(robotPlayer.hole.id);
  if (isReady && isVideoConnected) return { to: 'play' };

  const viewerOf = (type: RobotViewerTypeLocal) =>
    robotViewers?.find(({ robotViewerType }) => robotViewerType === type);
  const watching = viewerOf(Spectating);
  const isOthersTurn = facts.isMatch && currentPlayerDTO?.id !== facts.userId;
  if (watching && isOthersTurn && isVideoConnected) return { to: 'watch', viewer: watching };

  // Without a list of viewers nothing is known yet.
  const isBetweenTurns =
    robotViewers && (!robotViewers.length || (viewerOf(Hidden) && !viewerOf(PlayView) && !watching));
  const isUp = status === GameScreenStateEnum.HolePreview && previewHole?.id === facts.previewedHoleId;
  if (previewHole && isBetweenTurns && !isUp) {
    return { to: 'preview', hole: previewHole };
  }
  return { to: 'wait' };
}
