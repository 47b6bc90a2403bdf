import { act, render } from '@testing-library/react-native';
import { AppEventBus, NetworkChangeEventType } from '@/domain/AppEventBus';
import { appStore } from '@/domain/atoms/appStore';
import { setUser } from '@/domain/atoms/player';
import { purchaseTransactionErrorAtom, successfulPurchaseAtom } from '@/domain/atoms/store';
import { userTokensAtom } from '@/domain/atoms/user';
import { defaultServerText } from '@/domain/defaultServerText';
import type { UserDTO } from '@/domain/records/user';
import { ServerTextKey } from '@/domain/ServerTextKey';
import type { StorePurchase } from '@/platform/deviceTypes';
import { purchases, type StoreListeners } from '@/platform/purchases';
import { simulatedDevice } from '@/platform/simulatedDevice';
import { verifyEmail } from '@/services/accountChanges';
import { StorageHelper } from '@/services/storage';
import { TokenHelper } from '@/services/TokenHelper';
import { getUserDataState } from '@/services/useGetUserDataState';
import { startLiveBackend } from '../../test/liveBackend';
import { until } from '../../test/until';
import { IAPContext } from './IAPContext';
import { phoneShop } from './purchases/phoneShop';

let live: Awaited<ReturnType<typeof startLiveBackend>>;
let shop: StoreListeners;
let since: number;
let errors: jest.SpyInstance;
let app: ReturnType<typeof render>;
let lastId = 0;

const aPurchase = (fields: Partial<StorePurchase> = {}): StorePurchase => {
  lastId += 1;
  const transactionId = `order-${lastId}`;
  const receipt = `secret-${lastId}`;
  return {
    key: transactionId,
    productId: 'tokens_50',
    transactionId,
    receipt,
    state: 'purchased',
    acknowledged: false,
    ...fields,
  };
};
const handOvers = () =>
  live.backend.log
    .since(since)
    .flatMap((entry) =>
      entry.kind === 'rest' && entry.path === '/pending-products'
        ? [entry.body as { transactionId: string }]
        : [],
    );
const text = (key: ServerTextKey) => defaultServerText[key];
const published = () => appStore.get(successfulPurchaseAtom);
const errorText = () => appStore.get(purchaseTransactionErrorAtom);
const become = (user: UserDTO) => {
  StorageHelper.setUser(user);
  act(() => setUser(user));
};
const buyer = () => live.backend.world.users[live.userId] ?? fail('there is no buyer');
const signIn = () => become(buyer());
const finished = () => simulatedDevice.calls('purchases.finish').length;

async function startApp() {
  app = render(<IAPContext />);
  await until(() => simulatedDevice.calls('purchases.unfinished').length > 0, 'the shop is open');
}

beforeAll(async () => {
  live = await startLiveBackend();
});
beforeEach(async () => {
  appStore.set(purchaseTransactionErrorAtom, '');
  errors = jest.spyOn(console, 'error').mockImplementation(() => {});
  simulatedDevice.reset();
  const connect = purchases.connect;
  jest.spyOn(purchases, 'connect').mockImplementation((listeners) => {
    shop = listeners;
    return connect(listeners);
  });
  signIn();
  await getUserDataState();
  since = live.logLength();
});
afterEach(() => {
  app.unmount();
  act(() => setUser(undefined));
  live.backend.rules.clear();
  jest.restoreAllMocks();
});
afterAll(() => live.stop());

test('the return to the app, not that of the network before, tells of payments that went through unseen', async () => {
  // The first of all: after a purchase the balance is looked at for some seconds.
  await startApp();
  const looks = () =>
    live.backend.log
      .since(since)
      .filter((entry) => entry.kind === 'rest' && entry.path.startsWith('/user-data-states')).length;
  await until(looks, 'the first look');
  Object.assign(live.backend.world.dataStates[live.userId] ?? {}, { userCurrency: { currentTotal: 7 } });
  act(() => {
    simulatedDevice.appState('background');
    AppEventBus.publish(NetworkChangeEventType.onChange);
    simulatedDevice.appState('active');
  });
  await until(() => appStore.get(userTokensAtom) === 7, 'the balance is new');
  expect(looks()).toBe(2);
});

