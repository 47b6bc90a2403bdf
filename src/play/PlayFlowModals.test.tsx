import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { appStore } from '@/domain/atoms/appStore';
import { currentConnectionQualityAtom } from '@/domain/atoms/realtime';
import { ConnectionQuality } from '@/domain/ConnectionQuality';
import { UserCurrencyTypeLocal } from '@/domain/LocalEnums';
import { simulatedDevice } from '@/platform/simulatedDevice';
import { takesTaps } from '../../test/takesTaps';
import { PlayFlowModals } from './PlayFlowModals';

jest.mock('@react-navigation/native', () => ({
  ...jest.requireActual('@react-navigation/native'),
  useNavigation: () => ({}),
}));

const { High, Low } = ConnectionQuality;

const flowWith = (props: Partial<ComponentProps<typeof PlayFlowModals>>) => (
  <PlayFlowModals
    closeModal={() => {}}
    handleStartRound={() => {}}
    numberOfUsersQueuedForFirstHole="0"
    courseAgg={{
      id: 'course',
      coursePricingDTO: {
        currencyTypeToBeConsumed: UserCurrencyTypeLocal.Tokens,
        currencyAmountToBeConsumed: 5,
        playCostDisplayText: '5 Tokens',
      },
    }}
    roundStarting={false}
    notificationInfo={{ enabled: true, notificationQueue: null }}
    userCurrentTokens={100}
    {...props}
  />
);

test.each([
  ['a second tap on the network warning', Low, 100, 'Start My Round!', undefined],
  ['a tap on the way to the token shop, just when a refund arrives', High, 0, 'Buy Tokens', undefined],
  ['a tap on "Close", just when a prize moves the buttons', High, 100, 'Close', { prize: { id: 'bike' } }],
])('%s does not pay for the round', async (_case, quality, tokens, meant, tournamentFirstPrize) => {
  appStore.set(currentConnectionQualityAtom, quality);
  const handleStartRound = jest.fn();
  const { rerender } = render(flowWith({ handleStartRound, userCurrentTokens: tokens }));
  const button = await takesTaps(screen.getByRole('button', { name: meant }));
  if (quality === Low) fireEvent.press(button);
  else rerender(flowWith({ handleStartRound, tournamentFirstPrize }));
  const pay = () => fireEvent.press(screen.getByRole('button', { name: '5 Tokens' }));
  pay();
  expect(handleStartRound).not.toHaveBeenCalled();
  await waitFor(() => {
    pay();
    expect(handleStartRound).toHaveBeenCalled();
  });
});

test('whoever allows notifications in the settings goes on to the round', async () => {
  appStore.set(currentConnectionQualityAtom, High);
  simulatedDevice.permission('notifications', 'blocked');
  const busy = {
    numberOfUsersQueuedForFirstHole: '3',
    notificationInfo: { enabled: false, notificationQueue: 3 },
  };
  render(flowWith(busy));
  fireEvent.press(await takesTaps(() => screen.getByRole('button', { name: 'Open Settings' })));
  act(() => simulatedDevice.appState('background'));
  simulatedDevice.permission('notifications', 'granted');
  act(() => simulatedDevice.appState('active'));
  await screen.findByRole('button', { name: '5 Tokens' });
  simulatedDevice.reset();
});
