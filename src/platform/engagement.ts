import CleverTap from 'clevertap-react-native';
import { buildSettings } from './buildSettings';
import { device } from './device';

/** A push as it arrived; its link is `wzrk_dl`, in the payload on iOS and among the custom extras. */
export type PushPayload = {
  readonly wzrk_dl?: unknown;
  readonly customExtras?: Readonly<Record<string, unknown>>;
};

export type NotificationChannel = { id: string; name: string; description: string; importance: number };

export type Engagement = {
  setOptOut(optOut: boolean): void;
  login(profile: Readonly<Record<string, unknown>>): void;
  /** Android only; an existing channel stays as it is. */
  createNotificationChannel(channel: NotificationChannel): void;
  /** Returns its end. */
  onPushTapped(listener: (payload: PushPayload) => void): () => void;
};

const service: Engagement = {
  setOptOut: (optOut) => CleverTap.setOptOut(optOut),
  login: (profile) => CleverTap.onUserLogin(profile),
  createNotificationChannel({ id, name, description, importance }) {
    if (device.os === 'android') CleverTap.createNotificationChannel(id, name, description, importance, true);
  },
  onPushTapped(listener) {
    const event = CleverTap.CleverTapPushNotificationClicked;
    CleverTap.addListener(event, (payload: PushPayload | null) => payload && listener(payload));
    return () => CleverTap.removeListener(event);
  },
};

const off: Engagement = {
  setOptOut() {},
  login() {},
  createNotificationChannel() {},
  onPushTapped: () => () => {},
};

export const engagement = buildSettings.cleverTapAccountId ? service : off;
