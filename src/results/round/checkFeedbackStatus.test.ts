import { StorageHelper } from '@/services/storage';
import { checkFeedbackStatus } from './checkFeedbackStatus';

const HOUR = 3_600_000;
const due = { isDue: true, lastRoundWasCancelled: false };
const notDue = { isDue: false, lastRoundWasCancelled: false };

test('the first round ever asks for feedback, and does not hold a cancellation against the player', () => {
  expect(checkFeedbackStatus(true)).toEqual(due);
  expect(checkFeedbackStatus(true)).toEqual({ isDue: true, lastRoundWasCancelled: true });
});

test.each([
  ['25 hours ago', new Date(Date.now() - 25 * HOUR), due],
  ['23 hours ago', new Date(Date.now() - 23 * HOUR), notDue],
  ['at no readable date', 'someday' as unknown as Date, notDue],
])('after a completed round, when last asked %s', (_case, lastCollectAttempt, answer) => {
  StorageHelper.setFeedbackStatus({ lastCollectAttempt });
  const before = StorageHelper.getFeedbackStatus();
  expect(checkFeedbackStatus(false)).toEqual(answer);
  const wasRecorded = StorageHelper.getFeedbackStatus()?.lastCollectAttempt !== before?.lastCollectAttempt;
  expect(wasRecorded).toBe(answer.isDue);
});
