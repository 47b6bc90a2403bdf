import { NativeEventEmitter, NativeModules } from 'react-native';

/** Tells at once and later whether a VPN is on. Returns its end. */
export type Vpn = { onChange(listener: (connected: boolean) => void): () => void };

/** Only iPhone builds that carry this module know; elsewhere the listener hears nothing. */
const { RNVPNDetect } = NativeModules;

export const vpn: Vpn = {
  onChange(listener) {
    if (!RNVPNDetect) return () => {};
    const subscription = new NativeEventEmitter(RNVPNDetect).addListener(
      'RNVPNDetect.vpnStateDidChange',
      listener,
    );
    RNVPNDetect.checkIsVpnConnected();
    return () => subscription.remove();
  },
};
