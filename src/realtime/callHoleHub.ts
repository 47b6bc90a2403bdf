import { HubConnectionState } from '@microsoft/signalr';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { errorRecord } from '@/services/errorRecord';
import { inTime } from '@/services/inTime';
import type { HoleHub } from './HoleHub';
import { HubConnectionManager } from './HubConnectionManager';

const log = new ZbqLogger('callHoleHub');

const LONGEST_ANSWER_MS = 5000;

export const currentHoleHub = () => HubConnectionManager.getInstance().connections.HoleHub;

export const isHoleHubConnected = () =>
  currentHoleHub()?.hubConnection.state === HubConnectionState.Connected;

/** A new connection is in none of the groups of the one before, and may have missed its answers. */
export const holeConnectionId = () => currentHoleHub()?.hubConnection.connectionId;

/** Never rejects: a round goes on without any one answer. */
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