test('a purchase brings its tokens, with the price of its own product', async () => {
  simulatedDevice.store.products = [{ id: 'tokens_120', localizedPrice: '$4', currency: 'CAD', price: 4 }];
  await startApp();
  await phoneShop.products(['tokens_120']);
  const before = appStore.get(userTokensAtom);
  await expect(phoneShop.buy('tokens_50')).resolves.toEqual({ status: 'credited' });
  expect(appStore.get(userTokensAtom)).toBe(before + 50);
  expect(published()).toEqual({
    productId: 'tokens_50',
    quantity: 50,
    productName: '50 Tokens',
    productType: 0,
  });
  expect(simulatedDevice.store.purchases).toEqual([]);
  await phoneShop.buy('tokens_120');
  expect(handOvers()).toMatchObject([
    { appStoreProductId: 'tokens_50', localizedPrice: '', currency: '' },
    { appStoreProductId: 'tokens_120', localizedPrice: '$4', currency: 'CAD', price: 4 },
  ]);
});

test('an accepted purchase whose answer was lost is no failure', async () => {
  await startApp();
  live.backend.rules.add({
    method: 'POST',
    path: '^/pending-products',
    status: 502,
    keepEffect: true,
    times: 1,
  });
  await expect(phoneShop.buy('tokens_50')).resolves.toEqual({ status: 'credited' });
});

test('what fails after the backend has accepted a purchase does not make it a failure', async () => {
  await startApp();
  simulatedDevice.fail('purchases.finish');
  live.backend.rules.add({ method: 'GET', path: '^/user-data-states', status: 500 });
  live.backend.rules.add({ method: 'POST', path: 'analytic', hold: true });
  await expect(phoneShop.buy('tokens_50')).resolves.toEqual({ status: 'credited' });
  expect(published()).toBeDefined();
  expect(errorText()).toBe('');

  // Still open in the shop: it is finished on the next occasion, not handed over again.
  await act(() => phoneShop.open());
  await until(() => simulatedDevice.store.purchases.length === 0, 'it is finished');
  expect(handOvers()).toHaveLength(1);
});

test('a phone that sells an unfinished purchase once more ends the wait', async () => {
  await startApp();
  simulatedDevice.fail('purchases.finish');
  await phoneShop.buy('tokens_50');
  const [old = aPurchase()] = simulatedDevice.store.purchases;
  jest.spyOn(purchases, 'buy').mockImplementation(async () => shop.onPurchase(old));
  await expect(phoneShop.buy('tokens_50')).resolves.toEqual({ status: 'cancelled' });
  expect(handOvers()).toHaveLength(1);
});

test.each([
  ['without a receipt', { receipt: undefined }, undefined],
  ['that gets an unclear answer', {}, { status: 202, body: {} }],
  ['that the backend refuses without a word', {}, { status: 500 }],
])('a purchase %s stays in the shop and is no success', async (_case, fields, reply) => {
  await startApp();
  if (reply) live.backend.rules.add({ method: 'POST', path: '^/pending-products', ...reply });
  // Of an old purchase that fails again the player hears nothing.
  shop.onPurchase(aPurchase(fields));
  await until(() => errors.mock.calls.length > 0, 'it failed');
  expect(errorText()).toBe('');
  jest.spyOn(purchases, 'buy').mockImplementation(async () => shop.onPurchase(aPurchase(fields)));
  await expect(phoneShop.buy('tokens_50')).resolves.toMatchObject({ status: 'unverified' });
  expect(errorText()).toBe(text(ServerTextKey.TRANSACTION_ERROR_TXT));
  expect(published()).toBeUndefined();
  expect(finished()).toBe(0);
  expect(JSON.stringify(errors.mock.calls)).not.toContain('secret');
  expect(JSON.stringify(errors.mock.calls)).not.toContain('Bearer');
});

