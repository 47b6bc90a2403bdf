import type { Haptics } from './haptics';
import { simulated } from './simulatedDevice';

// A desk does not shake; tests ask the simulated device what would have been felt.
export const haptics: Haptics = {
  tap: (strength) => simulated.record('haptics.tap', strength),
  vibrate: (durationMs) => simulated.record('haptics.vibrate', durationMs),
};
