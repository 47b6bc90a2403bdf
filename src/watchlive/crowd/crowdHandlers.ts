import type { HubOptions } from '@/realtime/useSignalRHub';
import type { Watch } from '../watch/Watch';

export const crowdHandlers = (watch: Watch): NonNullable<HubOptions['subscriptions']> => ({
  ConnectionHub_broadcastPredictionsEnabled: (payload) =>
    watch.dispatch({ type: 'EVENT_broadcastPredictionEnabled', payload }),
});
