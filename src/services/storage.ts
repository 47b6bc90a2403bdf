import type { AuthResponseDTO, AuthTokensDTO, UserDTO } from '@/domain/records/user';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { kv } from '@/platform/kv';

const log = new ZbqLogger('StorageHelper');

/** The time as text: JSON has no dates. */
export type FeedbackStatus = { lastCollectAttempt: string };

export const HAS_SEEN_NEW_INVENTORY = 'has-seen-new-inventory';

function readRecord<T>(key: string): T | null {
  const text = kv.getString(key);
  if (!text) return null;
  try {
    return JSON.parse(text);
  } catch {
    log.warn(`Error: retrieveItem ${key}`);
    return null;
  }
}

function writeRecord(key: string, value: unknown) {
  try {
    const text = JSON.stringify(value);
    if (text !== undefined) kv.set(key, text);
  } catch {
    log.warn(`Error: storeObject ${key}`);
  }
}

function remove(key: string) {
  try {
    kv.remove(key);
  } catch {
    log.warn(`Error: removeItem ${key}`);
  }
}

/** The only way to the device's store: keys and encodings are settled here. */
export const StorageHelper = {
  getUser: () => readRecord<UserDTO>('golfer'),
  setUser: (user: UserDTO) => writeRecord('golfer', user),
  clearUser: () => remove('golfer'),

  getToken: () => kv.getString('token'),
  setToken({ bearerToken, expires, expiresMilliseconds }: AuthTokensDTO) {
    if (bearerToken) kv.set('token', bearerToken);
    writeRecord('token-expiry', expires);
    kv.set('token-expiry-local', Date.now() + (expiresMilliseconds ?? 0));
  },
  getLocalTokenExpiry: () => kv.getNumber('token-expiry-local'),
  getUserToken: () => kv.getString('userToken'),
  setUserToken: (token: string) => kv.set('userToken', token),
  /** What a sign-in answered makes up the next session. */
  setSession({ user, auth }: Pick<AuthResponseDTO, 'user' | 'auth'>) {
    StorageHelper.setUser(user);
    if (auth) StorageHelper.setToken(auth);
    if (auth?.userToken) StorageHelper.setUserToken(auth.userToken);
  },
  getPushToken: () => kv.getString('pushToken'),
  setPushToken: (token: string) => kv.set('pushToken', token),

  getFeedbackStatus: () => readRecord<FeedbackStatus>('feedbackStatus'),
  setFeedbackStatus: (status: { lastCollectAttempt: Date }) => writeRecord('feedbackStatus', status),
  getLastStoreReviewPromptDate() {
    const text = readRecord<string>('last-store-review-prompt-date');
    return text ? new Date(text) : undefined;
  },
  setLastStoreReviewPromptDate: (date: Date) => writeRecord('last-store-review-prompt-date', date),

  getIsFirstTimeIntroDone: (key: string) => kv.getBoolean(key),
  setIsFirstTimeIntroDone: (key: string) => kv.set(key, true),
  getDevSettings: () => readRecord<Record<string, unknown>>('devSettings'),
  setDevSettings: (settings: Record<string, unknown>) => writeRecord('devSettings', settings),

  isPuttTutorialEnabled: () => kv.getBoolean('putt-tutorial-enabled'),
  enablePuttTutorial: () => kv.set('putt-tutorial-enabled', true),
  disablePuttTutorial: () => kv.set('putt-tutorial-enabled', false),

  retrievePersistedCourseTabId: () => kv.getString('persistedCourseTabId'),
  setPersistedCourseTabId: (tabId: string) => kv.set('persistedCourseTabId', tabId),
  clearPersistedCourseTabId: () => remove('persistedCourseTabId'),

  getNotificationPermissionPrompted: () => kv.getBoolean('notification-permission-prompted'),
  setNotificationPermissionPrompted: (prompted: boolean) =>
    kv.set('notification-permission-prompted', prompted),
  getPrizeDrawNotificationPrompted: () => kv.getBoolean('prize-draw-notification-prompted'),
  setPrizeDrawNotificationPrompted: (prompted: boolean) =>
    kv.set('prize-draw-notification-prompted', prompted),
  getHasPreviousAuthSuccess: () => kv.getBoolean('has-previous-auth-success'),
  setHasPreviousAuthSuccess: (success: boolean) => kv.set('has-previous-auth-success', success),
  getHasBeenPlacedInLeagueBefore: () => kv.getBoolean('is-first-time-league-placement'),
  setHasBeenPlacedInLeagueBefore: (placed: boolean) => kv.set('is-first-time-league-placement', placed),

  getMuteMusicAndNav: () => kv.getBoolean('mute-music-and-nav') ?? false,
  setMuteMusicAndNav: (muted: boolean) => kv.set('mute-music-and-nav', muted),
  getMuteInGameSound: () => kv.getBoolean('mute-in-game-sounds') ?? false,
  setMuteInGameSound: (muted: boolean) => kv.set('mute-in-game-sounds', muted),

  clearAll: () => kv.clearAll(),
  getAll() {
    const pairs: [string, string][] = [];
    try {
      for (const key of kv.getAllKeys()) pairs.push([key, kv.getString(key) ?? '']);
    } catch {
      log.warn('Error: getAll ');
    }
    return pairs;
  },
};
