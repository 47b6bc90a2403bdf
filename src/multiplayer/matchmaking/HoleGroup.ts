import { callHoleHub } from '@/realtime/callHoleHub';

const join = (holeId: string) =>
  callHoleHub('ClientAddPlayerToHoleGroup', (hub) => hub.clientAddPlayerToHoleGroup(holeId));
const leave = (holeId: string) =>
  callHoleHub('ClientRemovePlayerFromHoleGroup', (hub) => hub.clientRemovePlayerFromHoleGroup(holeId));

/** Who waits for a hole hears of it in its group, and belongs to one at most. So moves wait for each other. */
export function createHoleGroup() {
  let moves: Promise<unknown> = Promise.resolve();
  let group: string | undefined;
  let isGone = false;

  return {
    moveTo(holeId: string | undefined) {
      moves = moves.then(async () => {
        const former = group;
        if (isGone || former === holeId) return;
        group = holeId;
        if (former) await leave(former);
        if (holeId) await join(holeId);
      });
    },

    /** A new connection belongs to no group yet. */
    rejoin(onJoined: () => void) {
      moves = moves.then(async () => {
        if (isGone || !group) return;
        await join(group);
        onJoined();
      });
    },

    /** The game goes on from there, so the player stays in the group. */
    end() {
      isGone = true;
    },
  };
}
