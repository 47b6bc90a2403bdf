import { RESET } from 'jotai/utils';
import { appStore } from '@/domain/atoms/appStore';
import { mediaProviderClientChannelsAtom } from '@/domain/atoms/courses';
import { CancelRoundReasonEnumLocal, RoundTypeLocal } from '@/domain/LocalEnums';
import { NavigationService } from '@/domain/NavigationService';
import { timeout } from '@/domain/utils/timeout';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { multiplayerResultsScreenParams, resultScreenParams } from '@/game/resultParams';
import type { RoundEnd } from '@/game/roundEnds';
import { sendCancel } from '@/game/sendCancel';
import { RTMP_DELAY_BEFORE_UNMOUNT_MS } from '@/platform/streamTiming';
import { HubConnectionManager } from '@/realtime/HubConnectionManager';
import { AnalyticEventName } from '@/services/AnalyticEventName';
import { errorRecord } from '@/services/errorRecord';
import { inTime } from '@/services/inTime';
import { trackEvent } from '@/services/useTrackAnalyticEvent';
import type { Watch } from './Watch';

const log = new ZbqLogger('WatchLiveScreenV2');
const CLOSING_PATIENCE_MS = 2000;

const unlessStuck = async (closing: Promise<unknown>) => {
  try {
    await inTime(closing, CLOSING_PATIENCE_MS);
  } catch (error) {
    log.error('closing took too long or failed', errorRecord(error));
  }
};

/** Both at once: a hub that is stopped later may be that of the next screen. */
export async function closeVideo({ webRtc }: Watch) {
  appStore.set(mediaProviderClientChannelsAtom, RESET);
  await unlessStuck(Promise.all([webRtc.closeConnectionsAndReset(), webRtc.stopWebRtcSignallingHub()]));
}

/** Nothing of the round is left behind. */
async function letGo(watch: Watch) {
  watch.stopStream();
  await timeout(RTMP_DELAY_BEFORE_UNMOUNT_MS);
  const holeHubStopped = HubConnectionManager.getInstance().stopAllConnectionsOfType('HoleHub');
  await Promise.all([unlessStuck(holeHubStopped), closeVideo(watch)]);
}

export async function leaveForResults(watch: Watch, end: RoundEnd) {
  const { courseAggregateView } = watch.state;
  const roundAggregate = watch.state.roundAggregate ?? { id: '' };
  if (watch.hasLeft) return;
  watch.hasLeft = true;
  await letGo(watch);
  const round = {
    id: roundAggregate.id,
    numberOfPutts: 0,
    isCancelledByServer: !!end.isCancelledByServer,
    params: {
      roundAggregate,
      courses: courseAggregateView ? [courseAggregateView.course] : [],
      isResumingRound: false,
      matchHoleMetaData: [],
      isGlobalWatchCam: watch.isGlobalWatchCam,
    },
  };
  const ending = [round, end.hasCancelled, !!end.hasRoundAggregateError] as const;
  const isMatch = roundAggregate.round?.roundType === RoundTypeLocal.Multiplayer;
  const results = isMatch
    ? { name: 'MultiplayerResultsScreen', params: multiplayerResultsScreenParams(...ending) }
    : { name: 'ResultScreen', params: resultScreenParams(...ending) };
  NavigationService.reset({ index: 0, routes: [results] });
}

/**
 * The round may still run, so the player waits on for it. The next try leaves whatever comes: iPhones know no other way
 * out.
 */
function tellNotCancelled(watch: Watch) {
  watch.hasHeardOfFailure = true;
  // The menu that was pressed must not show again behind the notice.
  watch.dispatch({ type: 'SET_gameMenuVisible', payload: false });
  watch.dispatch({ type: 'SET_multiplayerLeaveModalVisible', payload: false });
  watch.dispatch({ type: 'SET_hasLeaveFailed', payload: true });
  watch.dispatch({ type: 'SET_isCancelling', payload: false });
}

/** The player gives up the place in the queue. */
export async function cancelQueuedRound(watch: Watch) {
  if (watch.state.isCancelling || watch.hasLeft) return;
  watch.dispatch({ type: 'SET_isCancelling', payload: true });
  const reason = CancelRoundReasonEnumLocal.WatchCamQueueUserCancel;
  void trackEvent(AnalyticEventName.Round_Cancelled, {
    roundId: watch.roundId,
    numberOfPutts: 0,
    cancelReason: CancelRoundReasonEnumLocal[reason],
  });
  const { roundAggregate } = watch.state;
  const { roundId } = watch;
  const isOver = () => watch.hasLeft;
  const isCancelled = await sendCancel({ roundId, roundAggregate, hasPutted: false, reason, isOver });
  if (isCancelled || watch.hasHeardOfFailure) {
    await leaveForResults(watch, { hasCancelled: true });
    return;
  }
  tellNotCancelled(watch);
}

export async function leaveMatch(watch: Watch, goBack: () => void) {
  if (watch.state.isCancelling || watch.hasLeft) return;
  watch.dispatch({ type: 'SET_isCancelling', payload: true });
  const reason = CancelRoundReasonEnumLocal.WatchCamQueueUserCancel;
  const { roundAggregate } = watch.state;
  const { roundId, userId: matchOf } = watch;
  const cancel = { roundId, roundAggregate, hasPutted: false, reason, isOver: () => false, matchOf };
  if (!(await sendCancel(cancel)) && !watch.hasHeardOfFailure) return tellNotCancelled(watch);
  await letGo(watch);
  goBack();
}
