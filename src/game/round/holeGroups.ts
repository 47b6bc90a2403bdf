import type { RobotPlayer, RoundAggregate } from '@/domain/records/round';
import { callHoleHub } from '@/realtime/callHoleHub';
import type { Round } from './Round';

// The hub knows two kinds of groups: a hole's, for those who wait for it, and that of one turn at its robot.

const nameOf = ({ robotId, hole, playerId }: RobotPlayer) => [robotId, hole?.id, playerId].join('-');

/** The group of the current turn; empty while there is none. */
export const groupNameOf = (roundAggregate: RoundAggregate | null | undefined) =>
  roundAggregate?.robotPlayer ? nameOf(roundAggregate.robotPlayer) : '';

function leavePuttedHoles({ puttedHoles }: Round) {
  for (const holeId of puttedHoles) {
    callHoleHub('ClientRemovePlayerFromHoleGroup', (hub) => hub.clientRemovePlayerFromHoleGroup(holeId));
  }
}

export function joinPreviewGroup(round: Round, holeId: string) {
  const former = round.previewedHoleId;
  round.previewedHoleId = holeId;
  leavePuttedHoles(round);
  if (former && former !== holeId && !round.puttedHoles.has(former)) {
    callHoleHub('ClientRemovePlayerFromHoleGroup', (hub) => hub.clientRemovePlayerFromHoleGroup(former));
  }
  return callHoleHub('ClientAddPlayerToHoleGroup', (hub) => hub.clientAddPlayerToHoleGroup(holeId));
}

function leavePreviewGroup(round: Round, holeId: string) {
  leavePuttedHoles(round);
  return callHoleHub('ClientRemovePlayerFromHoleGroup', (hub) => hub.clientRemovePlayerFromHoleGroup(holeId));
}

export function joinPlayingGroup({ playingGroups }: Round, robotPlayer: RobotPlayer) {
  const name = nameOf(robotPlayer);
  playingGroups.add(name);
  return callHoleHub('ClientAddPlayerToGroup', (hub) => hub.clientAddPlayerToGroup(name));
}

export async function leavePreviousPlayingGroups({ playingGroups, state }: Round) {
  const current = groupNameOf(state.roundAggregate);
  const previous = [...playingGroups].filter((name) => name !== current);
  for (const name of previous) playingGroups.delete(name);
  for (const name of previous) {
    await callHoleHub('ClientRemovePlayerFromGroup', (hub) => hub.clientRemovePlayerFromGroup(name));
  }
}

/** From now on the player's time runs. */
export async function startHoleTime(round: Round, robotPlayer: RobotPlayer, isDropped = () => false) {
  const { hole } = robotPlayer;
  if (!hole) return;
  await leavePreviewGroup(round, hole.id);
  if (isDropped()) return;
  await callHoleHub('ClientStartHoleTimeout', (hub) =>
    hub.clientStartHoleTimeout(nameOf(robotPlayer), hole, robotPlayer),
  );
  if (!isDropped()) await leavePreviousPlayingGroups(round);
}
