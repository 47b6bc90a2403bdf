import { createNavigationContainerRef, NavigationContainer } from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { act, cleanup, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { appStore } from '@/domain/atoms/appStore';
import { setUser } from '@/domain/atoms/player';
import { successfulPurchaseAtom } from '@/domain/atoms/store';
import { userDataStateAtom, userTokensAtom } from '@/domain/atoms/user';
import { defaultServerText } from '@/domain/defaultServerText';
import { ProductTransactionTypeEnum, ProductTypeLocal } from '@/domain/LocalEnums';
import type { IAPScreenParams, RouteParams } from '@/domain/NavScreenKeys';
import { ServerTextKey } from '@/domain/ServerTextKey';
import type { StoreProduct } from '@/platform/deviceTypes';
import { simulatedDevice } from '@/platform/simulatedDevice';
import { HubConnectionManager } from '@/realtime/HubConnectionManager';
import { toastsAtom } from '@/ui/showToastModal';
import { startLiveBackend } from '../../test/liveBackend';
import { takesTaps } from '../../test/takesTaps';
import { until } from '../../test/until';
import { IAPContext } from './IAPContext';
import { IAPScreen } from './IAPScreen';

let live: Awaited<ReturnType<typeof startLiveBackend>>;
const patience = { timeout: 20_000 };
const Stack = createStackNavigator<RouteParams>();
const navigator = createNavigationContainerRef<RouteParams>();

const sold = (id: string): StoreProduct => ({ id, localizedPrice: '$2', currency: 'CAD', price: 2 });
const toasts = () => appStore.get(toastsAtom).map(({ message }) => message);
const purchase = () => appStore.get(successfulPurchaseAtom);
const routes = () => navigator.getState()?.routes.map(({ name }) => name);
const offers = () =>
  screen
    .queryAllByRole('button', { name: /, (\$2 CAD|Free!)$/ })
    .map(({ props }) => `${props.accessibilityLabel}${props.accessibilityState.disabled ? ' -' : ''}`);
const press = (name: RegExp) => fireEvent.press(screen.getByRole('button', { name }));

async function openShop(params?: IAPScreenParams, onShown = () => {}) {
  render(
    <IAPContext>
      <NavigationContainer ref={navigator}>
        <Stack.Navigator screenOptions={{ animation: 'none', headerShown: false }}>
          <Stack.Screen name="ModeSelectScreen">{() => null}</Stack.Screen>
          <Stack.Screen name="WatchLiveScreen">{() => null}</Stack.Screen>
          <Stack.Screen name="IAPScreen" component={IAPScreen} />
        </Stack.Navigator>
      </NavigationContainer>
    </IAPContext>,
  );
  act(() => navigator.navigate('IAPScreen', params));
  await waitFor(() => expect(offers()).not.toEqual([]), patience);
  onShown();
  await takesTaps(screen.getByRole('button', { name: /^120 Tokens/ }));
}

beforeAll(async () => {
  live = await startLiveBackend();
});
beforeEach(() => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  simulatedDevice.reset();
  simulatedDevice.store.products = ['tokens_50', 'tokens_120', 'tokens_300', 'bundle_500'].map(sold);
  live.backend.reset();
  const state = live.backend.world.dataStates[live.userId];
  if (state) state.userCurrency = { currentTotal: 10 };
  act(() => {
    setUser(live.backend.world.users[live.userId]);
    appStore.set(toastsAtom, []);
  });
});
afterEach(async () => {
  cleanup();
  act(() => setUser(undefined));
  await HubConnectionManager.getInstance().stopAllConnections();
  jest.restoreAllMocks();
});
afterAll(() => live.stop());

test('offers what the phone sells, first what is enough for the fee', async () => {
  await openShop({ tokenFee: 60 });
  await waitFor(
    () =>
      expect(offers()).toEqual([
        'Weekend Bundle, $2 CAD',
        'Daily Gift, Free! -',
        '120 Tokens, $2 CAD',
        '300 Tokens, $2 CAD',
        // With the ten that the player has, these make exactly the fee.
        '50 Tokens, $2 CAD -',
      ]),
    patience,
  );
});

test('watch-live sells tokens only, and gets its player back', async () => {
  const courseAggregateView = { course: { id: 'course' } } as IAPScreenParams['courseAggregateView'];
  await openShop({
    productTypeFilter: [ProductTypeLocal.Currency],
    hidePromoProducts: true,
    courseAggregateView,
  });
  expect(offers()).toEqual(['50 Tokens, $2 CAD', '120 Tokens, $2 CAD', '300 Tokens, $2 CAD']);
  press(/^CLOSE$/);
  expect(navigator.getCurrentRoute()).toMatchObject({
    name: 'WatchLiveScreen',
    params: { courseAggregateView, executeOnPurchaseSuccess: false },
  });
});

test('a tap buys nothing that has just appeared under the finger', async () => {
  await openShop(undefined, () => press(/^120 Tokens/));
  expect(simulatedDevice.calls('purchases.buy')).toEqual([]);
});

test('a double tap buys once; the answered purchase leaves nothing behind', async () => {
  await openShop();
  press(/^50 Tokens/);
  press(/^120 Tokens/);
  await until(() => toasts().length > 0, 'the player is told');
  expect(toasts()).toEqual(['You got 50 tokens!']);
  expect(simulatedDevice.calls('purchases.buy')).toHaveLength(1);
  expect(purchase()).toBeUndefined();
  expect(routes()).toEqual(['ModeSelectScreen', 'IAPScreen']);
});

