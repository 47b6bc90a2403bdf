import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { type ComponentProps, type ComponentType, useEffect } from 'react';
import { appConfigAtom, isAppNavigatorReadyAtom } from '@/domain/atoms/app';
import { appStore } from '@/domain/atoms/appStore';
import { userAtom } from '@/domain/atoms/user';
import { NotificationTypeLocal } from '@/domain/LocalEnums';
import type { ModeSelectParams } from '@/domain/NavScreenKeys';
import { HubConnectionManager } from '@/realtime/HubConnectionManager';
import { fetchUnreadNotifications } from '@/services/useGetUnreadNotif';
import { type CommonRoot, CommonRootContextProvider, useCommonRootContext } from '@/shell/CommonRootContext';
import { openModalsAtom } from '@/shell/modalStack';
import { toastsAtom } from '@/ui/showToastModal';
import { startLiveBackend } from '../../test/liveBackend';
import { openScreen } from '../../test/openScreen';
import { until } from '../../test/until';
import { ModeSelectScreen } from './ModeSelectScreen';

let live: Awaited<ReturnType<typeof startLiveBackend>>;
const patience = { timeout: 20_000 };

beforeAll(async () => {
  live = await startLiveBackend();
});
afterAll(() => live.stop());
beforeEach(() => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  live.backend.reset();
  appStore.set(openModalsAtom, []);
  appStore.set(toastsAtom, []);
  appStore.set(userAtom, { id: live.userId });
  appStore.set(appConfigAtom, live.backend.world.appConfig);
});
afterEach(async () => {
  await HubConnectionManager.getInstance().stopAllConnections();
  jest.restoreAllMocks();
});

const open = (params?: ModeSelectParams) =>
  openScreen('ModeSelectScreen', ModeSelectScreen, ['CourseSelect', 'WatchLiveScreen', 'IAPScreen'], params);
const opened = () => appStore.get(openModalsAtom).map(({ key }) => key);
const close = () => act(() => appStore.set(openModalsAtom, []));
const press = async (name: string) => fireEvent.press(await screen.findByRole('button', { name }, patience));
const asked = (path: string) =>
  live.backend.log.since(0).filter((entry) => entry.kind === 'rest' && entry.path.startsWith(path)).length;

/** What an earlier screen still asked for may be counted, too. */
async function loads<T>(begin: () => T | Promise<T>) {
  const before = asked('/courses/with-hosts');
  const begun = await begin();
  await until(() => asked('/courses/with-hosts') > before, 'all is loaded');
  return begun;
}

function achieve(id: string) {
  live.backend.world.notifications[id] = {
    id,
    userId: live.userId,
    notificationType: NotificationTypeLocal.Achievement,
    isRead: false,
  };
}

test('a grown streak, an achievement and a promotion wait for one another, and each comes once', async () => {
  const [promo] = Object.values(live.backend.world.eventPromos);
  achieve('first ace');
  // Only the first answer tells of growth, while another modal is still open.
  live.backend.rules.add({
    method: 'POST',
    path: 'consecutive-day-login-rewards',
    times: 1,
    body: { hasIncremented: true, streakCount: 3 },
  });
  appStore.set(openModalsAtom, [{ key: 'FreePlayModal', id: 1, params: {}, isClosing: false }]);
  const { go, back, here } = await loads(() => open({ eventPromoId: promo?.id }));
  go('CourseSelect');
  await loads(back);

  // They would cover what the player does elsewhere, such as the own turn in a match.
  go('CourseSelect');
  close();
  expect(opened()).toEqual([]);
  back();
  expect(opened()).toEqual(['DailyPlayStreakModal']);
  close();
  expect(opened()).toEqual(['AchievementEarnedModal']);
  // The backend still says that it is unread.
  await act(() => fetchUnreadNotifications());
  close();
  expect(appStore.get(openModalsAtom)).toMatchObject([
    { key: 'PromotionModal', params: { eventPromo: { id: promo?.id }, fromDeepLink: true } },
  ]);
  expect(here()?.params).toEqual({ eventPromoId: undefined });
  close();
  go('CourseSelect');
  await loads(back);
  expect(opened()).toEqual([]);
});

test('rewards of the day that are told on the way to a round wait for the next home', async () => {
  const path = 'consecutive-day-login-rewards';
  const body = { hasIncremented: true, streakCount: 4 };
  live.backend.rules.add({ id: 'slow', method: 'POST', path, times: 1, body, hold: true });
  const components = { ModeSelectScreen: ModeSelectScreen as ComponentType };
  const { go, back } = await openScreen(
    'CourseSelect',
    () => null,
    ['ModeSelectScreen'],
    undefined,
    components,
  );
  go('ModeSelectScreen');
  await until(() => asked(`/${path}`), 'they are asked for');
  back();
  await until(() => live.backend.rules.release('slow').released, 'they are told');
  go('ModeSelectScreen');
  await until(() => opened().includes('DailyPlayStreakModal'), 'they are shown');
});

test('the live cam opens with the held course, and says so when there is none', async () => {
  const { here, back } = await loads(open);
  await press('LIVE CAM');
  await waitFor(() => expect(here()?.name).toBe('WatchLiveScreen'), patience);
  expect(here()?.params).toMatchObject({ isGlobalWatchCam: true, isInGame: false });
  expect(asked('/courses-aggregate/watch-camera-id')).toBe(1);

  live.backend.rules.add({ method: 'GET', path: 'watch-camera-id', status: 404 });
  await loads(back);
  await press('LIVE CAM');
  await until(() => appStore.get(toastsAtom).length === 1, 'the player is told');
  expect(here()?.name).toBe('ModeSelectScreen');
});

test('what fails first keeps no news from the player', async () => {
  achieve('second ace');
  // Rules added later come first: an empty answer, which is asked for once more, then a refusal.
  live.backend.rules.add({ method: 'GET', path: '^/user-data-states', status: 500 });
  live.backend.rules.add({ method: 'GET', path: '^/user-data-states', body: {}, times: 1 });
  await open();
  await until(() => opened().includes('AchievementEarnedModal'), 'the achievement is celebrated');
});

let root: CommonRoot | undefined;
function Root() {
  const context = useCommonRootContext();
  useEffect(() => {
    root = context;
  });
  return null;
}
const Home = (props: ComponentProps<typeof ModeSelectScreen>) => (
  <CommonRootContextProvider>
    <Root />
    <ModeSelectScreen {...props} />
  </CommonRootContextProvider>
);

test('home is no round: maintenance and forced updates are told there, whichever way the player came', async () => {
  const { go, back } = await loads(() => openScreen('ModeSelectScreen', Home, ['GameScreenV3']));
  go('GameScreenV3');
  act(() => root?.setIsInGame(true));
  await loads(back);
  expect(root?.isInGame).toBe(false);
});

test('a link to the token shop is followed once', async () => {
  const { here, back } = await open({ showIAP: true });
  act(() => appStore.set(isAppNavigatorReadyAtom, true));
  await waitFor(() => expect(here()?.name).toBe('IAPScreen'), patience);
  back();
  await until(() => asked('/courses/with-hosts') >= 1, 'all is loaded');
  expect(here()?.name).toBe('ModeSelectScreen');
});
