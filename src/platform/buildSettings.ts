// The bundler replaces `process.env.EXPO_PUBLIC_…` only where it stands in full, so each is spelled out.

// In the browser an unset address means the page's own origin; a phone build always needs one.
const ownOrigin = typeof window === 'undefined' ? '' : (window.location?.origin ?? '');
const api = process.env.EXPO_PUBLIC_API_URL || ownOrigin;
const apiHost = /^\w+:\/\/([^/:]+)/.exec(api)?.[1] ?? 'localhost';

export const buildSettings = {
  /** True in builds that play against the stand-in backend; only those have a simulated device. */
  standin: process.env.EXPO_PUBLIC_STANDIN === '1',

  /** Origin of the REST interface and of the hubs, without a slash at the end. */
  api,
  stunHost: process.env.EXPO_PUBLIC_STUN_HOST || apiHost,
  publicStunHost: process.env.EXPO_PUBLIC_PUBLIC_STUN_HOST || apiHost,
  /** Origin of the pictures that the client names itself. */
  assets: process.env.EXPO_PUBLIC_ASSETS_URL || api,
  watchStreamHost: process.env.EXPO_PUBLIC_WATCH_STREAM_HOST || apiHost,
  /** Replaces the whole prefix of the watch stream, host included. */
  watchStreamPrefix: process.env.EXPO_PUBLIC_WATCH_STREAM_PREFIX || '',

  // Fixed defaults, because an update of the app must open what an earlier build stored.
  storeId: process.env.EXPO_PUBLIC_STORE_ID || 'mmkv.default',
  storeKey: process.env.EXPO_PUBLIC_STORE_KEY || 'melo-tran-quisp-dabo',

  /** The game's account there, for the network's own app. */
  instagramAccount: process.env.EXPO_PUBLIC_INSTAGRAM_ACCOUNT || 'travikgolf',

  // Outside services; one without its key is off.
  firebase: process.env.EXPO_PUBLIC_FIREBASE === '1',
  adjustAndroidToken: process.env.EXPO_PUBLIC_ADJUST_ANDROID_TOKEN || '',
  adjustIosToken: process.env.EXPO_PUBLIC_ADJUST_IOS_TOKEN || '',
  cleverTapAccountId: process.env.EXPO_PUBLIC_CLEVERTAP_ACCOUNT_ID || '',
  bugsnagApiKey: process.env.EXPO_PUBLIC_BUGSNAG_API_KEY || '',
};
