import { useEffect } from 'react';
import { GetRandomSound, SoundCategories } from '@/ui/Sounds';
import { useSoundPlayer } from '@/ui/useSoundPlayer';
import { useWatchState } from '../../watch/useWatchState';
import { after, type Watch } from '../../watch/Watch';
import { PriorityQueueResponsesEnum } from '../crowdReducer';
import { canOfferFastLane, hasToWithdrawFastLane } from './fastLaneRules';
import { DEFAULT_PROMPT_SHOW_DELAY } from './PriorityQueuePrompt';

const SOUND_AHEAD_MS = 100;
const SUCCESS_SOUND_DELAY_MS = 200;

/** Offers the fast lane to whoever can use it, and takes the offer back once it is of no use. */
export function useFastLaneOffer(watch: Watch) {
  const { playSound } = useSoundPlayer();
  const state = useWatchState(
    watch,
    'isInGame',
    'courseAggregateView',
    'playingStatus',
    'inPriorityQueue',
    'prioModalVisible',
    'shouldPromptExit',
    'prioLoading',
    'priorityQueueResponse',
    'priorityQueueError',
  );
  const { Not_Responded } = PriorityQueueResponsesEnum;
  const opens =
    !state.prioModalVisible && state.priorityQueueResponse === Not_Responded && canOfferFastLane(state);
  const { inPriorityQueue } = state;
  const leaves = hasToWithdrawFastLane(state);

  useEffect(() => {
    if (!opens) return;
    watch.dispatch({ type: 'SET_prioModalVisible', payload: true });
    if (watch.hasHeardOffer) return;
    watch.hasHeardOffer = true;
    after(watch, DEFAULT_PROMPT_SHOW_DELAY - SOUND_AHEAD_MS, () => {
      void playSound(GetRandomSound(SoundCategories.Alert));
    });
  }, [watch, opens, playSound]);
  useEffect(() => {
    if (!inPriorityQueue) return;
    after(watch, SUCCESS_SOUND_DELAY_MS, () => {
      void playSound(GetRandomSound(SoundCategories.PurchaseSuccess));
    });
  }, [watch, inPriorityQueue, playSound]);
  useEffect(() => {
    if (leaves) watch.dispatch({ type: 'SET_shouldPromptExit', payload: true });
  }, [watch, leaves]);
}
