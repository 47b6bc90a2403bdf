/*
 * Drives the advertisement hook with a simulated device and fake timers. The device is reset
 * before each test, but the hook's module variables and the app store are not, so the order of the
 * tests matters: the first one switches advertisements on and leaves the service started for the
 * others. Outcomes are read from the device's recorded calls, the event bus and the atom that
 * offers an advertisement.
 */
import { act, renderHook } from '@testing-library/react-native';
import { AppEventBus, MasEventType } from '@/domain/AppEventBus';
import { appConfigAtom } from '@/domain/atoms/app';
import { appStore } from '@/domain/atoms/appStore';
import { rewardedAdLoadedAtom } from '@/domain/atoms/store';
import { advertisements } from '@/platform/advertisements';
import { showRewardedAds, useMASAds } from './useMASAds';

const { simulatedDevice } = window;
const starts = () => simulatedDevice.calls('advertisements.start');

beforeEach(() => {
  jest.useFakeTimers();
  simulatedDevice.reset();
});
afterEach(() => jest.useRealTimers());

// The service lives as long as the app, so these tests follow one life of it.
test('the service starts only when the server wants it, and is restarted five times at most', () => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  simulatedDevice.fail('advertisements.start', 5);
  renderHook(useMASAds);
  expect(starts()).toHaveLength(0);

  act(() => appStore.set(appConfigAtom, { useMAS: true }));
  expect(starts()).toHaveLength(1);
  // One millisecond short of the 5000 ms pause, so no restart may have happened yet.
  act(() => jest.advanceTimersByTime(4999));
  expect(starts()).toHaveLength(1);
  act(() => jest.advanceTimersByTime(60_000));
  // The first start plus five restarts make 6; the fifth restart is the one that succeeds.
  expect(starts()).toHaveLength(6);

  simulatedDevice.fail('advertisements.start');
  advertisements.start();
  act(() => jest.advanceTimersByTime(60_000));
  // The restart count is not set back by a success, so this failure finds it at 5 and no further
  // start follows the seventh.
  expect(starts()).toHaveLength(7);
  // The module still holds the service for started, so no later mount would start it; this call
  // does.
  advertisements.start();
});

test.each([
  ['earned', ['rewardAdOpened', 'adRewardEarned', 'rewardAdClosed']],
  ['closed', ['rewardAdOpened', 'rewardAdClosed']],
  ['failed', []],
] as const)('an advertisement that ends as %s', (outcome, expected) => {
  const heard: string[] = [];
  const topics = Object.keys(MasEventType) as (keyof typeof MasEventType)[];
  const stops = topics.map((name) => AppEventBus.on(MasEventType[name], () => heard.push(name)));
  renderHook(useMASAds);

  act(() => {
    simulatedDevice.ads.loaded = true;
  });
  expect(appStore.get(rewardedAdLoadedAtom)).toBe(true);
  simulatedDevice.ads.next(outcome);
  showRewardedAds();
  act(() => jest.runOnlyPendingTimers());
  // A failed advertisement publishes none of these topics, yet the offer below must end all the
  // same.
  expect(heard).toEqual(expected);
  expect(appStore.get(rewardedAdLoadedAtom)).toBe(false);
  for (const stop of stops) stop();
});

test('while advertisements are switched off none is offered; switched on again, the loaded one is', () => {
  renderHook(useMASAds);
  const offered = (useMAS: boolean) => {
    act(() => appStore.set(appConfigAtom, { useMAS }));
    return appStore.get(rewardedAdLoadedAtom);
  };
  act(() => {
    simulatedDevice.ads.loaded = true;
  });
  expect([offered(true), offered(false), offered(true)]).toEqual([true, false, true]);
  offered(false);
  act(() => {
    simulatedDevice.ads.loaded = false;
  });
  expect(offered(true)).toBe(false);
  offered(false);
  act(() => {
    simulatedDevice.ads.loaded = true;
  });
  // The load is noticed while switched off, since the listener stays, but it is offered only after
  // the switch.
  expect(appStore.get(rewardedAdLoadedAtom)).toBe(false);
  expect(offered(true)).toBe(true);
});
