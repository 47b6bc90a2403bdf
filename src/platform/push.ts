import {
  AuthorizationStatus,
  getAPNSToken,
  getMessaging,
  getToken,
  hasPermission,
  onTokenRefresh,
} from '@react-native-firebase/messaging';
import { buildSettings } from './buildSettings';
import { device } from './device';
import { harmless } from './harmless';

export type Push = {
  /** False while the service is off, and for permissions that are only provisional. */
  isAuthorized(): Promise<boolean>;
  /** Where the backend sends messages: Apple's token on iOS, which may come late, Firebase's on Android. */
  token(): Promise<string | null>;
  /** Tells Firebase's new token; on iOS ask for Apple's then. Returns its end. */
  onTokenRefresh(listener: (token: string) => void): () => void;
};

const service: Push = {
  isAuthorized: async () => (await hasPermission(getMessaging())) === AuthorizationStatus.AUTHORIZED,
  token: () => (device.os === 'ios' ? getAPNSToken(getMessaging()) : getToken(getMessaging())),
  onTokenRefresh: (listener) => onTokenRefresh(getMessaging(), listener),
};

const off: Push = {
  isAuthorized: async () => false,
  token: async () => null,
  onTokenRefresh: () => () => {},
};

export const push = buildSettings.firebase ? harmless(service, off) : off;