test('purchases that arrive together are each handed over, and each once', async () => {
  await startApp();
  const [first, second] = [aPurchase(), aPurchase()];
  for (const purchase of [first, second, first]) shop.onPurchase(purchase);
  await until(() => finished() === 2, 'both are finished');
  await until(() => {
    shop.onPurchase(second);
    return finished() > 2;
  }, 'the repeat is finished');
  expect(handOvers().map(({ transactionId }) => transactionId)).toEqual([
    first.transactionId,
    second.transactionId,
  ]);
});

test('what is bought before the sign-in waits for the player', async () => {
  // The start-up shows the player of the last run before the backend knows them again.
  TokenHelper.pauseRenewal(true);
  await startApp();
  shop.onPurchase(aPurchase());
  await new Promise((done) => setTimeout(done, 50));
  expect(handOvers()).toEqual([]);
  act(() => TokenHelper.pauseRenewal(false));
  await until(published, 'it is credited');
  expect(handOvers()).toHaveLength(1);
});

test('a slow payment ends the wait, and counts once it has gone through', async () => {
  await startApp();
  simulatedDevice.store.next('pending');
  const message = text(ServerTextKey.LONG_PURCHASE_ERROR_TEXT);
  await expect(phoneShop.buy('tokens_50')).resolves.toEqual({ status: 'unverified', message });
  expect(handOvers()).toEqual([]);

  simulatedDevice.store.pay();
  await until(published, 'it is credited');
});

test('an iPhone has purchases tried again on each return to the app', async () => {
  simulatedDevice.set({ os: 'ios' });
  app = render(<IAPContext />);
  await until(() => simulatedDevice.calls('purchases.connect').length > 0, 'the shop is open');
  const comeBack = () =>
    act(() => {
      simulatedDevice.appState('background');
      simulatedDevice.appState('active');
    });
  live.backend.rules.add({ method: 'POST', path: '^/pending-products', status: 500, times: 1 });
  await expect(phoneShop.buy('tokens_50')).resolves.toMatchObject({ status: 'unverified' });
  simulatedDevice.fail('purchases.finish');
  comeBack();
  await until(published, 'it is credited');

  // An iPhone sells the product again only once the old purchase is finished.
  await until(() => {
    comeBack();
    return simulatedDevice.store.purchases.length === 0;
  }, 'it is finished');
  expect(handOvers()).toHaveLength(2);
});

test('the return of the network has a purchase handed over again', async () => {
  await startApp();
  live.backend.rules.add({ method: 'POST', path: '^/pending-products', abort: true, times: 2 });
  await expect(phoneShop.buy('tokens_50')).resolves.toMatchObject({ status: 'unverified' });
  act(() => AppEventBus.publish(NetworkChangeEventType.onChange));
  await until(published, 'it is credited');
});

test('with the backend out of reach a purchase waits in the shop for the next start', async () => {
  await startApp();
  live.backend.rules.add({ method: 'GET', path: '^/products', abort: true });
  await expect(phoneShop.buy('tokens_50')).resolves.toMatchObject({ status: 'unverified' });
  expect(simulatedDevice.store.purchases).toHaveLength(1);
  app.unmount();

  live.backend.rules.clear();
  await startApp();
  await until(published, 'it is credited');
  expect(simulatedDevice.store.purchases).toEqual([]);
  expect(errorText()).toBe('');
});

test('a refusal of the request and a closed shop end the wait', async () => {
  await startApp();
  simulatedDevice.store.next('cancelled');
  await expect(phoneShop.buy('tokens_50')).resolves.toEqual({ status: 'cancelled' });
  simulatedDevice.fail('purchases.buy');
  await expect(phoneShop.buy('tokens_50')).resolves.toMatchObject({ status: 'refused' });
  expect(handOvers()).toEqual([]);
});

