import { buildSettings } from './buildSettings';
import { simulated } from './simulatedDevice';
import type { StoreReview } from './storeReview';

export const storeReview: StoreReview = {
  async isAvailable() {
    await simulated.call('storeReview.isAvailable');
    return buildSettings.standin;
  },
  prompt: () => simulated.call('storeReview.prompt'),
};
