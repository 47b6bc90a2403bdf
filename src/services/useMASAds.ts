import { useAtomValue } from 'jotai';
import { useEffect } from 'react';
import { AppEventBus, MasEventType } from '@/domain/AppEventBus';
import { useMASAtom } from '@/domain/atoms/app';
import { appStore } from '@/domain/atoms/appStore';
import { rewardedAdLoadedAtom } from '@/domain/atoms/store';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { advertisements } from '@/platform/advertisements';

const log = new ZbqLogger('useMASAds');
const RESTART_AFTER_MS = 5000;
const MAX_RESTARTS = 5;

// The service outlives every mount of the hook, so what is known about it does too.
let isStarted = false;
let isListening = false;
let isLoaded = false;
let restarts = 0;
let restartTimer: ReturnType<typeof setTimeout> | undefined;

function offer() {
  appStore.set(rewardedAdLoadedAtom, isLoaded && appStore.get(useMASAtom));
}

function setLoaded(loaded: boolean) {
  isLoaded = loaded;
  offer();
}

function restartLater() {
  if (!appStore.get(useMASAtom)) {
    isStarted = false;
    return;
  }
  if (restarts === MAX_RESTARTS) {
    log.error('Max init retry attempts reached');
    return;
  }
  clearTimeout(restartTimer);
  restarts += 1;
  restartTimer = setTimeout(() => {
    restartTimer = undefined;
    advertisements.start();
  }, RESTART_AFTER_MS);
}

const reactions: Record<string, () => void> = {
  onMasInitFailed: restartLater,
  'reward-onRewardAdEarned': () => AppEventBus.publish(MasEventType.adRewardEarned),
  'reward-onRewardAdLoaded': () => setLoaded(true),
  'reward-onRewardAdOpened': () => AppEventBus.publish(MasEventType.rewardAdOpened),
  'reward-onRewardAdClosed': () => {
    AppEventBus.publish(MasEventType.rewardAdClosed);
    setLoaded(false);
  },
  'reward-onRewardAdFailedToLoad': () => setLoaded(false),
};

/** Offers rewarded advertisements while the server's configuration wants them. Mounted once. */
export function useMASAds() {
  const isWanted = useAtomValue(useMASAtom);

  useEffect(() => {
    offer();
    if (!isWanted) return;
    if (!isListening) {
      isListening = true;
      // For good: an advertisement that is open when they are switched off still earns its reward.
      advertisements.onEvent((name) => reactions[name]?.());
    }
    if (!isStarted) {
      isStarted = true;
      advertisements.start();
    }
    return () => {
      // A start that was still to be repeated is left to the next time.
      if (restartTimer === undefined) return;
      clearTimeout(restartTimer);
      restartTimer = undefined;
      isStarted = false;
    };
  }, [isWanted]);
}

export const showRewardedAds = () => advertisements.show();
