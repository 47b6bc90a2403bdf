import type { Permissions } from './permissions';
import { simulated } from './simulatedDevice';

export const permissions: Permissions = {
  async check(name) {
    await simulated.call('permissions.check', name);
    const status = simulated.permission(name);
    return status === undefined || status === 'undetermined' ? 'denied' : status;
  },
  async request(name) {
    await simulated.call('permissions.request', name);
    const status = simulated.permission(name);
    if (status !== undefined && status !== 'undetermined') return status;
    // A player who was never asked says yes.
    simulated.setPermission(name, 'granted');
    return 'granted';
  },
  openSettings: () => simulated.call('permissions.openSettings'),
};
