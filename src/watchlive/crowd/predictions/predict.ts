import { appStore } from '@/domain/atoms/appStore';
import { userTokensAtom } from '@/domain/atoms/user';
import type { PredictionChoice, PredictionSummaryDTO } from '@/domain/records/hubs';
import { areEqualObjects } from '@/domain/utils/objects';
import { askUntil } from '@/services/askUntil';
import { beginChange } from '@/services/justTold';
import { getUserDataState } from '@/services/useGetUserDataState';
import { callConnectionHub } from '../../watch/groups';
import { after, type Watch } from '../../watch/Watch';
import { openTokenShop } from '../tokenShop';

const RESULT_STAYS_MS = 3000;
const PANEL_DELAY_MS = 1000;
const VOTE_PATIENCE_MS = 5000;
/** No ball rolls for as long. */
const RESULT_PATIENCE_MS = 180_000;

export function takePredictionSummary(watch: Watch, summary: PredictionSummaryDTO) {
  const { predictionSummary, decidedId, predictionComplete } = watch.state;
  if (summary.id === decidedId || areEqualObjects(summary, predictionSummary)) return;
  watch.dispatch({ type: 'EVENT_broadcastPredictionSummary', payload: summary });
  const result = predictionComplete?.predictionId;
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

/** A result that nobody hears doesn't keep the panel from the next prediction. */
export function closePrediction(watch: Watch) {
  const { predictionId, decidedId } = watch.state;
  if (!predictionId || predictionId === decidedId) return;
  watch.dispatch({ type: 'SET_predictionClose', payload: true });
  after(watch, RESULT_PATIENCE_MS, () => {
    if (watch.state.predictionId !== predictionId || watch.state.decidedId === predictionId) return;
    watch.dispatch({ type: 'EVENT_predictionUnheard', payload: predictionId });
    void getUserDataState();
  });
}

/** Votes on the prediction that the player saw. The answer comes from the hub by itself. */
export async function predict(watch: Watch, choice: PredictionChoice) {
  const { predictionSummary: summary, predictionClose, pendingVote, userPrediction } = watch.state;
  const { predictionId } = choice;
  if (summary?.id !== predictionId || predictionClose || pendingVote === predictionId) return;
  const fee = summary.tokenStakeAmount ?? 0;
  const balance = appStore.get(userTokensAtom);
  if (!userPrediction && balance < fee) {
    openTokenShop(watch, { fee, balance });
    return;
  }
  watch.dispatch({ type: 'SET_pendingVote', payload: predictionId });
  // One stake is taken for each prediction: a changed vote is free.
  const tellBalance = beginChange();
  watch.tellStake = userPrediction ? undefined : () => tellBalance({ tokens: -fee });
  const isPaid = () => fee > 0 && !userPrediction && appStore.get(userTokensAtom) === balance - fee;
  const isSent = await callConnectionHub((hub) => hub.clientAddUserPrediction(choice));
  const findOut = async () => {
    const isPending = () => watch.state.pendingVote === predictionId;
    const look = async () => {
      await getUserDataState();
      return isPaid();
    };
    // Without an answer the vote counts as lost.
    await askUntil(look, { isWanted: isPending }).catch(() => {});
    if (!isPending()) return;
    if (isPaid()) watch.dispatch({ type: 'EVENT_broadcastUserPredictionSuccess', payload: choice });
    else watch.dispatch({ type: 'EVENT_votingFailed', payload: predictionId });
  };
  if (isSent) after(watch, VOTE_PATIENCE_MS, () => void findOut());
  else await findOut();
}
