import type { NetworkState } from './deviceTypes';
import type { Network } from './network';
import { simulated } from './simulatedDevice';

/** The browser's own state, overlaid by what the page has scripted. */
function readState(): NetworkState {
  const scripted = simulated.network();
  const connected = scripted.connected ?? globalThis.navigator?.onLine !== false;
  return { connected, reachable: connected, type: connected ? 'wifi' : 'none', ...scripted };
}

export const network: Network = {
  async current() {
    await simulated.call('network.current');
    return readState();
  },
  onChange(listener) {
    let wanted = true;
    const tell = () => wanted && listener(readState());
    queueMicrotask(tell);
    const stopSimulated = simulated.on('network', tell);
    globalThis.addEventListener?.('online', tell);
    globalThis.addEventListener?.('offline', tell);
    return () => {
      wanted = false;
      stopSimulated();
      globalThis.removeEventListener?.('online', tell);
      globalThis.removeEventListener?.('offline', tell);
    };
  },
};
