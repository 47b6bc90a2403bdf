import { StorageHelper } from '@/services/storage';

const DAY_MS = 24 * 60 * 60 * 1000;

/** Whether to ask for feedback after this round. Asking counts, whatever the player then does. */
export function checkFeedbackStatus(hasCancelled: boolean) {
  const last = StorageHelper.getFeedbackStatus();
  const isDue = !last || hasCancelled || Date.now() - Date.parse(last.lastCollectAttempt) > DAY_MS;
  if (isDue) StorageHelper.setFeedbackStatus({ lastCollectAttempt: new Date() });
  return { isDue, lastRoundWasCancelled: !!last && hasCancelled };
}
