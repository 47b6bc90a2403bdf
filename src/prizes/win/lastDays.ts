import dayjs from 'dayjs';
import { serverNow } from '@/domain/serverClock';

/** The last whole days, up to the start of today where the player is. */
export function lastDays(days: number) {
  const today = dayjs(serverNow()).startOf('day');
  return {
    startDate: today.subtract(days, 'day').startOf('day').toISOString(),
    endDate: today.toISOString(),
  };
}
