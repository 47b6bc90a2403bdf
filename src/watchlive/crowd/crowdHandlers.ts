import { PredictionOutcomeTypeLocal } from '@/domain/LocalEnums';
import type { HubOptions } from '@/realtime/useSignalRHub';
import { followBalance } from '@/services/useGetUserDataState';
import type { Watch } from '../watch/Watch';
import { closePrediction, takePredictionSummary } from './predictions/predict';

export const crowdHandlers = (watch: Watch): NonNullable<HubOptions['subscriptions']> => ({
  ConnectionHub_broadcastChatMessages: ({ chatMessages, isReplay }) => {
    if (!Array.isArray(chatMessages)) return;
    const { userId } = watch;
    watch.dispatch({ type: 'EVENT_broadcastIncoming', payload: { chatMessages, isReplay, userId } });
  },
  ConnectionHub_broadcastRemoveChatMessages: (payload) => {
    if (payload?.length) watch.dispatch({ type: 'EVENT_broadcastRemoveChatMessages', payload });
  },
  ConnectionHub_broadcastPredictionsEnabled: (payload) =>
    watch.dispatch({ type: 'EVENT_broadcastPredictionEnabled', payload }),
  ConnectionHub_broadcastAddPrediction: ({ id }) =>
    watch.dispatch({ type: 'EVENT_broadcastAddPrediction', payload: id }),
  ConnectionHub_broadcastPredictionSummary: (summary) => takePredictionSummary(watch, summary),
  ConnectionHub_broadcastClosePrediction: () => closePrediction(watch),
  ConnectionHub_broadcastCompletePrediction: (payload) => {
    if (payload.outcome === PredictionOutcomeTypeLocal.Cancel) followBalance();
    watch.dispatch({ type: 'EVENT_broadcastCompletePrediction', payload });
  },
  ConnectionHub_broadcastWinPrediction: (payload) =>
    watch.dispatch({ type: 'SET_predictionWinner', payload }),
  ConnectionHub_broadcastUserPredictionSuccess: (payload) => {
    watch.tellStake?.();
    watch.tellStake = undefined;
    watch.dispatch({ type: 'EVENT_broadcastUserPredictionSuccess', payload });
  },
  ConnectionHub_broadcastUserPredictionError: () =>
    watch.dispatch({ type: 'EVENT_broadcastUserPredictionError' }),
});
