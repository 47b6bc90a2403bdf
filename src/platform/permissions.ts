import { getRecordingPermissionsAsync, requestRecordingPermissionsAsync } from 'expo-audio';
import * as Linking from 'expo-linking';
import * as Notifications from 'expo-notifications';
import * as Tracking from 'expo-tracking-transparency';
import type { PermissionName } from './deviceTypes';

/** "denied" can still be asked for, "blocked" only changed in the system's settings. */
export type PermissionStatus = 'granted' | 'denied' | 'blocked';

export type Permissions = {
  check(name: PermissionName): Promise<PermissionStatus>;
  /** Shows the system's dialog, if the system still allows one. */
  request(name: PermissionName): Promise<PermissionStatus>;
  openSettings(): Promise<void>;
};

type Answer = { granted: boolean; canAskAgain: boolean };
type Facility = { check(): Promise<Answer>; request(): Promise<Answer> };

const facilities: Record<PermissionName, Facility> = {
  notifications: {
    check: () => Notifications.getPermissionsAsync(),
    request: () =>
      Notifications.requestPermissionsAsync({
        ios: { allowAlert: true, allowSound: true, allowBadge: true },
      }),
  },
  tracking: {
    check: () => Tracking.getTrackingPermissionsAsync(),
    request: () => Tracking.requestTrackingPermissionsAsync(),
  },
  microphone: { check: getRecordingPermissionsAsync, request: requestRecordingPermissionsAsync },
};

const readAnswer = ({ granted, canAskAgain }: Answer) =>
  granted ? 'granted' : canAskAgain ? 'denied' : 'blocked';

export const permissions: Permissions = {
  check: async (name) => readAnswer(await facilities[name].check()),
  request: async (name) => readAnswer(await facilities[name].request()),
  openSettings: () => Linking.openSettings(),
};
