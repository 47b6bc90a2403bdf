import { fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { appStore } from '@/domain/atoms/appStore';
import { currentConnectionQualityAtom } from '@/domain/atoms/realtime';
import { ConnectionQuality } from '@/domain/ConnectionQuality';
import { UserCurrencyTypeLocal } from '@/domain/LocalEnums';
import { takesTaps } from '../../test/takesTaps';
import { PlayFlowModals } from './PlayFlowModals';

jest.mock('@react-navigation/native', () => ({
  ...jest.requireActual('@react-navigation/native'),
  useNavigation: () => ({}),
}));

const { High, Low } = ConnectionQuality;

test.each([
  ['a second tap on the network warning', Low, 100, 'Start My Round!'],
  ['a tap on the way to the token shop, just when a refund arrives', High, 0, 'Buy Tokens'],
])('%s does not pay for the round', async (_case, quality, tokens, meant) => {
  appStore.set(currentConnectionQualityAtom, quality);
  const handleStartRound = jest.fn();
  const flowWith = (userCurrentTokens: number) => (
    <PlayFlowModals
      closeModal={() => {}}
      handleStartRound={handleStartRound}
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
      userCurrentTokens={userCurrentTokens}
    />
  );
  const { rerender } = render(flowWith(tokens));
  const button = await takesTaps(screen.getByRole('button', { name: meant }));
  if (quality === Low) fireEvent.press(button);
  else rerender(flowWith(100));
  const pay = () => fireEvent.press(screen.getByRole('button', { name: '5 Tokens' }));
  pay();
  expect(handleStartRound).not.toHaveBeenCalled();
  await waitFor(() => {
    pay();
    expect(handleStartRound).toHaveBeenCalled();
  });
});
