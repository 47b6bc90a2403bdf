import { createNavigationContainerRef, NavigationContainer } from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { appStore } from '@/domain/atoms/appStore';
import { holeViewModelListAtom } from '@/domain/atoms/courses';
import { currentConnectionQualityAtom } from '@/domain/atoms/realtime';
import { successfulPurchaseAtom } from '@/domain/atoms/store';
import { userAtom, userTokensAtom } from '@/domain/atoms/user';
import { ConnectionQuality } from '@/domain/ConnectionQuality';
import { NavigationService } from '@/domain/NavigationService';
import type { RouteParams } from '@/domain/NavScreenKeys';
import { simulatedDevice } from '@/platform/simulatedDevice';
import { HubConnectionManager } from '@/realtime/HubConnectionManager';
import { WebRtcContextProvider } from '@/realtime/WebRtcContext';
import { fetchRoundMetaData, resetRoundMetaData } from '@/services/useGetRoundMetaData';
import { getUserDataState } from '@/services/useGetUserDataState';
import { startLiveBackend } from '../../test/liveBackend';
import { takesTaps } from '../../test/takesTaps';
import { until } from '../../test/until';
import { CourseProfileScreen } from './CourseProfileScreen';

let live: Awaited<ReturnType<typeof startLiveBackend>>;
const Stack = createStackNavigator<RouteParams>();
const navigator = createNavigationContainerRef<RouteParams>();
const patience = { timeout: 20_000 };

beforeAll(async () => {
  live = await startLiveBackend();
});
afterAll(() => live.stop());

const courseOf = (name: string) => {
  const course = Object.values(live.backend.world.courses).find((one) => one.displayName === name);
  const view = live.backend.courseView(course?.id ?? '');
  if (!view) throw new Error(`There is no course ${name}`);
  return view;
};
const posts = (path: string) =>
  live.backend.log
    .since(0)
    .filter((one) => one.kind === 'rest' && one.method === 'POST' && one.path === path);
const robotOf = (name: string) => courseOf(name).course.watchCameras?.[0]?.robotId ?? '';
const here = () => navigator.getCurrentRoute();
const press = async (name: string | RegExp) =>
  fireEvent.press(await screen.findByRole('button', { name }, patience));
const reach = (name: keyof RouteParams) => waitFor(() => expect(here()?.name).toBe(name), patience);

async function showCourse(name: string) {
  render(
    <NavigationContainer ref={navigator}>
      <WebRtcContextProvider>
        <Stack.Navigator screenOptions={{ animation: 'none', headerShown: false }}>
          <Stack.Screen name="CourseSelect">{() => null}</Stack.Screen>
          <Stack.Screen name="CourseDetail" component={CourseProfileScreen} />
          <Stack.Screen name="WatchLiveScreen">{() => null}</Stack.Screen>
          <Stack.Screen name="GameScreenV3">{() => null}</Stack.Screen>
          <Stack.Screen name="IAPScreen">{() => null}</Stack.Screen>
        </Stack.Navigator>
      </WebRtcContextProvider>
    </NavigationContainer>,
  );
  // Navigators are ready a moment after they are first drawn.
  await until(() => navigator.isReady(), 'the navigator is ready');
  NavigationService.setTopLevelNavigator(navigator);
  showDetail(name);
}

const showDetail = (name: string) =>
  act(() =>
    navigator.navigate('CourseDetail', { courseAggregateView: courseOf(name), isFromResultScreen: false }),
  );

async function openCourse(name: string) {
  await showCourse(name);
  await until(() => appStore.get(holeViewModelListAtom).length, 'the holes are loaded');
}

beforeEach(async () => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  live.backend.reset();
  appStore.set(userAtom, { id: live.userId });
  appStore.set(currentConnectionQualityAtom, ConnectionQuality.High);
  await getUserDataState();
});
afterEach(async () => {
  await HubConnectionManager.getInstance().stopAllConnections();
  jest.restoreAllMocks();
});

/** Opens the last dialog before a round and gives its main button, whose price the Play button bears, too. */
async function openDialog(price: string) {
  await press(/^PLAY/);
  await screen.findByRole('button', { name: 'Close' }, patience);
  const start = screen.getAllByRole('button', { name: price }).at(-1);
  if (!start) throw new Error('There is no way to start');
  return takesTaps(start);
}

