import { NativeEventEmitter, NativeModules } from 'react-native';
import { harmless } from './harmless';

export type Advertisements = {
  start(): void;
  /** Shows the rewarded advertisement that is loaded. */
  show(): void;
  setConsent(given: boolean): void;
  /** Tells the service's events by name, as in "reward-onRewardAdLoaded". Returns its end. */
  onEvent(listener: (name: string) => void): () => void;
};

type NativeAds = {
  initMasSdk(): void;
  showRewardedAds(): void;
  setGDPR(given: boolean): void;
  addListener(event: string): void;
  removeListeners(count: number): void;
};

const serviceOf = (native: NativeAds): Advertisements => ({
  start: () => native.initMasSdk(),
  show: () => native.showRewardedAds(),
  setConsent: (given) => native.setGDPR(given),
  onEvent(listener) {
    const hear = ({ value }: { value: string }) => listener(value);
    const subscription = new NativeEventEmitter(native).addListener('adEvent', hear);
    return () => subscription.remove();
  },
});

const off: Advertisements = { start() {}, show() {}, setConsent() {}, onEvent: () => () => {} };

// No package brings this module: a build that wants advertisements links it by hand, others do without.
const native: NativeAds | undefined = NativeModules.Yodo1MASAds;

export const advertisements = native ? harmless(serviceOf(native), off) : off;
