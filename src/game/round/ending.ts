import { serverTextDictAtom } from '@/domain/atoms/app';
import { appStore } from '@/domain/atoms/appStore';
import { CancelRoundReasonEnumLocal } from '@/domain/LocalEnums';
import type { HoleHubEvents } from '@/domain/records/hubs';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { capitalizeEachWord } from '@/domain/utils/text';
import { timeout } from '@/domain/utils/timeout';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { appState } from '@/platform/appState';
import { crashReports } from '@/platform/crashReports';
import { currentHoleHub } from '@/realtime/callHoleHub';
import { AnalyticEventName } from '@/services/AnalyticEventName';
import { errorRecord } from '@/services/errorRecord';
import { inTime } from '@/services/inTime';
import { MultiplayerAPI } from '@/services/MultiplayerAPI';
import { trackEvent } from '@/services/useTrackAnalyticEvent';
import { Sounds } from '@/ui/Sounds';
import { groupNameOf, leavePreviousPlayingGroups } from './holeGroups';
import type { Round } from './Round';
import { feesOf } from './resultParams';

const log = new ZbqLogger('GameScreenV3');

/** Long enough for the hub's next try to connect. */
const CANCEL_PATIENCE_MS = 5000;
const LOOK_EVERY_MS = 100;

/** Happens once, however often the backend repeats itself. */
function leave(round: Round, hasCancelled: boolean, hasRoundAggregateError = false) {
  if (round.hasLeft) return;
  round.hasLeft = true;
  round.openResults(hasCancelled, hasRoundAggregateError);
}

export function leaveCompleted(round: Round) {
  if (round.end === 'cancelled') return;
  round.end = 'completed';
  leavePreviousPlayingGroups(round);
  leave(round, false);
}

export function leaveCancelled(round: Round, hasRoundAggregateError = false) {
  if (round.end) return;
  round.end = 'cancelled';
  leave(round, true, hasRoundAggregateError);
}

export function completeRound(round: Round, completedId: string) {
  if (round.end || completedId !== round.id) return;
  leavePreviousPlayingGroups(round);
  round.end = 'completed';
  // An open menu would offer to cancel what is already won.
  round.dispatch({ type: 'EVENT_broadcastRoundCompleted' });
  round.timers.start('roundCompleted', () => leave(round, false));
}

const trackCancelled = (round: Round, reason: CancelRoundReasonEnumLocal) =>
  trackEvent(AnalyticEventName.Round_Cancelled, {
    roundId: round.id,
    numberOfPutts: round.numberOfPutts,
    cancelReason: CancelRoundReasonEnumLocal[reason],
    ...feesOf(round),
  });

/** The player reads why, and leaves for the results by the dialog's button. */
export function announceEnd(round: Round, desc: string, reason: CancelRoundReasonEnumLocal) {
  if (round.end) return;
  round.end = 'cancelled';
  // Phones show one dialog at a time: this one would wait behind an open menu or the slopes.
  round.dispatch({ type: 'SET_gameMenuVisible', payload: false });
  round.dispatch({ type: 'SET_elevationIsVisible', payload: false });
  const title = appStore.get(serverTextDictAtom)[ServerTextKey.WHOOPS];
  round.notice({ ending: { title, desc } });
  trackCancelled(round, reason);
}

export function closeAnnouncement(round: Round) {
  round.notice({ ending: undefined });
  leave(round, true);
}

const { OpponentResigned, AdminCancelled, UserRoundsController } = CancelRoundReasonEnumLocal;

export function cancelledByBackend(
  round: Round,
  { details: { cancelRoundReason, cancelledByUserId } }: HoleHubEvents['broadcastRoundCancelledv2'],
) {
  if (round.end) return;
  if (cancelRoundReason === OpponentResigned && cancelledByUserId !== round.userId) {
    const texts = appStore.get(serverTextDictAtom);
    const lines = [texts[ServerTextKey.OPPONENT_RESIGNED], texts[ServerTextKey.YOU_WON]];
    round.end = 'completed';
    round.dispatch({
      type: 'EVENT_opponentResigned',
      payload: { puttResultText: lines.map(capitalizeEachWord) },
    });
    round.dispatch({ type: 'SET_gameMenuVisible', payload: false });
    if (appState.current() === 'active') round.playSound(Sounds.FailureMedium);
    round.timers.start('opponentResigned', () => leave(round, false));
  } else if (cancelRoundReason === AdminCancelled || cancelRoundReason === UserRoundsController) {
    round.isCancelledByServer = true;
    leaveCancelled(round);
  }
}

/** A hub that is just reconnecting gets the chance to do so: leaving the screen stops it with all that waits. */
async function connectedHoleHub(round: Round) {
  const end = Date.now() + CANCEL_PATIENCE_MS;
  for (; !round.hasLeft && Date.now() < end; await timeout(LOOK_EVERY_MS)) {
    const hub = currentHoleHub();
    if (hub?.hubConnection.state === 'Connected') return hub;
  }
  throw new Error('The hole hub is not connected');
}

async function sendCancel(round: Round, reason: CancelRoundReasonEnumLocal) {
  if (round.isMatch) return inTime(MultiplayerAPI.cancelMatch(round.userId));
  const hub = await connectedHoleHub(round);
  if (round.end) return;
  const { roundAggregate, hasPutted } = round.state;
  return inTime(hub.clientRoundCancelV2(groupNameOf(roundAggregate), hasPutted, reason), CANCEL_PATIENCE_MS);
}

/** The player's own wish. A round that ends by itself meanwhile keeps that end. */
export async function cancelRound(round: Round, reason: CancelRoundReasonEnumLocal) {
  if (round.end || round.state.isCancelling) return;
  round.dispatch({ type: 'EVENT_userCancelling' });
  trackCancelled(round, reason);
  try {
    await sendCancel(round, reason);
  } catch (error) {
    log.error('clientRoundCancelV2 failed', errorRecord(error));
    reportFailedCancel(round, reason, error);
  }
  leaveCancelled(round);
}

function reportFailedCancel(round: Round, reason: CancelRoundReasonEnumLocal, error: unknown) {
  const name = 'clientRoundCancelV2-error';
  const record = errorRecord(error);
  crashReports.notify(new Error(name), {
    context: name,
    severity: 'error',
    metadata: {
      errorData: {
        groupName: groupNameOf(round.state.roundAggregate),
        hasPutted: round.state.hasPutted,
        cancelReason: reason,
        errorStringified: JSON.stringify(record),
        error: record,
        holeHubConnectionState: currentHoleHub()?.hubConnection.state,
      },
    },
  });
}
