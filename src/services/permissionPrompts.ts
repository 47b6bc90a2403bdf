import { device } from '@/platform/device';
import { type PermissionStatus, permissions } from '@/platform/permissions';
import { StorageHelper } from './storage';

/** DENIED can still be asked for, BLOCKED only changed in the system's settings. */
export const STATUSES = {
  UNAVAILABLE: 'unavailable',
  DENIED: 'denied',
  GRANTED: 'granted',
  BLOCKED: 'blocked',
} as const satisfies Record<string, PermissionStatus | 'unavailable'>;

export type PromptStatus = (typeof STATUSES)[keyof typeof STATUSES];

const notificationResult = (status: PromptStatus) => ({
  enabled: status !== STATUSES.BLOCKED && status !== STATUSES.DENIED,
  status,
});

export const checkNotificationsPermission = async () =>
  notificationResult(await permissions.check('notifications'));

/** The system shows its dialog only once; from then on the player is taken to the settings. */
export async function requestNotificationsPermission() {
  const current = await checkNotificationsPermission();
  if (current.status === STATUSES.BLOCKED || StorageHelper.getNotificationPermissionPrompted()) {
    await permissions.openSettings().catch(() => {});
    return current;
  }
  if (current.status !== STATUSES.DENIED) return current;
  try {
    const answer = await permissions.request('notifications');
    StorageHelper.setNotificationPermissionPrompted(true);
    return notificationResult(answer);
  } catch {
    return current;
  }
}

type IosPermission = 'tracking' | 'microphone';

const checkOnIos = async (name: IosPermission): Promise<PromptStatus> =>
  device.os === 'ios' ? permissions.check(name) : STATUSES.UNAVAILABLE;

async function requestOnIos(name: IosPermission) {
  const status = await checkOnIos(name);
  return status === STATUSES.DENIED ? permissions.request(name).catch(() => status) : status;
}

export const getIOSTrackingPermissionStatus = () => checkOnIos('tracking');
export const requestTrackingPermissionIOS = () => requestOnIos('tracking');
export const requestMicrophonePermissionIOS = () => requestOnIos('microphone');
