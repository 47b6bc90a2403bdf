import type { OpenPayment } from '@/domain/records/payment';
import type { AuthResponseDTO, AuthTokensDTO, UserDTO } from '@/domain/records/user';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { kv } from '@/platform/kv';

const log = new ZbqLogger('StorageHelper');

/** The time as text: JSON has no dates. */
export type FeedbackStatus = { lastCollectAttempt: string };

export const HAS_SEEN_NEW_INVENTORY = 'has-seen-new-inventory';

/** What the device had no room for. It counts until the app ends, so that a full phone can still play. */
const unsaved = new Map<string, string | number | boolean>();

const store = {
  getString(key: string) {
    const value = unsaved.get(key);
    return typeof value === 'string' ? value : kv.getString(key);
  },
  getNumber(key: string) {
    const value = unsaved.get(key);
    return typeof value === 'number' ? value : kv.getNumber(key);
  },
  getBoolean(key: string) {
    const value = unsaved.get(key);
    return typeof value === 'boolean' ? value : kv.getBoolean(key);
  },
  set(key: string, value: string | number | boolean) {
    try {
      kv.set(key, value);
      unsaved.delete(key);
    } catch {
      log.error(`Error: set ${key}`);
      unsaved.set(key, value);
    }
  },
  remove(key: string) {
    unsaved.delete(key);
    kv.remove(key);
    // A full device keeps it, without an error.
    if (kv.contains(key)) unsaved.set(key, '');
  },
  clearAll() {
    unsaved.clear();
    kv.clearAll();
  },
  getAllKeys: () => [...new Set([...kv.getAllKeys(), ...unsaved.keys()])],
};

function readRecord<T>(key: string): T | null {
  const text = store.getString(key);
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
    if (text !== undefined) store.set(key, text);
  } catch {
    log.warn(`Error: storeObject ${key}`);
  }
}

function remove(key: string) {
  try {
    store.remove(key);
  } catch {
    log.warn(`Error: removeItem ${key}`);
  }
}

/** A guest who leaves can't come back: what the phone's shop still holds is for the heir, or else for whoever signs in. */
function passOnPurchases(heir?: string) {
  const user = StorageHelper.getUser();
  if (!user?.guest) return;
  const notes = Object.entries(StorageHelper.getBuyers());
  const passedOn = notes.map(([what, buyer]) => [what, buyer === user.id ? heir : buyer]);
  StorageHelper.setBuyers(Object.fromEntries(passedOn));
}

/** The only way to the device's store: keys and encodings are settled here. */
export const StorageHelper = {
  getUser() {
    const user = readRecord<UserDTO>('golfer');
    return user?.id ? user : null;
  },
  /** Without its id an account could never sign in again, so such a record leaves the stored one as it is. */
  setUser(user: UserDTO) {
    if (!user?.id) {
      log.error('a user without an id was not stored');
      return;
    }
    if (StorageHelper.getUser()?.id !== user.id) {
      passOnPurchases(user.id);
      // Another player has leagues of their own.
      remove('is-first-time-league-placement');
    }
    writeRecord('golfer', user);
  },
  clearUser() {
    passOnPurchases();
    remove('golfer');
  },

  getToken: () => store.getString('token'),
  setToken({ bearerToken, expires, expiresMilliseconds }: AuthTokensDTO) {
    if (bearerToken) store.set('token', bearerToken);
    writeRecord('token-expiry', expires);
    store.set('token-expiry-local', Date.now() + (expiresMilliseconds ?? 0));
  },
  getLocalTokenExpiry: () => store.getNumber('token-expiry-local'),
  getUserToken: () => store.getString('userToken'),
  setUserToken: (token: string) => store.set('userToken', token),
  /** What a sign-in answered makes up the next session. */
  setSession({ user, auth }: Pick<AuthResponseDTO, 'user' | 'auth'>) {
    StorageHelper.setUser(user);
    if (auth) StorageHelper.setToken(auth);
    if (auth?.userToken) StorageHelper.setUserToken(auth.userToken);
  },
  getPushToken: () => store.getString('pushToken'),
  setPushToken: (token: string) => store.set('pushToken', token),

  getFeedbackStatus: () => readRecord<FeedbackStatus>('feedbackStatus'),
  setFeedbackStatus: (status: { lastCollectAttempt: Date }) => writeRecord('feedbackStatus', status),
  getLastStoreReviewPromptDate() {
    const text = readRecord<string>('last-store-review-prompt-date');
    return text ? new Date(text) : undefined;
  },
  setLastStoreReviewPromptDate: (date: Date) => writeRecord('last-store-review-prompt-date', date),

  getIsFirstTimeIntroDone: (key: string) => store.getBoolean(key),
  setIsFirstTimeIntroDone: (key: string) => store.set(key, true),
  getDevSettings: () => readRecord<Record<string, unknown>>('devSettings'),
  setDevSettings: (settings: Record<string, unknown>) => writeRecord('devSettings', settings),

  isPuttTutorialEnabled: () => store.getBoolean('putt-tutorial-enabled'),
  enablePuttTutorial: () => store.set('putt-tutorial-enabled', true),
  disablePuttTutorial: () => store.set('putt-tutorial-enabled', false),

  /** Who bought what still waits in the phone's shop. */
  getBuyers: () => readRecord<Record<string, string>>('purchase-buyers') ?? {},
  setBuyers: (buyers: Record<string, string | undefined>) => writeRecord('purchase-buyers', buyers),

  /** What nobody knows the outcome of, of every player of this phone. */
  getOpenPayments() {
    const payments = readRecord<OpenPayment[]>('open-payments');
    // Whatever else lies there must not keep anybody from paying.
    return Array.isArray(payments) ? payments.filter((payment) => payment?.evidence) : [];
  },
  setOpenPayments: (payments: readonly OpenPayment[]) => writeRecord('open-payments', payments),

  retrievePersistedCourseTabId: () => store.getString('persistedCourseTabId'),
  setPersistedCourseTabId: (tabId: string) => store.set('persistedCourseTabId', tabId),
  clearPersistedCourseTabId: () => remove('persistedCourseTabId'),

  getNotificationPermissionPrompted: () => store.getBoolean('notification-permission-prompted'),
  setNotificationPermissionPrompted: (prompted: boolean) =>
    store.set('notification-permission-prompted', prompted),
  getPrizeDrawNotificationPrompted: () => store.getBoolean('prize-draw-notification-prompted'),
  setPrizeDrawNotificationPrompted: (prompted: boolean) =>
    store.set('prize-draw-notification-prompted', prompted),
  getHasPreviousAuthSuccess: () => store.getBoolean('has-previous-auth-success'),
  setHasPreviousAuthSuccess: (success: boolean) => store.set('has-previous-auth-success', success),
  getHasBeenPlacedInLeagueBefore: () => store.getBoolean('is-first-time-league-placement'),
  setHasBeenPlacedInLeagueBefore: (placed: boolean) => store.set('is-first-time-league-placement', placed),

  getMuteMusicAndNav: () => store.getBoolean('mute-music-and-nav') ?? false,
  setMuteMusicAndNav: (muted: boolean) => store.set('mute-music-and-nav', muted),
  getMuteInGameSound: () => store.getBoolean('mute-in-game-sounds') ?? false,
  setMuteInGameSound: (muted: boolean) => store.set('mute-in-game-sounds', muted),

  clearAll: () => store.clearAll(),
  getAll() {
    const pairs: [string, string][] = [];
    try {
      for (const key of store.getAllKeys()) pairs.push([key, store.getString(key) ?? '']);
    } catch {
      log.warn('Error: getAll ');
    }
    return pairs;
  },
};
