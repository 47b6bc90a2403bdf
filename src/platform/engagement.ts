import CleverTap from 'clevertap-react-native';
import { setNotificationChannelAsync } from 'expo-notifications';
import { buildSettings } from './buildSettings';
import { device } from './device';
import { harmless } from './harmless';

/** What was sent along with a push; `wzrk_dl` is its link. */
export type PushPayload = { readonly wzrk_dl?: unknown };

export type NotificationChannel = {
  id: string;
  name: string;
  description: string;
  /** As Android counts: 5 is the highest. */
  importance: number;
};

export type Engagement = {
  setOptOut(optOut: boolean): void;
  login(profile: Readonly<Record<string, unknown>>): void;
  /** Android only; an existing channel stays as it is. */
  createNotificationChannel(channel: NotificationChannel): void;
  /** Returns its end. */
  onPushTapped(listener: (payload: PushPayload) => void): () => void;
};

// Made by the system itself: Android asks for the permission only once the app has a channel, and that must
// not depend on the service being on. The package counts two higher than Android.
function createNotificationChannel({ id, importance, ...texts }: NotificationChannel) {
  if (device.os !== 'android') return;
  setNotificationChannelAsync(id, { ...texts, importance: importance + 2, showBadge: true }).catch(() => {});
}

const service: Engagement = {
  setOptOut: (optOut) => CleverTap.setOptOut(optOut),
  login: (profile) => CleverTap.onUserLogin(profile),
  createNotificationChannel,
  onPushTapped(listener) {
    const event = CleverTap.CleverTapPushNotificationClicked;
    CleverTap.addListener(event, (payload: PushPayload | null) => payload && listener(payload));
    return () => CleverTap.removeListener(event);
  },
};

const off: Engagement = {
  setOptOut() {},
  login() {},
  createNotificationChannel,
  onPushTapped: () => () => {},
};

export const engagement = buildSettings.cleverTapAccountId ? harmless(service, off) : off;
