import { simulated } from './simulatedDevice';
import type { StoreReview } from './storeReview';

export const storeReview: StoreReview = {
  async isAvailable() {
    await simulated.call('storeReview.isAvailable');
    return true;
  },
  prompt: () => simulated.call('storeReview.prompt'),
};
