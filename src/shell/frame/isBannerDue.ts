import type { VitalStats } from '@/domain/records/appConfig';

/** Without a start the message shows at once and stays, whatever its end. */
export function isBannerDue(stats: VitalStats | null, now = Date.now()) {
  if (!stats?.message) return false;
  const { messageStartDate: start, messageEndDate: end } = stats;
  if (!start) return true;
  return now >= Date.parse(start) && (!end || now <= Date.parse(end));
}
