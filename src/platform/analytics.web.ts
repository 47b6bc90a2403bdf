/*
 * Reports each analytics call to the simulated device and returns its promise, so a scripted
 * script can follow what was sent.
 */
import type { Analytics } from './analytics';
import { simulated } from './simulatedDevice';

export const analytics: Analytics = {
  setCollectionEnabled: (enabled) => simulated.call('analytics.setCollectionEnabled', enabled),
  // Waits for the simulated call first, then answers null as a service that is off does.
  async instanceId() {
    await simulated.call('analytics.instanceId');
    return null;
  },
  track: (eventName, parameters) => simulated.call('analytics.track', eventName, parameters),
  setUserId: (id) => simulated.call('analytics.setUserId', id),
  setUserProperty: (name, value) => simulated.call('analytics.setUserProperty', name, value),
  setDefaultParameters: (parameters) => simulated.call('analytics.setDefaultParameters', parameters),
};