test('a report of a purchase that is still being credited changes nothing', async () => {
  await startApp();
  live.backend.rules.add({ id: 'balance', method: 'GET', path: '^/user-data-states', hold: true, times: 1 });
  const outcome = phoneShop.buy('tokens_50');
  await until(() => finished() === 1, 'it was accepted');
  const [
    {
      args: [sold],
    } = fail('nothing was finished'),
  ] = simulatedDevice.calls('purchases.finish');
  shop.onPurchase(sold as StorePurchase);
  live.backend.rules.release('balance');
  await expect(outcome).resolves.toEqual({ status: 'credited' });
});

describe('when another player signs in meanwhile', () => {
  const other = () =>
    Object.values(live.backend.world.users).find(({ id, userToken }) => userToken && id !== live.userId) ??
    fail('there is no other player');

  test('only the buyer hands a purchase over', async () => {
    await startApp();
    live.backend.rules.add({ method: 'POST', path: '^/pending-products', status: 500, times: 1 });
    await expect(phoneShop.buy('tokens_50')).resolves.toMatchObject({ status: 'unverified' });
    live.backend.rules.add({
      id: 'slow',
      method: 'GET',
      path: '^/products/v2/platform|^/products',
      hold: true,
    });
    const retry = phoneShop.open();
    await retry;
    become(other());
    live.backend.rules.release('slow');
    live.backend.rules.clear();
    await phoneShop.open();
    await new Promise((done) => setTimeout(done, 100));
    expect(handOvers()).toHaveLength(1);
    expect(finished()).toBe(0);

    signIn();
    await until(() => finished() === 1, 'the buyer is back');
    expect(handOvers()).toHaveLength(2);
  });

  test('the buyer who comes back has a failed hand-over tried again at once', async () => {
    await startApp();
    live.backend.rules.add({ method: 'POST', path: '^/pending-products', status: 500, times: 1 });
    await expect(phoneShop.buy('tokens_50')).resolves.toMatchObject({ status: 'unverified' });
    become(other());
    await new Promise((done) => setTimeout(done, 0));
    signIn();
    await until(() => finished() === 1, 'the buyer is back');
    expect(handOvers()).toHaveLength(2);
  });

  test.each(['android', 'ios'] as const)(
    'a slow payment on %s is credited to its buyer, a guest who has joined meanwhile',
    async (os) => {
      simulatedDevice.set({ os });
      become({ ...buyer(), guest: true });
      app = render(<IAPContext />);
      await until(() => simulatedDevice.calls('purchases.connect').length > 0, 'the shop is open');
      simulatedDevice.store.next('pending');
      await expect(phoneShop.buy('tokens_50')).resolves.toMatchObject({ status: 'unverified' });
      simulatedDevice.store.next('cancelled');
      await expect(phoneShop.buy('tokens_50')).resolves.toMatchObject({ status: 'cancelled' });
      await verifyEmail({ emailAddress: 'ann@example.com', token: '123456', claimReward: false });
      become(other());
      simulatedDevice.store.pay();
      await phoneShop.open();
      await new Promise((done) => setTimeout(done, 50));
      expect(handOvers()).toEqual([]);

      signIn();
      await until(() => finished() === 1, 'the buyer is back');
      expect(handOvers()).toHaveLength(1);
    },
  );

  test('what a guest bought goes to the account that the guest signs in to', async () => {
    become({ ...buyer(), id: 'a-guest', guest: true });
    await startApp();
    live.backend.rules.add({ method: 'POST', path: '^/pending-products', status: 500, times: 1 });
    await phoneShop.buy('tokens_50');
    signIn();
    await phoneShop.open();
    await until(() => finished() === 1, 'the account has it');
  });
});
