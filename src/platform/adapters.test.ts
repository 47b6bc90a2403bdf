/*
 * Checks the adapters from a caller's side, in two passes over one simulated device taken from the
 * window. The first calls them with no service configured and demands that no promise rejects and
 * the console stays silent. The second subscribes to the adapters that report changes, scripts the
 * device and compares what was heard, in order, then unsubscribes and scripts the same again. Both
 * depend on order: the console spies must stand before the first call, and the list of heard
 * values is emptied after each comparison.
 */
import { advertisements } from './advertisements';
import { analytics } from './analytics';
import { appState } from './appState';
import { attribution } from './attribution';
import { backButton } from './backButton';
import { crashReports } from './crashReports';
import { device } from './device';
import { engagement } from './engagement';
import { haptics } from './haptics';
import { keepAwake } from './keepAwake';
import { keyboard } from './keyboard';
import { links } from './links';
import { network } from './network';
import { permissions } from './permissions';
import { purchases } from './purchases';
import { push } from './push';
import { share } from './share';
import { storeReview } from './storeReview';

const { simulatedDevice } = window;
const nothing = () => {};

test('without any setting every adapter can be called, and says nothing on the console', async () => {
  // Mocked before any adapter is called, since a spy counts only the calls made after it is set.
  const complaints = (['error', 'warn'] as const).map((level) =>
    jest.spyOn(console, level).mockImplementation(nothing),
  );

  attribution.start();
  crashReports.start();
  crashReports.setUser({ id: 'ann' });
  crashReports.notify(new Error('odd'), { context: 'here' });
  engagement.setOptOut(true);
  engagement.login({});
  engagement.createNotificationChannel({ id: 'a', name: 'a', description: 'a', importance: 5 });
  advertisements.start();
  advertisements.show();
  advertisements.setConsent(true);
  haptics.tap('rigid');
  haptics.vibrate(400);
  keyboard.dismiss();
  // One rejection would reject the whole, so this also proves that each of these promises resolves
  // without its service.
  await Promise.all([
    analytics.setCollectionEnabled(true),
    analytics.instanceId(),
    analytics.track('event'),
    analytics.setUserId('ann'),
    analytics.setUserProperty('a', 'b'),
    analytics.setDefaultParameters({}),
    attribution.deviceId(),
    attribution.advertisingId(),
    device.id(),
    device.userAgent(),
    links.open('mailto:a@b.c'),
    links.initialUrl(),
    network.current(),
    permissions.check('microphone'),
    permissions.request('tracking'),
    permissions.openSettings(),
    purchases.connect({ onPurchase: nothing, onError: nothing }),
    purchases.products(['coins']),
    purchases.buy('coins'),
    purchases.unfinished(),
    push.isAuthorized(),
    push.token(),
    share.open({ title: 'a', message: 'b' }),
    storeReview.isAvailable(),
    storeReview.prompt(),
  ]);
  // Left out of the list above so that the connection ends only after the purchase calls have
  // settled.
  await purchases.disconnect();
  attribution.stop();

  for (const complaint of complaints) expect(complaint).not.toHaveBeenCalled();
  jest.restoreAllMocks();
});

test('what the page scripts reaches those who listen, until they stop', async () => {
  const heard: unknown[] = [];
  const hear = (value: unknown) => heard.push(value);
  // Each entry is the function that ends its own subscription or hold, which lets one loop undo
  // them all.
  const stops = [
    appState.onChange(hear),
    keyboard.onChange(hear),
    engagement.onPushTapped(hear),
    network.onChange(({ connected, type }) => hear({ connected, type })),
    backButton.onPress(() => true),
    keepAwake.hold(),
  ];
  // The network listener is told the present state without any change, but only a microtask later;
  // the others stay silent until something happens.
  await Promise.resolve();
  expect(heard.splice(0)).toEqual([{ connected: true, type: 'wifi' }]);

  const script = () => {
    simulatedDevice.appState('background');
    simulatedDevice.keyboard(300);
    simulatedDevice.launch({ push: { wzrk_dl: 'app://x' } });
    simulatedDevice.network({ connected: false });
  };
  script();
  // The push arrives without its `push` wrapper, and going offline by `connected: false` alone
  // turns the type into "none".
  expect(heard.splice(0)).toEqual([
    'background',
    300,
    { wzrk_dl: 'app://x' },
    { connected: false, type: 'none' },
  ]);
  expect(appState.current()).toBe('background');

  simulatedDevice.reset();
  // A reset is itself heard by those still listening, though here only as app state and network;
  // the keyboard and push listeners get nothing.
  expect(heard.splice(0)).toEqual(['active', { connected: true, type: 'wifi' }]);

  for (const stop of stops) stop();
  script();
  expect(heard).toEqual([]);
  // False means that no handler consumed the press: the one above, which returns true, is gone.
  expect(simulatedDevice.back()).toBe(false);
});