test('a purchase that covers the fee closes the shop and is left to whoever opened it', async () => {
  await openShop({ tokenFee: 60 });
  press(/^120 Tokens/);
  await until(() => routes()?.length === 1, 'the shop is closed');
  expect(purchase()).toMatchObject({ productId: 'tokens_120' });
  expect(toasts()).toEqual([]);
});

test('a purchase that is credited behind another screen leaves that one alone', async () => {
  await openShop({ tokenFee: 60 });
  live.backend.rules.add({ id: 'slow', method: 'POST', path: '^/pending-products', hold: true });
  press(/^120 Tokens/);
  act(() => navigator.navigate('WatchLiveScreen', {}));
  await until(() => live.backend.rules.release('slow').released, 'it is handed over');
  await until(purchase, 'it is credited');
  await act(async () => {});
  expect(routes()).toEqual(['ModeSelectScreen', 'IAPScreen', 'WatchLiveScreen']);
  act(() => navigator.goBack());
  expect(routes()).toEqual(['ModeSelectScreen']);
});

const GIFT_CALL = 'ClientSendPendingTransactionV2';
const texts = defaultServerText;
test.each([
  ['the shop refuses', () => simulatedDevice.store.next('failed'), ['The shop refused the purchase']],
  ['the player closes the shop', () => simulatedDevice.store.next('cancelled'), []],
  [
    'the payment takes long',
    () => simulatedDevice.store.next('pending'),
    [texts[ServerTextKey.LONG_PURCHASE_ERROR_TEXT]],
  ],
  [
    'the backend refuses',
    () =>
      live.backend.rules.add({
        method: 'POST',
        path: '^/pending-products',
        status: 400,
        body: { message: 'No such receipt' },
      }),
    ['No such receipt'],
  ],
])('%s: the packs can be bought again', async (_case, prepare, expected) => {
  await openShop();
  prepare();
  press(/^50 Tokens/);
  await waitFor(() => expect(offers().join()).not.toContain(' -'), patience);
  expect(toasts()).toEqual(expected);
  simulatedDevice.store.next('cancelled');
  press(/^50 Tokens/);
  expect(simulatedDevice.calls('purchases.buy')).toHaveLength(2);
});

test('the late end of a refused purchase does not free the packs while the next one runs', async () => {
  await openShop();
  live.backend.rules.add({ method: 'POST', path: '^/pending-products', hold: true });
  const buy = async (times: number) => {
    press(/^50 Tokens/);
    await until(() => simulatedDevice.store.purchases.length === times, 'the phone has sold it');
  };
  await buy(1);
  live.push('connection', 'BroadcastFailedTransaction', { error: { message: 'false receipt' } });
  await until(() => toasts().length > 0, 'the player is told');
  await buy(2);
  await act(async () => {});
  expect(offers()).not.toContain('120 Tokens, $2 CAD');
  live.backend.rules.clear();
  await until(() => simulatedDevice.store.purchases.length === 0, 'both are credited');
});

test('a gift comes over the hub; when the call fails it can be asked for again', async () => {
  await openShop();
  const { troubles } = live.backend.hubs.connection;
  troubles.rejectMethod = GIFT_CALL;
  press(/^Daily Gift/);
  await until(() => toasts().length === 1, 'the player is told');
  expect(toasts()).toEqual([texts[ServerTextKey.PURCHASE_ERROR_TEXT]]);

  troubles.rejectMethod = '';
  press(/^Daily Gift/);
  await until(() => toasts().length === 2, 'the gift has come');
  expect(toasts()[1]).toBe('You got 5 tokens!');
  await waitFor(() => expect(offers()).toContain('Daily Gift, Free! -'), patience);
  await waitFor(() => screen.getByText(/^23:59:/), patience);
  expect(simulatedDevice.calls('purchases.buy')).toEqual([]);
});

test('a gift whose answer is lost with the connection is no failure, and counts once however often it is told', async () => {
  await openShop();
  const { troubles, clients } = live.backend.hubs.connection;
  troubles.delayMs = 60_000;
  press(/^Daily Gift/);
  await until(() => live.calls('connection').some(([method]) => method === GIFT_CALL), 'it is asked for');
  troubles.delayMs = 0;
  for (const client of clients) client.drop();
  await until(() => toasts().length > 0, 'the player is told');
  expect(toasts()).toEqual([texts[ServerTextKey.LONG_PURCHASE_ERROR_TEXT]]);
  await until(() => appStore.get(userTokensAtom) === 15, 'the balance shows it');

  await until(() => clients.size > 0, 'the connection is back');
  const gift = { transactionType: ProductTransactionTypeEnum.Free, productType: ProductTypeLocal.Currency };
  live.push('connection', 'BroadcastSuccessfulTransactionV2', { ...gift, quantity: 5 });
  await until(() => toasts().length > 1, 'the player is told again');
  expect(appStore.get(userTokensAtom)).toBe(15);
});

test('a gift of something else than tokens shows in the account', async () => {
  await openShop();
  await until(() => appStore.get(userDataStateAtom), 'the account is known');
  Object.assign(live.backend.world.dataStates[live.userId] ?? {}, { userPoints: 777 });
  const gift = { transactionType: ProductTransactionTypeEnum.Free, productType: ProductTypeLocal.Prize };
  live.push('connection', 'BroadcastSuccessfulTransactionV2', gift);
  await until(() => appStore.get(userDataStateAtom)?.userPoints === 777, 'the account is refreshed');
});

test('without prices from the phone the shop says so and tries again', async () => {
  simulatedDevice.fail('purchases.products', 2);
  const opened = openShop();
  const again = await waitFor(() => screen.getByText(texts[ServerTextKey.TRY_AGAIN]), patience);
  screen.getByText(texts[ServerTextKey.ERROR_GETTING_PRODUCT_TXT]);
  fireEvent.press(again);
  await opened;
});
