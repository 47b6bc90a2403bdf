import { getAdvertisingId } from 'expo-tracking-transparency';
import { Adjust, AdjustConfig } from 'react-native-adjust';
import { buildSettings } from './buildSettings';
import { device } from './device';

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

export const attribution: Attribution = {
  start() {
    if (!token) return;
    const environment = __DEV__ ? AdjustConfig.EnvironmentSandbox : AdjustConfig.EnvironmentProduction;
    Adjust.initSdk(new AdjustConfig(token, environment));
  },
  stop() {
    if (token) Adjust.componentWillUnmount();
  },
  // Without a network the service would keep its caller waiting for ever.
  deviceId: async () =>
    token ? new Promise((resolve) => Adjust.getAdidWithTimeout(ID_TIMEOUT_MS, resolve)) : null,
  advertisingId: async () => getAdvertisingId(),
};
