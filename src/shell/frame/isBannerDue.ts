import type { VitalStats } from '@/domain/records/appConfig';
import { serverNow } from '@/domain/serverClock';

/** Without a start the message shows at once and stays, whatever its end. */
export function isBannerDue(stats: VitalStats | null, now = serverNow()) {
  if (!stats?.message) return false;
  const { messageStartDate: start, messageEndDate: end } = stats;
  if (!start) return true;
  return now >= Date.parse(start) && (!end || now <= Date.parse(end));
}