test('a double press pays once, after both hubs are connected, and leads to the game', async () => {
  await openCourse('Harvest Cup');
  const tokens = appStore.get(userTokensAtom);
  const start = await openDialog('5 Tokens');
  fireEvent.press(start);
  fireEvent.press(start);
  await reach('GameScreenV3');
  expect(here()?.params).toMatchObject({
    isResumingRound: false,
    courses: [{ displayName: 'Harvest Cup' }],
    matchHoleMetaData: [{ holeNumber: 1 }, { holeNumber: 2 }, { holeNumber: 3 }],
  });
  expect(posts('/rounds/start')).toHaveLength(1);
  const events = live.backend.log.since(0);
  const paid = events.findIndex((one) => one.kind === 'rest' && one.path === '/rounds/start');
  const connects = events
    .slice(0, paid)
    .flatMap((one) => (one.kind === 'hub' && one.event === 'connect' ? [one.hub] : []));
  expect(connects).toEqual(expect.arrayContaining(['hole', 'webrtc-signalling']));
  await waitFor(() => expect(appStore.get(userTokensAtom)).toBe(tokens - 5), patience);
});

test('the dialog tells the price of now, not the one that the screen was opened with', async () => {
  await openCourse('Harvest Cup');
  const { course } = courseOf('Harvest Cup');
  const coursePricingDTO = { ...course.coursePricingDTO, playCostDisplayText: '7 Tokens' };
  live.backend.world.courses[course.id] = { ...course, coursePricingDTO };
  await openDialog('7 Tokens');
});

test('a player who turns to another app right after paying comes back to the round', async () => {
  await openCourse('Harvest Cup');
  live.backend.hubs.connection.troubles.silent = true;
  fireEvent.press(await openDialog('5 Tokens'));
  await until(() => posts('/rounds/start').length, 'the round is paid for');
  act(() => simulatedDevice.appState('background'));
  live.backend.hubs.connection.troubles.silent = false;
  act(() => simulatedDevice.appState('active'));
  await reach('GameScreenV3');
  expect(posts('/rounds/start')).toHaveLength(1);
});

test('a round with others before it waits in the live view', async () => {
  // Nobody waits for the analytics.
  live.backend.rules.add({ method: 'POST', path: '^/analytics', hold: true });
  await openCourse('Lighthouse Cove');
  await screen.findByRole('tab', { name: 'LEADERS' }, patience);
  fireEvent.press(await openDialog('5 Tokens'));
  await reach('WatchLiveScreen');
  expect(here()?.params).toMatchObject({
    isInGame: true,
    courseAggregateView: { course: { displayName: 'Lighthouse Cove' } },
    roundAggregate: { holeQueue: { estimatedQueuePosition: 4 } },
  });
});

test('a player who leaves while a hub is out of reach pays nothing, also when it returns', async () => {
  live.backend.hubs.hole.troubles.refuse = true;
  await openCourse('Harvest Cup');
  fireEvent.press(await openDialog('5 Tokens'));
  await screen.findByText('Checking with robots', {}, patience);
  act(() => navigator.goBack());
  live.backend.hubs.hole.troubles.refuse = false;
  await until(() => !HubConnectionManager.getInstance().connections.HoleHub, 'the hub is let go');
  expect(posts('/rounds/start')).toHaveLength(0);
});

test('a connection request that is lost does not hold up the next press', async () => {
  live.backend.rules.add({ id: 'lost', method: 'POST', path: '^/hubs/hole/negotiate', times: 1, hold: true });
  await openCourse('Harvest Cup');
  fireEvent.press(await openDialog('5 Tokens'));
  await until(() => posts('/hubs/hole/negotiate?negotiateVersion=1').length, 'the hub connects');
  act(() => navigator.goBack());
  showDetail('Harvest Cup');
  fireEvent.press(await openDialog('5 Tokens'));
  await reach('GameScreenV3').finally(() => live.backend.rules.release('lost'));
});

test('a round of another course goes on there, with its holes; one of the sibling app is told', async () => {
  const other = courseOf('Frozen Lake').course.id;
  live.backend.rounds.setAuto(robotOf('Frozen Lake'), false);
  const running = live.backend.rounds.start(live.userId, other, '');
  await openCourse('Harvest Cup');
  if (running.round) running.round.appName = 'Quorvi';
  fireEvent.press(await openDialog('5 Tokens'));
  await screen.findByText('Unable to resume round', {}, patience);
  await press('Close');

  if (running.round) running.round.appName = 'VurezoVozo';
  fireEvent.press(await openDialog('5 Tokens'));
  await reach('GameScreenV3');
  expect(here()?.params).toMatchObject({
    isResumingRound: true,
    courses: [{ id: other }],
    matchHoleMetaData: [{ courseId: other }, { courseId: other }],
  });
});

