import { fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { appStore } from '@/domain/atoms/appStore';
import { currentConnectionQualityAtom } from '@/domain/atoms/realtime';
import { ConnectionQuality } from '@/domain/ConnectionQuality';
import { takesTaps } from '../../test/takesTaps';
import { PlayFlowModals } from './PlayFlowModals';

jest.mock('@react-navigation/native', () => ({
  ...jest.requireActual('@react-navigation/native'),
  useNavigation: () => ({}),
}));

test('a double tap on the network warning does not pay for the round behind it', async () => {
  appStore.set(currentConnectionQualityAtom, ConnectionQuality.Low);
  const handleStartRound = jest.fn();
  render(
    <PlayFlowModals
      closeModal={() => {}}
      handleStartRound={handleStartRound}
      numberOfUsersQueuedForFirstHole="0"
      courseAgg={{ id: 'course', coursePricingDTO: { playCostDisplayText: '5 Tokens' } }}
      roundStarting={false}
      notificationInfo={{ enabled: true, notificationQueue: null }}
      userCurrentTokens={100}
    />,
  );
  fireEvent.press(await takesTaps(screen.getByRole('button', { name: 'Start My Round!' })));
  const pay = () => fireEvent.press(screen.getByRole('button', { name: '5 Tokens' }));
  pay();
  expect(handleStartRound).not.toHaveBeenCalled();
  await waitFor(() => {
    pay();
    expect(handleStartRound).toHaveBeenCalled();
  });
});
