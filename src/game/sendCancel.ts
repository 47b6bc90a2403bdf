import { appStore } from '@/domain/atoms/appStore';
import { userIdAtom } from '@/domain/atoms/user';
import type { CancelRoundReasonEnumLocal } from '@/domain/LocalEnums';
import type { RoundAggregate } from '@/domain/records/round';
import { timeout } from '@/domain/utils/timeout';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { crashReports } from '@/platform/crashReports';
import { currentHoleHub } from '@/realtime/callHoleHub';
import { errorRecord } from '@/services/errorRecord';
import { finalRequest } from '@/services/final';
import { inTime } from '@/services/inTime';
import { MultiplayerAPI } from '@/services/MultiplayerAPI';
import { lookUpRound } from '@/shell/resumeRound';
import { groupNameOf } from './round/holeGroups';

const log = new ZbqLogger('sendCancel');

/** Long enough for the hub's next try to connect. */
const CANCEL_PATIENCE_MS = 5000;
const LOOK_EVERY_MS = 100;

type Cancel = {
  roundId: string | undefined;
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

function cancelByHub(groupName: string, { hasPutted, reason, isOver }: Cancel) {
  let isRepeat = false;
  return finalRequest(async () => {
    if (isRepeat) currentHoleHub()?.reconnect();
    isRepeat = true;
    const hub = await connectedHoleHub(isOver);
    return inTime(hub.clientRoundCancelV2(groupName, hasPutted, reason), CANCEL_PATIENCE_MS);
  });
}

/**
 * Gives a round up, and tells whether that has happened. Unanswered, the wish goes out once more, over a new socket;
 * then only the backend knows whether the round still runs.
 */
export async function sendCancel(cancel: Cancel) {
  const { roundId, roundAggregate, hasPutted, reason, isOver, matchOf } = cancel;
  const groupName = groupNameOf(roundAggregate);
  const request = matchOf ? MultiplayerAPI.cancelMatch(matchOf) : cancelByHub(groupName, cancel);
  const hasEnded = async (failure: unknown) => {
    if (isOver()) return true;
    reportFailure({ groupName, hasPutted, cancelReason: reason }, failure);
    const running = await lookUpRound(appStore.get(userIdAtom) ?? '', CANCEL_PATIENCE_MS);
    return running !== undefined && running?.id !== roundId;
  };
  try {
    await request.settle(hasEnded, { mayRepeat: () => !isOver(), trustsFirstLook: true });
    return true;
  } catch {
    return isOver();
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
