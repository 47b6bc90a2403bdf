import type { KeepAwake } from './keepAwake';
import { simulated } from './simulatedDevice';

export const keepAwake: KeepAwake = {
  hold() {
    simulated.record('keepAwake.hold');
    return () => simulated.record('keepAwake.release');
  },
};
