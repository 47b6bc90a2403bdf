import { appConfigAtom } from '@/domain/atoms/app';
import { appStore } from '@/domain/atoms/appStore';
import { idfaAaidAtom } from '@/domain/atoms/user';
import { EndpointConfig } from '@/domain/EndpointConfig';
import { timeout } from '@/domain/utils/timeout';
import { attribution } from '@/platform/attribution';
import { device } from '@/platform/device';
import { AppConfigAPI } from '@/services/AppConfigAPI';
import { getIOSTrackingPermissionStatus, STATUSES } from '@/services/permissionPrompts';
import { unlessLost } from './unlessLost';

/** Without waiting: the device answers with nothing when the player limits tracking. */
export function readAdvertisingId() {
  // Android stands still while it asks, so what the start-up sends next goes first.
  timeout(0)
    .then(attribution.advertisingId)
    .then(
      (id) => id && appStore.set(idfaAaidAtom, id),
      () => {},
    );
}

async function wantsExplanation() {
  const known = appStore.get(appConfigAtom);
  if (known) return known.requestTrackingPermission === true;
  const answer = await unlessLost(AppConfigAPI.getByVersion(EndpointConfig.SERVER_CONFIG_VERSION));
  return answer?.data?.requestTrackingPermission === true;
}

/** Reads the advertising identifier if that is settled, and tells whether the player is to be asked first. */
export async function mustAskForTracking() {
  const status = await getIOSTrackingPermissionStatus().catch(() => STATUSES.BLOCKED);
  if (status === STATUSES.DENIED) return wantsExplanation();
  if (device.os !== 'ios' || status === STATUSES.GRANTED) readAdvertisingId();
  return false;
}
