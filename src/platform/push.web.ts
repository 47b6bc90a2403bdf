import { buildSettings } from './buildSettings';
import { device } from './device';
import type { Push } from './push';
import { simulated } from './simulatedDevice';

export const push: Push = {
  async isAuthorized() {
    await simulated.call('push.isAuthorized');
    return buildSettings.standin && simulated.permission('notifications') === 'granted';
  },
  async token() {
    await simulated.call('push.token');
    return `PUSH-${await device.id()}`;
  },
  onTokenRefresh: () => () => {},
};
