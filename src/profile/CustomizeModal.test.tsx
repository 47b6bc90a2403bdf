/*
 * Runs the customize screen against a live test backend, and checks both what the player sees and
 * what the backend has recorded. One backend serves the whole file and is reset before each test.
 * The tests edit its world directly before opening the screen, then press buttons and wait for the
 * answers to show.
 */
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { appStore } from '@/domain/atoms/appStore';
import { setUser } from '@/domain/atoms/player';
import { unreadNotificationsAtom } from '@/domain/atoms/user';
import { defaultServerText as texts } from '@/domain/defaultServerText';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { getUserDataState } from '@/services/useGetUserDataState';
import { startLiveBackend } from '../../test/liveBackend';
import { openScreen } from '../../test/openScreen';
import { until } from '../../test/until';
import { CustomizeModal } from './CustomizeModal';

let live: Awaited<ReturnType<typeof startLiveBackend>>;
/**
 * Answers come from a running backend and not from mocks, so waits may take up to 20 seconds.
 */
const patience = { timeout: 20_000 };
/**
 * Waits for the button to appear before pressing it, so callers need no wait of their own.
 */
const press = async (name: string) => fireEvent.press(await screen.findByRole('button', { name }, patience));

beforeAll(async () => {
  live = await startLiveBackend();
});
afterAll(() => live.stop());
// The order matters: the world is reset first, then the user is set, and only then is the user's
// data fetched, so that it comes from the fresh world.
beforeEach(async () => {
  jest.spyOn(console, 'error').mockImplementation(); // refused requests are logged
  live.backend.reset();
  act(() => setUser({ id: live.userId }));
  await act(() => getUserDataState());
});
afterEach(() => jest.restoreAllMocks());

test('a look at a new badge settles all that announced it; a refused choice is told until the next', async () => {
  const { badges, notifications } = live.backend.world;
  const badge = Object.values(badges)[1];
  // Writes an unread notification straight into the backend's world; its content is stored as JSON
  // text.
  const announce = (id: string, content: object) => {
    const notificationType = 12;
    notifications[id] = {
      id,
      userId: live.userId,
      notificationType,
      isRead: false,
      content: JSON.stringify(content),
    };
  };
  announce('one', { Id: badge?.id });
  announce('two', { Id: badge?.id });
  // Speaks of another badge, so it must still be unread at the end.
  announce('other', { Id: 'other' });
  await openScreen('CustomizeModal', CustomizeModal, ['HomeTabScreen']);
  // Without this wait the badge could be pressed before the app knows of any news to settle.
  await until(() => appStore.get(unreadNotificationsAtom).length, 'the news are known');
  await press(badge?.displayName ?? '');
  await until(() => notifications.one?.isRead && notifications.two?.isRead, 'both are read');
  expect(notifications.other?.isRead).toBe(false);

  // The rule holds for one request: the first choice is refused with status 500, and the second
  // gets through.
  live.backend.rules.add({ method: 'PUT', path: '/users/badge', status: 500, times: 1 });
  const select = async () => fireEvent.press(await screen.findByText('Select', undefined, patience));
  await select();
  await screen.findByText(texts[ServerTextKey.SELECT_BADGE_ERROR], undefined, patience);
  await press(badge?.displayName ?? '');
  await select();
  await waitFor(
    () => expect(screen.getByRole('button', { name: badge?.displayName ?? '' })).toBeSelected(),
    patience,
  );
  // Checked only after the badge shows as selected, so the second choice has gone through by then.
  expect(screen.queryByText(texts[ServerTextKey.SELECT_BADGE_ERROR])).toBeNull();
});

test('who has no badges is led to play, out of this screen', async () => {
  // Emptied before the screen opens, so that it finds no badges; the reset before the next test
  // would undo it.
  live.backend.world.wardrobes[live.userId] = { badgeIds: [], cosmeticIds: [] };
  const { here } = await openScreen('CustomizeModal', CustomizeModal, ['HomeTabScreen']);
  fireEvent.press((await screen.findAllByText('PLAY NOW', undefined, patience))[0] ?? screen.root);
  // The route's name proves that the press led out of the screen and not merely closed something
  // on it.
  await waitFor(() => expect(here()?.name).toBe('HomeTabScreen'), patience);
});