const buy = () =>
  act(() =>
    appStore.set(successfulPurchaseAtom, { productId: 'p', quantity: 1, productName: 'P', productType: 0 }),
  );

test('after a purchase the way into a round opens only where the player may play', async () => {
  await openCourse('Harvest Cup');
  const { course } = courseOf('Harvest Cup');
  const stored = live.backend.world.courses[course.id];
  if (stored) stored.isLocked = true;
  await buy();
  await until(() => !appStore.get(successfulPurchaseAtom), 'the purchase is taken up');
  expect(screen.queryByRole('button', { name: 'Close' })).toBeNull();

  if (stored) stored.isLocked = false;
  await buy();
  await screen.findByRole('button', { name: 'Close' }, patience);
});

test('a purchase that is credited late leaves a start of a round alone', async () => {
  await openCourse('Harvest Cup');
  live.backend.rounds.setAuto(robotOf('Harvest Cup'), false);
  live.backend.rules.add({ id: 'slow', method: 'GET', path: '^/round-aggregates', hold: true });
  fireEvent.press(await openDialog('5 Tokens'));
  await until(() => posts('/rounds/start').length, 'the round is asked for');
  await buy();
  await until(() => !appStore.get(successfulPurchaseAtom), 'the purchase is taken up');
  screen.getByText('Checking with robots');
  await waitFor(() => {
    live.backend.rules.release('slow');
    expect(here()?.name).toBe('GameScreenV3');
  }, patience);
});

test('a player below the level learns how far it is, once that is known', async () => {
  const stored = live.backend.world.courses[courseOf('Harvest Cup').course.id];
  if (stored) stored.minimumLevelRequired = 40;
  live.backend.rules.add({ id: 'progress', method: 'GET', path: '^/user-progressions', hold: true });
  await openCourse('Harvest Cup');
  await press(/^Unlocks At/);
  expect(screen.queryByText('Reach level 40 to unlock!')).toBeNull();
  await waitFor(() => {
    live.backend.rules.release('progress');
    screen.getByText('Reach level 40 to unlock!');
  }, patience);
  expect(screen.queryByText('Checking with robots')).toBeNull();
});

test('the group of the course and its queue are asked for again on a new connection', async () => {
  await openCourse('Harvest Cup');
  const asked = () => live.calls('connection').filter(([, id]) => id === courseOf('Harvest Cup').course.id);
  await until(() => asked().length === 2, 'the first connection has joined');
  HubConnectionManager.getInstance().connections.ConnectionHub?.reconnect();
  await until(() => asked().length === 4, 'the second one, too');
});

test('holes of another course are gone at once, and a late answer does not bring them back', async () => {
  await fetchRoundMetaData(live.userId, courseOf('Frozen Lake').course.id);
  live.backend.rules.add({ id: 'late', method: 'GET', path: '^/round-metadata', times: 1, hold: true });
  const late = fetchRoundMetaData(live.userId, courseOf('Frozen Lake').course.id);
  await openCourse('Harvest Cup');
  live.backend.rules.release('late');
  expect((await late).map(({ displayName }) => displayName)).toEqual(['Thin Ice', 'Snowdrift']);
  expect(appStore.get(holeViewModelListAtom)).toHaveLength(3);
});

test('a round that is announced goes on even if the holes never come', async () => {
  resetRoundMetaData();
  const running = live.backend.rounds.start(live.userId, courseOf('Harvest Cup').course.id, '');
  live.backend.rules.add({ method: 'GET', path: '^/round-metadata', hold: true });
  await showCourse('Harvest Cup');
  await until(() => live.calls('connection').length, 'the screen listens');
  live.push('connection', 'BroadcastResumeRound', running);
  await reach('GameScreenV3');
});

test('a screen keeps its looks when the next one clears the holes, and has them again on the way back', async () => {
  await openCourse('Lighthouse Cove');
  await screen.findByRole('tab', { name: 'WIN' }, patience);
  act(() => navigator.navigate('IAPScreen'));
  act(() => resetRoundMetaData());
  screen.getByText('Latest Winning Replay', { includeHiddenElements: true });
  act(() => navigator.goBack());
  await until(() => appStore.get(holeViewModelListAtom).length, 'the holes are loaded again');
});
