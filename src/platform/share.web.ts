import type { Share } from './share';
import { simulated } from './simulatedDevice';

export const share: Share = { open: (content) => simulated.call('share.open', content) };
