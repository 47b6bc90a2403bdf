import type { PlayingStatus } from '@/domain/records/hubs';
import type { WatchLiveState } from '../../watch/watchLiveReducer';

type Situation = Pick<
  WatchLiveState,
  | 'isInGame'
  | 'courseAggregateView'
  | 'playingStatus'
  | 'inPriorityQueue'
  | 'prioModalVisible'
  | 'shouldPromptExit'
  | 'prioLoading'
  | 'priorityQueueError'
>;

/** The player could move ahead: waits far enough behind, and there is room in the lane. */
function isOfUse({ courseAggregateView, playingStatus }: Situation) {
  const { priorityQueueFee, maxPriorityQueueLength, minQueueLengthToJoinPriority } =
    courseAggregateView?.course ?? {};
  return (
    !!playingStatus?.canAdvanceWithPriority &&
    priorityQueueFee != null &&
    maxPriorityQueueLength != null &&
    minQueueLengthToJoinPriority != null &&
    playingStatus.callerPosition >= minQueueLengthToJoinPriority &&
    (playingStatus.priorityQueueLength ?? 0) < maxPriorityQueueLength
  );
}

export const canOfferFastLane = (state: Situation) =>
  state.isInGame && !state.inPriorityQueue && !!state.playingStatus?.callerPosition && isOfUse(state);

/** Not while the player pays for it, or reads what came of that. */
export const hasToWithdrawFastLane = (state: Situation) =>
  state.prioModalVisible &&
  !state.shouldPromptExit &&
  !state.prioLoading &&
  !state.priorityQueueError &&
  !state.inPriorityQueue &&
  !isOfUse(state);

/** The player has moved up, the lane has one more, and can't be joined again. */
export const hasJoinedLane = (before: PlayingStatus | undefined, now: PlayingStatus | undefined) =>
  !!before &&
  !!now &&
  !now.canAdvanceWithPriority &&
  now.callerPosition < before.callerPosition &&
  (now.priorityQueueLength ?? 0) > (before.priorityQueueLength ?? 0);
