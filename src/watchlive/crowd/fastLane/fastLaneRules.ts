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

/** Not while the player pays for it. */
export const hasToWithdrawFastLane = (state: Situation) =>
  state.prioModalVisible &&
  !state.shouldPromptExit &&
  !state.prioLoading &&
  !state.inPriorityQueue &&
  !isOfUse(state);
