/*
 * Describes the browser as a phone. Most changeable facts are getters that ask the simulated
 * device first, so a newly scripted value counts at the next read.
 */
import Constants from 'expo-constants';
import type { DeviceFacts } from './device';
import { simulated } from './simulatedDevice';

const language = () => simulated.facts().locale ?? globalThis.navigator?.language ?? 'en-US';

// Browsers have no id of their own. A new one is a new device, hence a new guest.
let madeUpId = '';
/**
 * A stored id wins, then the one in memory, which serves while there is no storage; only then is
 * one made. A random 0.5 is "0.i" in base 36 and gives "web-i".
 */
function readId() {
  const storage = globalThis.localStorage;
  madeUpId = storage?.getItem('device-id') || madeUpId || `web-${Math.random().toString(36).slice(2)}`;
  storage?.setItem('device-id', madeUpId);
  return madeUpId;
}

export const device: DeviceFacts = {
  get os() {
    return simulated.facts().os ?? 'android';
  },
  // Follows `device.os`, so a scripted system gets a fitting version.
  get osVersion() {
    return device.os === 'ios' ? '18.0' : '15';
  },
  get apiLevel() {
    return device.os === 'ios' ? undefined : 35;
  },
  brand: 'Browser',
  model: 'Browser',
  designName: 'browser',
  name: 'Browser',
  isEmulator: true,

  appId: 'halvane.corvalegolf',
  get appVersion() {
    return simulated.facts().appVersion ?? Constants.expoConfig?.version ?? '1.0.0';
  },
  get buildNumber() {
    return simulated.facts().buildNumber ?? '1';
  },

  get locale() {
    return language();
  },
  // Without a scripted region, "en-GB" gives "GB", while a bare "de" has none and falls back to
  // "US".
  get region() {
    return simulated.facts().region ?? new Intl.Locale(language()).region ?? 'US';
  },
  get timeZone() {
    return simulated.facts().timeZone ?? Intl.DateTimeFormat().resolvedOptions().timeZone;
  },

  async id() {
    await simulated.call('device.id');
    return readId();
  },
  async userAgent() {
    await simulated.call('device.userAgent');
    return globalThis.navigator?.userAgent ?? '';
  },
};
