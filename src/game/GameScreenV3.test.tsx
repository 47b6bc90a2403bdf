/*
 * Opens the game screen with a test backend and feeds it simulated network states. The steps
 * depend on their order: the screen remembers a loss, so the same network state can give a
 * different answer later.
 */
import { act, screen } from '@testing-library/react-native';
import { simulatedDevice } from '@/platform/simulatedDevice';
import { gone } from '../../test/gone';
import { startLiveBackend } from '../../test/liveBackend';
import { openScreen } from '../../test/openScreen';
import { GameScreenV3 } from './GameScreenV3';
import { aRoundAggregate } from './round/testRecords';

let live: Awaited<ReturnType<typeof startLiveBackend>>;
beforeAll(async () => {
  live = await startLiveBackend();
});
afterAll(() => live.stop());

test('a lost connection is announced until another network carries something', async () => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  await openScreen('GameScreenV3', GameScreenV3, [], {
    roundAggregate: aRoundAggregate(),
    courses: [],
    isResumingRound: false,
    matchHoleMetaData: [],
  });
  const isAnnouncedWith = (connected: boolean, reachable: boolean, type: string) => {
    act(() => simulatedDevice.network({ connected, reachable, type }));
    return !!screen.queryByText('No Connection');
  };
  // Unreachable alone starts no loss; the connection must be gone as well.
  expect(isAnnouncedWith(true, false, 'wifi')).toBe(false);
  expect(isAnnouncedWith(false, false, 'none')).toBe(true);
  // Connected but unreachable as in the first step, yet the loss is already on and stays.
  expect(isAnnouncedWith(true, false, 'cellular')).toBe(true);
  expect(isAnnouncedWith(true, true, 'cellular')).toBe(false);
  // One that never passes the phone's own check may carry the game all the same.
  isAnnouncedWith(false, false, 'none');
  // Nothing reports this network as reachable, so the dialog goes only when the screen's own time
  // limit runs out.
  expect(isAnnouncedWith(true, false, 'wifi')).toBe(true);
  await gone(() => screen.queryByText('No Connection'));
});
