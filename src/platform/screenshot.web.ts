import type { Screenshot } from './screenshot';
import { simulated } from './simulatedDevice';

export const screenshot: Screenshot = {
  async capture(options) {
    await simulated.call('screenshot.capture', options);
    return 'data:image/jpeg;base64,';
  },
};
