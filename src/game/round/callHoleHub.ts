import { ZbqLogger } from '@/domain/ZbqLogger';
import type { HoleHub } from '@/realtime/HoleHub';
import { HubConnectionManager } from '@/realtime/HubConnectionManager';
import { errorRecord } from '@/services/errorRecord';
import { inTime } from '@/services/inTime';

const log = new ZbqLogger('GameScreenV3');

const LONGEST_ANSWER_MS = 5000;

export const currentHoleHub = () => HubConnectionManager.getInstance().connections.HoleHub;

/** Never rejects: the round goes on without any one answer. */
export async function callHoleHub(name: string, call: (hub: HoleHub) => Promise<unknown>) {
  const hub = currentHoleHub();
  if (!hub) return false;
  try {
    await inTime(call(hub), LONGEST_ANSWER_MS);
    return true;
  } catch (error) {
    log.error(`${name} failed`, errorRecord(error));
    return false;
  }
}
