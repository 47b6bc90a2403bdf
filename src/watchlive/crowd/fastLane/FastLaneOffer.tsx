import { useAtomValue } from 'jotai';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { useWatchState } from '../../watch/useWatchState';
import type { Watch } from '../../watch/Watch';
import { PriorityQueueResponsesEnum } from '../crowdReducer';
import { declineFastLane, joinFastLane } from './joinFastLane';
import { PriorityQueuePrompt } from './PriorityQueuePrompt';
import { useFastLaneOffer } from './useFastLaneOffer';

export function FastLaneOffer({ watch }: { watch: Watch }) {
  useFastLaneOffer(watch);
  const state = useWatchState(
    watch,
    'courseAggregateView',
    'prioModalVisible',
    'prioLoading',
    'priorityQueueError',
    'inPriorityQueue',
    'shouldPromptExit',
    'priorityQueueResponse',
  );
  const texts = useAtomValue(serverTextDictAtom);
  if (!state.prioModalVisible) return null;
  return (
    <PriorityQueuePrompt
      cost={state.courseAggregateView?.course.priorityQueueFee ?? 0}
      onConfirm={() => void joinFastLane(watch)}
      onDecline={() => declineFastLane(watch)}
      loading={state.prioLoading}
      error={state.priorityQueueError}
      isJoined={state.inPriorityQueue}
      animationCallback={() => watch.dispatch({ type: 'SET_shouldPromptExit', payload: true })}
      shouldExit={state.shouldPromptExit}
      onExitComplete={() => watch.dispatch({ type: 'EVENT_priorityExitComplete' })}
      promptShowDelay={state.priorityQueueResponse === PriorityQueueResponsesEnum.Declined ? 0 : undefined}
      serverTextDict={texts}
    />
  );
}
