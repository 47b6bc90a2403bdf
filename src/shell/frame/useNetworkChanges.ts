import { useEffect } from 'react';
import { AppEventBus, NetworkChangeEventType } from '@/domain/AppEventBus';
import { network } from '@/platform/network';
import { HubConnectionManager } from '@/realtime/HubConnectionManager';
import { firstPhase, nextNetworkPhase } from './networkPhase';

/** Tells the live connections when to begin again. */
export function useNetworkChanges() {
  useEffect(() => {
    let last = firstPhase;
    return network.onChange((state) => {
      const { next, hasChanged } = nextNetworkPhase(last, state);
      last = next;
      if (!hasChanged) return;
      // Before anyone hears of it, so that what they call then waits for the new connections.
      HubConnectionManager.getInstance().reconnectAll();
      AppEventBus.publish(NetworkChangeEventType.onChange);
    });
  }, []);
}
