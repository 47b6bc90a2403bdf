/*
 * Passes both kinds of handler straight to the simulated device.
 */
import type { BackButton } from './backButton';
import { simulated } from './simulatedDevice';

export const backButton: BackButton = {
  onPress: simulated.onBack,
  onUnhandled: simulated.onUnhandledBack,
};
