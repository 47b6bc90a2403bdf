/*
 * Notes starts and stops on the simulated device; both ids wait for their simulated call and then
 * come out null.
 */
import type { Attribution } from './attribution';
import { simulated } from './simulatedDevice';

export const attribution: Attribution = {
  start: () => simulated.record('attribution.start'),
  stop: () => simulated.record('attribution.stop'),
  async deviceId() {
    await simulated.call('attribution.deviceId');
    return null;
  },
  async advertisingId() {
    await simulated.call('attribution.advertisingId');
    return null;
  },
};
