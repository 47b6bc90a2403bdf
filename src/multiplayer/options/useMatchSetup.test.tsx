import { act, screen } from '@testing-library/react-native';
import { appStore } from '@/domain/atoms/appStore';
import { successfulPurchaseAtom } from '@/domain/atoms/store';
import { ProductTypeLocal } from '@/domain/LocalEnums';
import { simulatedDevice } from '@/platform/simulatedDevice';
import { HubConnectionManager } from '@/realtime/HubConnectionManager';
import { signInAs, startLiveBackend } from '../../../test/liveBackend';
import { openScreen } from '../../../test/openScreen';
import { MultiplayerOptionsScreen } from '../MultiplayerOptionsScreen';

test('the balance beside the price is that of now, back from the token shop or another app, and after a late purchase', async () => {
  const live = await startLiveBackend();
  await signInAs(live);
  const own = (currentTotal: number) => {
    const account = live.backend.world.dataStates[live.userId];
    if (account) account.userCurrency = { currentTotal };
  };
  const isShown = (balance: number) =>
    screen.findByText(`Balance: ${balance} Tokens`, undefined, { timeout: 20_000 });

  own(3);
  const { go, back } = await openScreen('MultiplayerOptionsScreen', MultiplayerOptionsScreen, ['IAPScreen']);
  await isShown(3);
  go('IAPScreen');
  own(53);
  back();
  await isShown(53);

  act(() => simulatedDevice.appState('background'));
  own(54);
  act(() => simulatedDevice.appState('active'));
  await isShown(54);

  own(55);
  act(() =>
    appStore.set(successfulPurchaseAtom, {
      productId: 'tokens',
      productName: '',
      productType: ProductTypeLocal.Currency,
      quantity: 1,
    }),
  );
  await isShown(55);
  await HubConnectionManager.getInstance().stopAllConnections();
  await live.stop();
});
