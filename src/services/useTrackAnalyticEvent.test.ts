/*
 * Checks what leaves the app when something is tracked: the body sent to the app's own API, or the
 * calls recorded on the simulated analytics and engagement services. Before each test the storage
 * is cleared, the configuration is unset and an advertising id is put in the store. The last test
 * is a plain calculation that needs none of this.
 */
import { appConfigAtom } from '@/domain/atoms/app';
import { appStore } from '@/domain/atoms/appStore';
import { idfaAaidAtom } from '@/domain/atoms/user';
import { AnalyticEventName } from './AnalyticEventName';
import { convertCurrencyPriceToAnalyticProperties } from './convertCurrencyPriceToAnalyticProperties';
import { identifyUser } from './identifyUser';
import { StorageHelper } from './storage';
import { trackEvent } from './useTrackAnalyticEvent';

const { simulatedDevice } = window;
let sent: Record<string, unknown>[] = [];
const argsOf = (name: string) => simulatedDevice.calls(name).map(({ args }) => args);

beforeEach(() => {
  simulatedDevice.reset();
  StorageHelper.clearAll();
  appStore.set(appConfigAtom, undefined);
  appStore.set(idfaAaidAtom, 'ad-id');
  sent = [];
  globalThis.fetch = (async (_url: string, { body }: RequestInit) => {
    sent.push(JSON.parse(String(body)));
    return new Response('');
  }) as typeof fetch;
});

test.each([
  ['android', 2, { aaid: 'ad-id' }],
  ['ios', 1, { idfa: 'ad-id' }],
] as const)('an event from %s before any sign-in', async (os, appPlatform, ids) => {
  simulatedDevice.set({ os });
  // The enum member and the name that is sent differ in word order. Of the properties only null is
  // dropped; 0, false and the empty string carry meaning and stay.
  await trackEvent(AnalyticEventName.WatchLive_CompleteSession, {
    none: null,
    zero: 0,
    no: false,
    empty: '',
  });
  // Fields left undefined vanish in the JSON, so the advertising id appears under one platform's
  // key and the other key is absent.
  expect(sent).toEqual([
    {
      eventName: 'WatchLive_SessionComplete',
      payload: { zero: 0, no: false, empty: '' },
      gaUserProperties: {
        account_type: 'regular',
        username: '',
        country_code: '',
        verified: 0,
        date_created: '',
      },
      appPlatform,
      ...ids,
    },
  ]);
});

test('the server can send events to the analytics service instead', async () => {
  appStore.set(appConfigAtom, { disableApiAnalyticsEventTracking: true });
  await trackEvent(AnalyticEventName.Round_Played, { roundId: 'r' });
  expect(sent).toEqual([]);
  expect(argsOf('analytics.track')).toEqual([['Round_Played', { roundId: 'r' }]]);
});

test('an event that cannot be sent is lost without a word', async () => {
  // The instance id is asked for first, so its failure ends the call before any request; the
  // promise still resolves.
  simulatedDevice.fail('analytics.instanceId');
  await trackEvent(AnalyticEventName.Round_Played);
  expect(sent).toEqual([]);
});

test('the outside services learn who plays, analytics never the address', async () => {
  const extras = Object.fromEntries(Array.from({ length: 30 }, (_, at) => [`p${at}`, at]));
  // This failure must not keep the properties and the login below from going out.
  simulatedDevice.fail('analytics.setUserId');
  await identifyUser('id', { email: 'a@b.c', username: 'Ann', ...extras });
  const properties = argsOf('analytics.setUserProperty');
  // The username and 30 extras make 31 candidates, of which 25 are sent; the address takes no
  // place among them.
  expect(properties).toHaveLength(25);
  expect(properties.slice(0, 2)).toEqual([
    ['username', 'Ann'],
    ['p0', '0'],
  ]);
  // The engagement service, unlike analytics, gets all 30 extras and the address.
  expect(argsOf('engagement.login')).toEqual([
    [{ ...extras, Name: 'Ann', Identity: 'id', Email: 'a@b.c', 'MSG-email': false }],
  ]);
});

test('fees are summed by currency and source', () => {
  const fees = [
    { currencyType: 1, source: 0, amount: 5 },
    { currencyType: 1, source: 0, amount: 2 },
    { currencyType: 0, source: 3, amount: 1 },
  ] as const;
  // The first two fees share currency and source, so 5 + 2 gives 7 under one key.
  expect(convertCurrencyPriceToAnalyticProperties(fees)).toEqual({
    currencyType1Source0: 7,
    currencyType0Source3: 1,
  });
  expect(convertCurrencyPriceToAnalyticProperties(null)).toEqual({});
});
