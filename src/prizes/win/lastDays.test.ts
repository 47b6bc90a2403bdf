/*
 * Checks that lastDays counts from the server's clock and not from the phone's.
 */
import dayjs from 'dayjs';
import { learnServerTime } from '@/domain/serverClock';
import { lastDays } from './lastDays';

test("the last days end with the backend's today, whatever date the phone was set to", () => {
  // Thirty days ahead of the phone, so a range built from the phone's own date could not match.
  const backendNow = Date.now() + 30 * 86_400_000;
  learnServerTime(new Date(backendNow).toUTCString(), Date.now(), false);
  const today = dayjs(backendNow).startOf('day');
  expect(lastDays(7)).toEqual({
    startDate: today.subtract(7, 'day').toISOString(),
    endDate: today.toISOString(),
  });
});
