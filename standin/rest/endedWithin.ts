/*
 * Tests whether a date lies within a period, bounds included; a missing date never does.
 */
import { text } from '../server/input';

type Period = { startDate?: unknown; endDate?: unknown };

export const endedWithin = (endDate: string | null | undefined, period: Period) => {
  const end = Date.parse(endDate ?? '');
  return end >= Date.parse(text(period.startDate)) && end <= Date.parse(text(period.endDate));
};
