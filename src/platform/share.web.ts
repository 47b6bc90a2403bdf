import { device } from './device';
import type { Share } from './share';
import { simulated } from './simulatedDevice';

export const share: Share = {
  async open(content) {
    await simulated.call('share.open', content);
    // An iPhone's sheet reports no end then.
    if (simulated.nextShareOutcome() === 'abandoned' && device.os === 'ios') await new Promise(() => {});
  },
};
