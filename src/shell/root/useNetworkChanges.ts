import { useEffect } from 'react';
import { AppEventBus, NetworkChangeEventType } from '@/domain/AppEventBus';
import { network } from '@/platform/network';
import { firstPhase, nextNetworkPhase } from './networkPhase';

/** Tells the live connections when to begin again. */
export function useNetworkChanges() {
  useEffect(() => {
    let last = firstPhase;
    return network.onChange((state) => {
      const { next, hasChanged } = nextNetworkPhase(last, state);
      last = next;
      if (hasChanged) AppEventBus.publish(NetworkChangeEventType.onChange);
    });
  }, []);
}
