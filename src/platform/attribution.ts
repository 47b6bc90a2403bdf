import { getAdvertisingId } from 'expo-tracking-transparency';
import { Adjust, AdjustConfig } from 'react-native-adjust';
import { buildSettings } from './buildSettings';
import { device } from './device';
import { harmless } from './harmless';

export type Attribution = {
  start(): void;
  stop(): void;
  /** The service's own id of this device, if it answers soon enough. */
  deviceId(): Promise<string | null>;
  /** Null when the player limits tracking. */
  advertisingId(): Promise<string | null>;
};

const ID_TIMEOUT_MS = 3000;
const token = device.os === 'ios' ? buildSettings.adjustIosToken : buildSettings.adjustAndroidToken;

const service: Attribution = {
  start() {
    const environment = __DEV__ ? AdjustConfig.EnvironmentSandbox : AdjustConfig.EnvironmentProduction;
    Adjust.initSdk(new AdjustConfig(token, environment));
  },
  stop: () => Adjust.componentWillUnmount(),
  // Without a network the service would keep its caller waiting for ever.
  deviceId: () => new Promise((resolve) => Adjust.getAdidWithTimeout(ID_TIMEOUT_MS, resolve)),
  advertisingId: async () => getAdvertisingId(),
};

const off: Attribution = {
  start() {},
  stop() {},
  deviceId: async () => null,
  // The phone's own, which other services want, too.
  advertisingId: service.advertisingId,
};

export const attribution = token ? harmless(service, off) : off;
