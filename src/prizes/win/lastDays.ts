import dayjs from 'dayjs';

/** The last whole days, up to the start of today by the device's clock. */
export function lastDays(days: number) {
  const today = dayjs().startOf('day');
  return {
    startDate: today.subtract(days, 'day').startOf('day').toISOString(),
    endDate: today.toISOString(),
  };
}
