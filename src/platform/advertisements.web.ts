/*
 * Plays the advertisement service in the browser, with the same event names that listeners get
 * through `onEvent`. Loading and outcomes come from the simulated device, and nothing is told as
 * loaded or shown until `start` has succeeded.
 */
import type { Advertisements } from './advertisements';
import { simulated } from './simulatedDevice';

const listeners = new Set<(name: string) => void>();
/**
 * Goes through a copy, so a listener that adds or removes others does not alter the round under
 * way.
 */
const emit = (name: string) => {
  for (const listener of [...listeners]) listener(name);
};
const tellLoaded = (loaded: boolean) =>
  emit(loaded ? 'reward-onRewardAdLoaded' : 'reward-onRewardAdFailedToLoad');

let started = false;
simulated.on('adLoaded', (loaded) => {
  if (started) tellLoaded(loaded);
});

export const advertisements: Advertisements = {
  start() {
    simulated.record('advertisements.start');
    // A scripted failure leaves this false, and `show` then does nothing.
    started = !simulated.takeFailure('advertisements.start');
    if (!started) emit('onMasInitFailed');
    else if (simulated.adLoaded()) tellLoaded(true);
  },
  show() {
    simulated.record('advertisements.show');
    if (!started || !simulated.adLoaded()) return;
    // The outcome is taken at once, but its events follow in a later task, after `show` has
    // returned.
    const outcome = simulated.takeAd();
    setTimeout(() => {
      if (outcome === 'failed') return tellLoaded(false);
      emit('reward-onRewardAdOpened');
      if (outcome === 'earned') emit('reward-onRewardAdEarned');
      emit('reward-onRewardAdClosed');
    });
  },
  setConsent: (given) => simulated.record('advertisements.setConsent', given),
  onEvent(listener) {
    listeners.add(listener);
    return () => {
      listeners.delete(listener);
    };
  },
};
