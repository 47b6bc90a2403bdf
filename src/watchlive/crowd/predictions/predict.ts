import { appStore } from '@/domain/atoms/appStore';
import { userTokensAtom } from '@/domain/atoms/user';
import type { PredictionChoice, PredictionSummaryDTO } from '@/domain/records/hubs';
import { areEqualObjects } from '@/domain/utils/objects';
import { callConnectionHub } from '../../watch/groups';
import { after, type Watch } from '../../watch/Watch';
import { openTokenShop } from '../tokenShop';

const RESULT_STAYS_MS = 3000;
const PANEL_DELAY_MS = 1000;

export function takePredictionSummary(watch: Watch, summary: PredictionSummaryDTO) {
  const { predictionSummary, decidedId, predictionComplete: result } = watch.state;
  if (summary.id === decidedId || areEqualObjects(summary, predictionSummary)) return;
  watch.dispatch({ type: 'EVENT_broadcastPredictionSummary', payload: summary });
  if (result && result !== watch.fadingResult) {
    watch.fadingResult = result;
    after(watch, RESULT_STAYS_MS, () =>
      watch.dispatch({ type: 'EVENT_predictionResultsTimer', payload: result }),
    );
  }
  if (watch.hasShownPredictions) return;
  watch.hasShownPredictions = true;
  after(watch, PANEL_DELAY_MS, () => {
    // Not in place of what the player has opened.
    if (watch.state.visibleChatContainer === 'none')
      watch.dispatch({ type: 'SET_visibleChatContainer', payload: 'prediction' });
  });
}

/** Votes on the prediction that the player saw. The answer comes from the hub by itself. */
export async function predict(watch: Watch, choice: PredictionChoice) {
  const { predictionSummary: summary, predictionClose, pendingVote, userPrediction } = watch.state;
  const { predictionId } = choice;
  if (summary?.id !== predictionId || predictionClose || pendingVote === predictionId) return;
  const fee = summary.tokenStakeAmount ?? 0;
  const balance = appStore.get(userTokensAtom);
  if (balance < fee && !userPrediction) {
    openTokenShop(watch, { fee, balance });
    return;
  }
  watch.dispatch({ type: 'SET_pendingVote', payload: predictionId });
  const isSent = await callConnectionHub((hub) => hub.clientAddUserPrediction(choice));
  if (!isSent) watch.dispatch({ type: 'EVENT_votingFailed', payload: predictionId });
}
