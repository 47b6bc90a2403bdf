import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { appStore } from '@/domain/atoms/appStore';
import { setUser } from '@/domain/atoms/player';
import { unreadNotificationsAtom } from '@/domain/atoms/user';
import { defaultServerText as texts } from '@/domain/defaultServerText';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { getUserDataState } from '@/services/useGetUserDataState';
import { startLiveBackend } from '../../test/liveBackend';
import { openScreen } from '../../test/openScreen';
import { ProfileScreen } from './ProfileScreen';

let live: Awaited<ReturnType<typeof startLiveBackend>>;
const patience = { timeout: 20_000 };
const press = (name: string | RegExp) => fireEvent.press(screen.getByRole('button', { name }));
const shows = (text: string | RegExp) => waitFor(() => screen.getByText(text), patience);

beforeAll(async () => {
  live = await startLiveBackend();
});
afterAll(() => live.stop());
beforeEach(async () => {
  jest.spyOn(console, 'error').mockImplementation(); // refusals are logged
  live.backend.reset();
  act(() => setUser({ id: live.userId }));
  await act(() => getUserDataState());
});
afterEach(() => jest.restoreAllMocks());

test('what could not be loaded is no row of zeros, and comes with another try', async () => {
  live.backend.rules.add({ id: 'down', method: 'GET', path: '^/users/profile', status: 500 });
  await openScreen('Profile', ProfileScreen, ['Friends']);
  await shows(texts[ServerTextKey.PROFILE_ERROR_TXT]);
  expect(screen.queryByText('Wins:')).toBeNull();
  live.backend.rules.clear();
  press('Try again');
  await shows('Wins:');
});

test('the bonus for invitations waits until the open dialog is closed', async () => {
  await openScreen('Profile', ProfileScreen, ['Friends']);
  await waitFor(() => press(/Makes/), patience);
  screen.getByText(/More To Next Level/);

  jest.useFakeTimers();
  const settle = () => act(() => jest.advanceTimersByTime(2000));
  const content = '{"RewardTokens":75}';
  act(() => appStore.set(unreadNotificationsAtom, [{ id: 'new', notificationType: 8, content }]));
  settle();
  expect(screen.queryByText('75 TOKENS')).toBeNull();
  press('Close');
  settle();
  screen.getByText('75 TOKENS');
  // Put off, it comes back with the next visit only.
  press('Close');
  settle();
  expect(screen.queryByText('75 TOKENS')).toBeNull();
  jest.useRealTimers();
});
