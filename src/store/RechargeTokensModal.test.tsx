import { act, cleanup, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { useState } from 'react';
import { appStore } from '@/domain/atoms/appStore';
import { setUser } from '@/domain/atoms/player';
import { successfulPurchaseAtom } from '@/domain/atoms/store';
import { defaultServerText } from '@/domain/defaultServerText';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { simulatedDevice } from '@/platform/simulatedDevice';
import { HubConnectionManager } from '@/realtime/HubConnectionManager';
import { getUserDataState } from '@/services/useGetUserDataState';
import { startLiveBackend } from '../../test/liveBackend';
import { takesTaps } from '../../test/takesTaps';
import { until } from '../../test/until';
import { IAPContext } from './IAPContext';
import { RechargeTokensModal } from './RechargeTokensModal';

let live: Awaited<ReturnType<typeof startLiveBackend>>;
let reasons: (string | undefined)[];
let open: () => void;
const patience = { timeout: 20_000 };
const tiles = () => screen.queryAllByRole('button', { name: /TOKENS,/ });
const events = (name: string) =>
  live.backend.log
    .since(0)
    .flatMap((entry) =>
      entry.kind === 'rest' && (entry.body as { eventName?: string } | null)?.eventName === name
        ? [(entry.body as { payload: unknown }).payload]
        : [],
    );

function Screen() {
  const [isOpen, setIsOpen] = useState(true);
  open = () => setIsOpen(true);
  return (
    <IAPContext>
      <RechargeTokensModal
        visible={isOpen}
        tokensRequested={100}
        roundId="round"
        onClose={(reason) => {
          reasons.push(reason);
          setIsOpen(false);
        }}
      />
    </IAPContext>
  );
}

async function openSheet() {
  render(<Screen />);
  await waitFor(() => expect(tiles()).toHaveLength(3), patience);
  const hub = () => HubConnectionManager.getInstance().connections.ConnectionHub?.hubConnection.state;
  await until(() => hub() === 'Connected', 'the hub is connected');
}
const firstPack = () =>
  takesTaps(() => {
    const [first] = tiles();
    if (!first) throw new Error('There is no offer');
    return first;
  });
const buy = async () => fireEvent.press(await firstPack());

beforeAll(async () => {
  live = await startLiveBackend();
});
beforeEach(async () => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  simulatedDevice.reset();
  live.backend.reset();
  reasons = [];
  const state = live.backend.world.dataStates[live.userId];
  if (state) state.userCurrency = { currentTotal: 80 };
  act(() => setUser(live.backend.world.users[live.userId]));
  await act(() => getUserDataState());
});
afterEach(async () => {
  cleanup();
  act(() => setUser(undefined));
  await HubConnectionManager.getInstance().stopAllConnections();
  jest.restoreAllMocks();
});
afterAll(() => live.stop());

test('tells what is missing, and reports the confirmed purchase once', async () => {
  await openSheet();
  screen.getByText('20 Tokens Needed');
  const tile = await firstPack();
  fireEvent.press(tile);
  fireEvent.press(tile);
  await until(() => reasons.length > 0, 'the sheet closes');
  await until(() => events('RechargeTokens_PurchaseSuccess').length > 0, 'the event is sent');
  expect(reasons).toEqual(['purchase-success']);
  expect(events('RechargeTokens_PurchaseSuccess')).toMatchObject([{ roundId: 'round', quantity: 120 }]);
  expect(simulatedDevice.calls('purchases.buy')).toHaveLength(1);
  expect(appStore.get(successfulPurchaseAtom)).toBeUndefined();
});

test('without a word from the hub the accepted purchase counts all the same', async () => {
  await openSheet();
  live.backend.hubs.connection.troubles.silent = true;
  await buy();
  await waitFor(() => screen.getByText('Verifying...'), patience);
  expect(reasons).toEqual([]);
  await until(() => reasons.length > 0, 'the sheet closes');
  expect(reasons).toEqual(['purchase-success']);
});

test('a sheet closed while it waits reports nothing more', async () => {
  await openSheet();
  live.backend.hubs.connection.troubles.silent = true;
  await buy();
  await waitFor(() => screen.getByText('Verifying...'), patience);
  fireEvent.press(screen.getByLabelText('Close'));
  await new Promise((done) => setTimeout(done, 5500));
  expect(reasons).toEqual([undefined]);
});

test('a purchase that the backend then finds false is no success', async () => {
  await openSheet();
  live.backend.rules.add({ id: 'slow', method: 'POST', path: '^/pending-products', body: {}, hold: true });
  await buy();
  const isSent = () =>
    live.backend.log.since(0).some((one) => one.kind === 'rest' && one.path.startsWith('/pending-products'));
  await until(isSent, 'the purchase is handed over');
  live.push('connection', 'BroadcastFailedTransaction', { error: { message: 'false receipt' } });
  await waitFor(() => screen.getByText(defaultServerText[ServerTextKey.PURCHASE_VERIFY_ERROR]), patience);
  let isCredited = false;
  const unfollow = appStore.sub(successfulPurchaseAtom, () => {
    isCredited ||= appStore.get(successfulPurchaseAtom) !== undefined;
  });
  live.backend.rules.release('slow');
  await until(() => isCredited, 'the purchase is taken over');
  unfollow();
  await until(() => reasons.length > 0, 'the sheet closes');
  expect(reasons).toEqual([undefined]);
  expect(appStore.get(successfulPurchaseAtom)).toBeUndefined();
});

test('a cancel brings the packs back at once, an old error does not close a sheet opened anew', async () => {
  await openSheet();
  simulatedDevice.store.next('cancelled');
  await buy();
  await waitFor(() => expect(tiles()).toHaveLength(3), patience);

  simulatedDevice.store.next('failed');
  await buy();
  await waitFor(() => screen.getByText('The shop refused the purchase'), patience);
  fireEvent.press(screen.getByLabelText('Close'));
  act(() => open());
  await waitFor(() => expect(tiles()).toHaveLength(3), patience);
  await new Promise((done) => setTimeout(done, 5500));
  expect(reasons).toEqual([undefined]);
});

test('a failed hand-over stays to be read; a changed balance sends the player back', async () => {
  await openSheet();
  live.backend.rules.add({ method: 'POST', path: '^/pending-products', status: 500 });
  await buy();
  const later = defaultServerText[ServerTextKey.LONG_PURCHASE_ERROR_TEXT];
  await waitFor(() => screen.getByText(new RegExp(later.replace('!', ''))), patience);
  expect(reasons).toEqual([]);

  fireEvent.press(screen.getByLabelText('Close'));
  live.backend.rules.add({
    method: 'GET',
    path: '^/products/v2/suggested',
    status: 400,
    body: { errorCode: 'ProductsController-E205' },
  });
  act(() => open());
  await until(() => reasons.length === 2, 'the sheet closes');
  expect(reasons[1]).toBe('refetch-user-currency');
});
