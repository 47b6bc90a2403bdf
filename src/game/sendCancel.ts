import type { CancelRoundReasonEnumLocal } from '@/domain/LocalEnums';
import type { RoundAggregate } from '@/domain/records/round';
import { timeout } from '@/domain/utils/timeout';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { crashReports } from '@/platform/crashReports';
import { currentHoleHub } from '@/realtime/callHoleHub';
import { errorRecord } from '@/services/errorRecord';
import { inTime } from '@/services/inTime';
import { MultiplayerAPI } from '@/services/MultiplayerAPI';
import { groupNameOf } from './round/holeGroups';

const log = new ZbqLogger('sendCancel');

/** Long enough for the hub's next try to connect. */
const CANCEL_PATIENCE_MS = 5000;
const LOOK_EVERY_MS = 100;

type Cancel = {
  roundAggregate: RoundAggregate | null | undefined;
  hasPutted: boolean;
  reason: CancelRoundReasonEnumLocal;
  /** The round has ended by itself meanwhile. */
  isOver: () => boolean;
  /** Gives up the match that this player is in. */
  matchOf?: string;
};

/** A hub that is just reconnecting gets the chance to do so: leaving the screen stops it with all that waits. */
async function connectedHoleHub(isOver: () => boolean) {
  const end = Date.now() + CANCEL_PATIENCE_MS;
  for (; !isOver() && Date.now() < end; await timeout(LOOK_EVERY_MS)) {
    const hub = currentHoleHub();
    if (hub?.hubConnection.state === 'Connected') return hub;
  }
  throw new Error('The hole hub is not connected');
}

/** Gives a round up. Never rejects: the player leaves it all the same. */
export async function sendCancel({ roundAggregate, hasPutted, reason, isOver, matchOf }: Cancel) {
  const groupName = groupNameOf(roundAggregate);
  try {
    if (matchOf) {
      await inTime(MultiplayerAPI.cancelMatch(matchOf));
      return;
    }
    const hub = await connectedHoleHub(isOver);
    if (isOver()) return;
    await inTime(hub.clientRoundCancelV2(groupName, hasPutted, reason), CANCEL_PATIENCE_MS);
  } catch (error) {
    if (isOver()) return;
    reportFailure({ groupName, hasPutted, cancelReason: reason }, error);
  }
}

function reportFailure(attempt: object, error: unknown) {
  const name = 'clientRoundCancelV2-error';
  const record = errorRecord(error);
  log.error(name, record);
  crashReports.notify(new Error(name), {
    context: name,
    severity: 'error',
    metadata: {
      errorData: {
        ...attempt,
        errorStringified: JSON.stringify(record),
        error: record,
        holeHubConnectionState: currentHoleHub()?.hubConnection.state,
      },
    },
  });
}
