/*
 * Drives the watch screen through real navigation and hub connections against a local backend,
 * from watching a course to waiting in line, playing, giving up or leaving. A test usually
 * prepares rounds or request rules in the backend, opens the screen, pushes hub messages or taps,
 * and then checks the current route with its params or the calls that the backend has logged. The
 * backend is shared by the whole file and reset before each test, as are the simulated device and
 * the main atoms. Since much happens asynchronously, tests wait for a logged call or a visible
 * text before the next step, above all before they claim that something did not happen.
 */
import { createNavigationContainerRef, NavigationContainer } from '@react-navigation/native';
import { createStackNavigator } from '@react-navigation/stack';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { appConfigAtom } from '@/domain/atoms/app';
import { appStore } from '@/domain/atoms/appStore';
import { holeViewModelListAtom, mediaProviderClientChannelsAtom } from '@/domain/atoms/courses';
import { currentConnectionQualityAtom, webRtcChannelsDetailsAtom } from '@/domain/atoms/realtime';
import { userAtom } from '@/domain/atoms/user';
import { ConnectionQuality } from '@/domain/ConnectionQuality';
import { defaultServerText } from '@/domain/defaultServerText';
import {
  CancelRoundReasonEnumLocal,
  MultiplayerMatchStatusLocal,
  PredictionOutcomeTypeLocal,
  RoundTypeLocal,
} from '@/domain/LocalEnums';
import { NavigationService } from '@/domain/NavigationService';
import type { RouteParams, WatchLiveScreenParams } from '@/domain/NavScreenKeys';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { LiveStream } from '@/platform/LiveStream';
import { simulatedDevice } from '@/platform/simulatedDevice';
import { CourseProfileScreen } from '@/play/CourseProfileScreen';
import { HubConnectionManager } from '@/realtime/HubConnectionManager';
import { WebRTCSignallingHub } from '@/realtime/WebRTCSignallingHub';
import { WebRtcContextProvider } from '@/realtime/WebRtcContext';
import { getUserDataState } from '@/services/useGetUserDataState';
import { startLiveBackend } from '../../test/liveBackend';
import { takesTaps } from '../../test/takesTaps';
import { until } from '../../test/until';
import { WatchLiveScreenV2 } from './WatchLiveScreen';
import { hearCamera } from './watch/course';
import { createWatch } from './watch/Watch';

let live: Awaited<ReturnType<typeof startLiveBackend>>;
const Stack = createStackNavigator<RouteParams>();
const navigator = createNavigationContainerRef<RouteParams>();
/**
 * Passed to the waits that depend on several round trips, for which the library's short default
 * could be too little.
 */
const patience = { timeout: 20_000 };

beforeAll(async () => {
  live = await startLiveBackend();
});
afterAll(() => live.stop());
beforeEach(async () => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  // The backend and the device are reset before the atoms are filled, because the app config is
  // taken from the backend's world, and the user data is requested only once the user id is set.
  live.backend.reset();
  simulatedDevice.reset();
  simulatedDevice.permission('notifications', 'granted');
  appStore.set(userAtom, { id: live.userId });
  appStore.set(currentConnectionQualityAtom, ConnectionQuality.High);
  appStore.set(appConfigAtom, live.backend.world.appConfig);
  await getUserDataState();
});
afterEach(async () => {
  // The connection manager is one instance for all tests. Connections left open could reach into
  // the next test, where watch() takes connected clients as the sign that its own screen is ready.
  await HubConnectionManager.getInstance().stopAllConnections();
  jest.restoreAllMocks();
});

const viewOf = (name: string) => {
  const course = Object.values(live.backend.world.courses).find((one) => one.displayName === name);
  const view = live.backend.courseView(course?.id ?? '');
  // A misspelt course name fails here with a clear message, not later as a timeout.
  if (!view) throw new Error(`There is no course ${name}`);
  return view;
};
const idOf = (name: string) => viewOf(name).course.id;
const robotOf = (name: string) => viewOf(name).course.watchCameras?.[0]?.robotId ?? '';
const holeOf = (name: string) => live.backend.world.robots[robotOf(name)]?.holes[0];
const here = () => navigator.getCurrentRoute();
const reach = (name: keyof RouteParams) => waitFor(() => expect(here()?.name).toBe(name), patience);
/**
 * Entries keep the method name in front of the arguments. With a log position as second argument
 * only later calls count, which tells a repeated call from the first one.
 */
const calls = (method: string, since = 0) => live.calls('hole', since).filter(([one]) => one === method);
/**
 * Only requests with a query directly after the path count as look-ups of the player's round.
 */
const lookUps = () =>
  live.backend.log
    .since(0)
    .filter((entry) => entry.kind === 'rest' && entry.path.startsWith('/round-aggregates?'));
/**
 * Unlike calls(), this reads the connection hub and strips the method name, so each entry is just
 * the arguments.
 */
const asked = (method: string) =>
  live
    .calls('connection')
    .filter(([one]) => one === method)
    .map(([, ...args]) => args);

/**
 * Mounts the navigator with the two real screens and empty ones for the other places, since for
 * those the tests only read the route. It returns once the holes are loaded and both hubs have a
 * client, so that a message pushed right afterwards has somebody to reach.
 */
async function watch(name: string, params: WatchLiveScreenParams = {}, isProfileBeneath = false) {
  render(
    <NavigationContainer ref={navigator}>
      <WebRtcContextProvider>
        <Stack.Navigator screenOptions={{ animation: 'none', headerShown: false }}>
          <Stack.Screen name="CourseSelect">{() => null}</Stack.Screen>
          <Stack.Screen name="CourseDetail" component={CourseProfileScreen} />
          <Stack.Screen name="WatchLiveScreen" component={WatchLiveScreenV2} />
          <Stack.Screen name="GameScreenV3">{() => null}</Stack.Screen>
          <Stack.Screen name="ResultScreen">{() => null}</Stack.Screen>
          <Stack.Screen name="HomeTabScreen">{() => null}</Stack.Screen>
        </Stack.Navigator>
      </WebRtcContextProvider>
    </NavigationContainer>,
  );
  // Navigating before the container is ready would have no effect.
  await until(() => navigator.isReady(), 'the navigator is ready');
  NavigationService.setTopLevelNavigator(navigator);
  const courseAggregateView = viewOf(name);
  if (isProfileBeneath) {
    // Puts the course profile into the stack first, so that going back from the watch screen lands
    // on it.
    act(() => navigator.navigate('CourseDetail', { courseAggregateView, isFromResultScreen: false }));
  }
  act(() => navigator.navigate('WatchLiveScreen', { courseAggregateView, ...params }));
  await until(() => appStore.get(holeViewModelListAtom).length, 'the holes are loaded');
  const { hole, connection } = live.backend.hubs;
  await until(() => hole.clients.size && connection.clients.size, 'both hubs are connected');
}

/** The player comes with a round that waits; nothing happens at the robot by itself. */
async function wait(name = 'Lighthouse Cove') {
  const round = live.backend.rounds.start(live.userId, idOf(name), '');
  live.backend.rounds.setAuto(robotOf(name), false);
  // The backend's round changes when it is closed, while the screen must keep what it was given on
  // entering.
  const roundAggregate = structuredClone(round);
  await watch(name, { isInGame: true, roundAggregate });
  await until(() => calls('ClientGetMyPlayingStatusV4').length, 'the player waits for the hole');
  return round;
}

/** The robot is ready for the round, of which the backend tells by this message. */
const atRobot = (round: Awaited<ReturnType<typeof wait>>) => ({
  ...structuredClone(round),
  holeQueue: null,
  robotPlayer: { robotId: 'robot', playerId: live.userId, isReady: true },
  updatedDate: live.backend.clock.iso(1000),
});
/** The hole's picture is there, whatever the test's missing video says of it. */
function showPicture() {
  // Without any client channel the defaults give an empty name instead of throwing.
  const [{ channel = '' } = {}] = appStore.get(mediaProviderClientChannelsAtom);
  act(() => appStore.set(webRtcChannelsDetailsAtom, [{ channel, state: 'connected' }] as never));
}
const reachGame = () =>
  waitFor(() => {
    // Repeated with every attempt, because the channel may not be known at the first one, and the
    // state set earlier may have been replaced since.
    showPicture();
    expect(here()?.name).toBe('GameScreenV3');
  }, patience);

/** Opens the last dialog before a round and gives its main button, which is named like the bar's. */
async function openDialog(price: string) {
  fireEvent.press(await screen.findByRole('button', { name: price }, patience));
  const pay = await waitFor(() => {
    // The bar's button stays in the tree behind the dialog, so the second match is the dialog's.
    // While there is only one, the throw makes waitFor try again.
    const [, last] = screen.getAllByRole('button', { name: price });
    if (!last) throw new Error('The dialog is not there');
    return last;
  }, patience);
  return takesTaps(pay);
}

test('a round started here waits here, and goes on in the game when its turn comes', async () => {
  await watch('Harvest Cup');
  fireEvent.press(await openDialog('5 Tokens'));
  // Both buttons with the price must go, the dialog's and the bar's, since the player has now paid
  // and waits.
  await waitFor(() => expect(screen.queryByRole('button', { name: '5 Tokens' })).toBeNull(), patience);
  expect(here()?.name).toBe('WatchLiveScreen');
  // The robot is left on automatic here, so the backend brings the turn by itself and the test
  // pushes no message.
  await until(() => calls('ClientAddPlayerToHoleGroup').length, 'it waits for the hole');
  await until(() => calls('ClientAckFirstHoleHealthCheck').length, 'the backend hears that it does');
  await reachGame();
  expect(here()?.params).toMatchObject({
    isResumingRound: false,
    courses: [{ displayName: 'Harvest Cup' }],
    matchHoleMetaData: [{ holeNumber: 1 }, { holeNumber: 2 }, { holeNumber: 3 }],
  });
});

test('no dialog opens over a player whom the line has taken meanwhile', async () => {
  simulatedDevice.permission('notifications', 'denied');
  await watch('Lighthouse Cove');
  // Holds back the answer about the queue position, so that the round below can start while the
  // screen is still waiting for it.
  live.backend.rules.add({ id: 'slow', method: 'GET', path: 'reserve-que-pos', hold: true });
  fireEvent.press(await screen.findByRole('button', { name: '5 Tokens' }, patience));
  live.backend.rounds.start(live.userId, idOf('Lighthouse Cove'), '');
  await screen.findByText(/Up In/, undefined, patience);
  // Repeated until a request was really held and let go. Releasing too early would free nothing.
  await until(() => live.backend.rules.release('slow').released);
  // One more round trip gives the late answer time to open its dialog, without which the check
  // below could pass too soon.
  await act(() => getUserDataState());
  expect(screen.queryByText('Course Busy')).toBeNull();
});

// The same turn arrives in different wrappings: with an ackId around the payload, or next to a
// course that may be null. All have to lead into the game with the robot ready.
test.each<[string, string, (round: ReturnType<typeof atRobot>) => unknown]>([
  ['hole', 'BroadcastRoundAggregateSync', (payload) => ({ ackId: 'a', payload })],
  ['hole', 'BroadcastResumeRoundWithCourse', (roundAggregate) => ({ course: null, roundAggregate })],
  ['connection', 'BroadcastPlayerQueuedForFirstHole', (payload) => ({ ackId: 'a', payload })],
])('the turn is heard from the %s hub, by %s', async (hub, method, message) => {
  simulatedDevice.set({ os: 'ios' });
  const round = await wait();
  live.push(hub as 'hole', method, message(atRobot(round)));
  await reachGame();
  expect(here()?.params).toMatchObject({ roundAggregate: { robotPlayer: { isReady: true } } });
  // The stream left the sound as the game's video can't use it.
  expect(simulatedDevice.calls('liveAudio.videoChat')).toHaveLength(1);
});

test('after a lost connection the player waits for the hole again, and answers for this round only', async () => {
  const round = await wait();
  // The player has asked for the status once already in wait(), so only calls after this position
  // show that it is asked again.
  const before = live.logLength();
  act(() => simulatedDevice.appState('background'));
  act(() => simulatedDevice.appState('active'));
  await until(() => calls('ClientGetMyPlayingStatusV4', before).length, 'the status is asked for');
  expect(calls('ClientAddPlayerToHoleGroup', before)).toContainEqual([
    'ClientAddPlayerToHoleGroup',
    holeOf('Lighthouse Cove'),
  ]);
  // The foreign id goes first. If it were answered too, its answer would be logged along with the
  // one for the player's own round, and the count would not be 1.
  live.push('hole', 'BroadcastFirstHoleQueueHealthCheck', 'another round');
  live.push('hole', 'BroadcastFirstHoleQueueHealthCheck', round.id);
  await until(() => calls('ClientAckFirstHoleHealthCheck').length, 'the check is answered');
  expect(calls('ClientAckFirstHoleHealthCheck')).toHaveLength(1);
});

/**
 * The 0 only applies if the enum has no NotUsed of its own, because the later spread wins.
 */
const { AutoCancelFirstHole, AdminCancelled, NotUsed } = { NotUsed: 0, ...CancelRoundReasonEnumLocal };
// The columns are the title, the hub's method, its arguments made from the round's id, the notice
// the player has to confirm, and the expected params. Without a notice the screen goes to the
// results directly.
test.each<[string, string, (id: string) => unknown[], string | undefined, object]>([
  [
    'was cancelled while the player was away',
    'BroadcastResumeRoundOver',
    () => [{ cancelRoundDetails: { cancelRoundReason: AutoCancelFirstHole }, isRefunded: true }],
    'Whoops',
    { hasCancelled: true, isCancelledByServer: true },
  ],
  [
    'fails with a message',
    'BroadcastRoundCancelledOnErrorv2',
    (id) => ['The robot needs a break.', NotUsed, id],
    'The robot needs a break.',
    { hasCancelled: true },
  ],
  [
    'is cancelled by the backend',
    'BroadcastRoundCancelledv2',
    (id) => [id, { cancelRoundReason: AdminCancelled }],
    undefined,
    { hasCancelled: true, isCancelledByServer: true },
  ],
  [
    'ended before its turn without a word',
    'broadcastNoActiveRound',
    () => [],
    'Whoops',
    { hasCancelled: true, isCancelledByServer: true },
  ],
])('a round that %s leads to its results', async (_what, method, args, notice, params) => {
  const round = await wait();
  const { id } = round;
  // Closed before the message is pushed, so that a look-up caused by the message no longer finds
  // the round waiting.
  live.backend.rounds.close(round, live.userId);
  live.push('hole', method, ...args(id));
  if (notice) {
    await screen.findByText(new RegExp(notice), {}, patience);
    // The results must wait until the notice is confirmed, or the player would not get to read it.
    expect(here()?.name).toBe('WatchLiveScreen');
    fireEvent.press(screen.getByRole('button', { name: 'OK' }));
  }
  await reach('ResultScreen');
  expect(here()?.params).toMatchObject({ roundId: id, numberOfPutts: 0, ...params });
});

test('the end of the round before does not end the one that waits, and its own one does', async () => {
  const round = await wait();
  // Each of the two messages has to cause its own look-up, hence more than before + 1 further
  // down. The backend still knows the round at that time, so neither may end the waiting.
  const questions = () => lookUps().length;
  const before = questions();
  for (const method of ['BroadcastResumeCancelledRoundOver', 'broadcastNoActiveRound'])
    live.push('hole', method);
  await until(() => questions() > before + 1, 'the round is looked up');
  live.backend.rounds.close(round, live.userId);
  // At first nobody can tell.
  live.backend.rules.add({ method: 'GET', path: '^/round-aggregates', status: 503, times: 1 });
  const cancelRoundDetails = { cancelRoundReason: AutoCancelFirstHole };
  live.push('hole', 'BroadcastResumeRoundOver', { cancelRoundDetails, isRefunded: true });
  await screen.findByText(defaultServerText[ServerTextKey.AUTO_CANCEL_REFUND_TEXT], {}, patience);
});

// The messages look just like a valid turn or queue position. What gives them away is that the
// backend no longer has the round, so the screen must look it up before it acts on them.
test.each<[string, 'hole' | 'connection', string, (round: ReturnType<typeof atRobot>) => unknown]>([
  ['its turn', 'hole', 'BroadcastRoundAggregateSync', (payload) => ({ ackId: 'a', payload })],
  ['its turn', 'hole', 'BroadcastResumeRoundWithCourse', (roundAggregate) => ({ roundAggregate })],
  ['its turn', 'connection', 'BroadcastResumeRound', (payload) => ({ ackId: 'a', payload })],
  [
    'its queue',
    'connection',
    'BroadcastPlayerQueuedForFirstHole',
    (round) => ({ ackId: 'a', payload: { ...round, holeQueue: { estimatedQueuePosition: 4 } } }),
  ],
])(
  'a finished round of which %s is told once more, by the %s hub’s %s, carries no watcher off',
  async (_what, hub, method, message) => {
    const finished = live.backend.rounds.start(live.userId, idOf('Lighthouse Cove'), '');
    // Copied before the round is closed, so the message still describes it as ready at the robot.
    const told = atRobot(finished);
    live.backend.rounds.close(finished, live.userId);
    await watch('Lighthouse Cove');
    await screen.findByRole('button', { name: '5 Tokens' }, patience);
    await until(() => lookUps().length, 'no round is found');
    // The screen has already looked once on opening. Only a further look-up shows that the pushed
    // message was examined.
    const before = lookUps().length;
    live.push(hub, method, message(told));
    await until(() => lookUps().length > before, 'the round is looked up');
    // With the picture there, a missing picture can't be the reason why the screen stays.
    showPicture();
    await act(() => getUserDataState());
    expect(here()?.name).toBe('WatchLiveScreen');
    // Also a check: getByRole throws unless exactly one such button is there, so the watcher can
    // still start a round and no dialog is open.
    screen.getByRole('button', { name: '5 Tokens' });
  },
);

test.each([
  ['another course', 'Harvest Cup'],
  ['the watched course', 'Frozen Lake'],
])('a turn in a match on %s is taken, though its match can’t be fetched at first', async (_what, name) => {
  live.backend.rounds.setAuto(robotOf('Frozen Lake'), false);
  const round = live.backend.rounds.start(live.userId, idOf('Frozen Lake'), '');
  // Turns the backend's own round into a multiplayer one, so the look-ups and the copy in the
  // message agree.
  Object.assign(round.round ?? {}, { roundType: RoundTypeLocal.Multiplayer });
  const path = '^/multiplayer-matches/round-id';
  const { Playing } = MultiplayerMatchStatusLocal;
  const body = { id: 'match', status: Playing, orderedHoleMetadatas: [{ id: 'hole' }] };
  live.backend.rules.add({ method: 'GET', path, body });
  // Answers a single request with 503, after which the rule above delivers the match. The hole
  // with the id "hole" in the route's params can only come from that second answer.
  live.backend.rules.add({ method: 'GET', path, status: 503, times: 1 });
  await watch(name);
  // The round must be known to the screen before its turn is told.
  await until(() => lookUps().length, 'the round is found');
  live.push('hole', 'BroadcastRoundAggregateSync', { ackId: 'a', payload: atRobot(round) });
  await reachGame();
  expect(here()?.params).toMatchObject({
    matchHoleMetaData: [{ id: 'hole' }],
    opponentPlayersIconInfo: [],
    isResumingRound: false,
  });
});

test('whoever waits on another course is called from here, and plays there', async () => {
  live.backend.rounds.setAuto(robotOf('Frozen Lake'), false);
  const round = live.backend.rounds.start(live.userId, idOf('Frozen Lake'), '');
  // Opened without any round in the params, so the screen has to learn from the backend that the
  // player waits elsewhere.
  await watch('Harvest Cup');
  await screen.findByRole('button', { name: '5 Tokens' }, patience);
  live.push('hole', 'BroadcastFirstHoleQueueHealthCheck', round.id);
  await until(() => calls('ClientAckFirstHoleHealthCheck').length, 'the check is answered');
  // The hole joined is that of the round's course, not of the watched one, since its picture is
  // what the game needs.
  await until(
    () => calls('ClientAddPlayerToHoleGroup').some(([, hole]) => hole === holeOf('Frozen Lake')),
    'the picture is on its way',
  );
  live.push('hole', 'BroadcastRoundAggregateSync', { ackId: 'a', payload: atRobot(round) });
  await reachGame();
  // Arrays must match in length, so the two holes of Frozen Lake are expected here, where Harvest
  // Cup would give three.
  expect(here()?.params).toMatchObject({
    isResumingRound: false,
    courses: [{ id: idOf('Frozen Lake') }],
    matchHoleMetaData: [{ courseId: idOf('Frozen Lake') }, { courseId: idOf('Frozen Lake') }],
  });
});

test('whoever waits asks for the round now and then: its turn or its end may not have been heard', async () => {
  const round = await wait();
  // Hides the file's helper of the same name: this one counts calls to the hole hub. The app never
  // leaves the foreground in this test, so the calls come from the waiting itself.
  const asked = () => calls('ClientAppForeground').length;
  await until(asked, 'the hub is asked');
  expect(calls('ClientAppForeground')).toContainEqual(['ClientAppForeground', round.id, live.userId]);
});

test.each([
  ['goes on in the game, however long the line', true],
  ['only closes the dialogs while it has neither robot nor line', false],
])('a round that the player has already %s', async (_what, hasLine) => {
  await watch('Harvest Cup');
  const pay = await openDialog('5 Tokens');
  const errorCode = 'RoundsController-StartRound-E02';
  live.backend.rules.add({ method: 'POST', path: '/rounds/start', status: 400, body: { errorCode } });
  // In both cases the round has no robot. A line, even at position 4, is enough to go on in the
  // game. With null there is nothing to go on with, so the player stays here.
  const holeQueue = hasLine ? { estimatedQueuePosition: 4 } : null;
  const body = { id: 'held', round: { id: 'held', courseId: idOf('Harvest Cup') }, holeQueue };
  // Starting is refused because the player already has a round, and this look-up tells which one.
  live.backend.rules.add({ method: 'GET', path: '/round-aggregates', body });
  fireEvent.press(pay);
  if (hasLine) await reach('GameScreenV3');
  else {
    // The bar and the dialog had one such button each, so a single one means that the dialog has
    // closed and the bar is back to normal.
    await waitFor(
      () => expect(screen.getAllByRole('button', { name: '5 Tokens' })).toHaveLength(1),
      patience,
    );
    expect(here()?.name).toBe('WatchLiveScreen');
  }
});

test('back by mistake and in again, the player still waits for the picture, however late the hub answers', async () => {
  const round = await wait();
  const signalling = () => HubConnectionManager.getInstance().connections.WebrtcSignallingHub;
  await until(
    () => live.calls('webrtc-signalling').some(([method]) => method === 'ClientJoin'),
    'it is asked for',
  );
  let answer = () => {};
  // The executor runs at once, so answer is the real resolver by the time it is called below.
  const late = new Promise<void>((done) => {
    answer = done;
  });
  // Replaced on the prototype, so it applies to whichever instance the manager holds. Leaving now
  // stays unfinished until answer() is called, after the player has come back.
  jest.spyOn(WebRTCSignallingHub.prototype, 'ClientLeave').mockReturnValue(late);
  act(() => void simulatedDevice.back());
  const params = { courseAggregateView: viewOf('Lighthouse Cove'), isInGame: true, roundAggregate: round };
  act(() => navigator.navigate('WatchLiveScreen', params));
  await until(() => signalling()?.hubConnection.state === 'Connected', 'the hub is connected');
  answer();
  // Gives whatever follows the late answer time to run. If the first visit's clean-up then stopped
  // the hub, the second visit would lose its picture.
  await act(() => getUserDataState());
  expect(signalling()?.hubConnection.state).toBe('Connected');
});

test('a refused start leaves the player’s hubs as they are', async () => {
  await watch('Harvest Cup');
  const pay = await openDialog('5 Tokens');
  live.backend.rules.add({
    method: 'POST',
    path: '/rounds/start',
    status: 400,
    body: { message: 'Not now.' },
  });
  fireEvent.press(pay);
  await screen.findByText('Not now.', {}, patience);
  // The message shows that the refusal has been handled, so any closing of the hub would have
  // begun by now.
  expect(HubConnectionManager.getInstance().connections.HoleHub?.hubConnection.state).toBe('Connected');
});

test('whoever gives up the queue reaches the results, though the turn comes meanwhile', async () => {
  const round = await wait();
  // Slows the hole hub, so that the turn told below arrives while the cancelling is still under
  // way.
  live.backend.hubs.hole.troubles.delayMs = 300;
  fireEvent.press(await screen.findByRole('button', { name: 'Close' }, patience));
  fireEvent.press(await screen.findByRole('button', { name: 'Cancel Round' }, patience));
  live.push('connection', 'BroadcastResumeRound', { ackId: 'a', payload: atRobot(round) });
  // True means that the app has handled the back button itself. Neither this nor the turn may
  // change where the player ends up.
  expect(simulatedDevice.back()).toBe(true);
  await reach('ResultScreen');
  expect(here()?.params).toMatchObject({ roundId: round.id, hasCancelled: true });
  // Exactly one call is allowed: going back must not cancel the round a second time.
  expect(calls('ClientRoundCancelV2')).toEqual([
    ['ClientRoundCancelV2', expect.any(String), false, CancelRoundReasonEnumLocal.WatchCamQueueUserCancel],
  ]);
});

test('a round that can’t be given up is left with the next try', async () => {
  const round = await wait();
  // The test does not take this setting back before the second try, which has to end at the
  // results all the same.
  live.backend.hubs.hole.troubles.rejectMethod = 'ClientRoundCancelV2';
  const giveUp = async () => {
    fireEvent.press(await takesTaps(await screen.findByRole('button', { name: 'Close' }, patience)));
    fireEvent.press(await takesTaps(await screen.findByRole('button', { name: 'Cancel Round' }, patience)));
  };
  await giveUp();
  fireEvent.press(await takesTaps(await screen.findByRole('button', { name: 'OK' }, patience)));
  // After the failed try the player is still waiting here and can open the same dialog again.
  expect(here()?.name).toBe('WatchLiveScreen');
  await giveUp();
  await reach('ResultScreen');
  expect(here()?.params).toMatchObject({ roundId: round.id, hasCancelled: true });
});

// The last column is how often the course group is left: not at all while the profile beneath
// still needs it, once otherwise. The chat and the stream belong to the watch screen and are left
// in both cases.
test.each([
  ['stays in the group of the profile beneath', true, 0],
  ['leaves every group', false, 1],
])('a watcher who goes back %s; a new connection joins them all', async (_what, isProfileBeneath, left) => {
  await watch('Harvest Cup', {}, isProfileBeneath);
  const joins = () => asked('ClientJoinChatGroup').length;
  await until(() => joins() === 1, 'the first connection has joined');
  // Group membership is tied to a connection, so a new one starts without any and has to join
  // again.
  HubConnectionManager.getInstance().connections.ConnectionHub?.reconnect();
  await until(() => joins() === 2, 'the second one, too');
  act(() => void simulatedDevice.back());
  // These waits come before the count, because an expected 0 would also hold if leaving had not
  // begun yet.
  await until(() => asked('ClientLeaveChatGroup').length, 'the chat is left');
  await until(() => asked('ClientRemoveWatchCameraStreamViewerV2').length, 'the stream is left');
  expect(asked('ClientLeaveCourseGroupV2')).toHaveLength(left);
});

test('whoever puts the phone away no longer counts as a watcher', async () => {
  await watch('Harvest Cup');
  await until(() => asked('ClientAddWatchCameraStreamViewerV2').length, 'the stream has a viewer');
  act(() => simulatedDevice.appState('background'));
  await until(() => asked('ClientRemoveWatchCameraStreamViewerV2').length, 'the stream is left');
  await until(() => asked('ClientLeaveCourseGroupV2').length, 'the course is left, too');
});

test('a voter who was away while the voting closed hears of the win', async () => {
  const joins = () => asked('ClientJoinPredictionGroup');
  live.backend.rounds.setAuto(robotOf('Harvest Cup'), false);
  await watch('Harvest Cup');
  // Each entry is an argument list, so the first element of the first call is the group's name.
  const [group] = await until(() => joins()[0], 'predictions are heard');
  // Another user starts the prediction, so the player is only a voter.
  live.backend.predictions.start(String(group), Object.keys(live.backend.world.users)[1] ?? '');
  fireEvent.press(await takesTaps(() => screen.getByRole('button', { name: /^Make 5 Tokens/ })));
  await screen.findByRole('button', { name: /^Make Selected/ }, patience);
  act(() => simulatedDevice.appState('background'));
  // The connection has to be gone before the app returns, or the joins counted below could still
  // belong to the old one.
  await until(() => !live.backend.hubs.connection.clients.size, 'the hub has closed');
  const before = joins().length;
  act(() => simulatedDevice.appState('active'));
  await until(() => joins().length > before, 'the group is joined again');
  // Sent only after the group is joined again. The screen never hears that the voting has closed,
  // and must still connect the outcome with the vote cast before.
  live.push('connection', 'BroadcastCompletePrediction', { outcome: PredictionOutcomeTypeLocal.Make });
  live.push('connection', 'BroadcastWinPrediction', { tokenPayout: 35, totalWinners: 1 });
  await screen.findByText(/You won 35 tokens!/, undefined, patience);
});

test('the global camera takes its watchers along, but not while they are about to pay', async () => {
  await watch('Harvest Cup', { isGlobalWatchCam: true });
  const move = (name: string) => live.push('connection', 'BroadcastConnectedCourse', viewOf(name));
  // The prediction group carries the id of the course's camera, so joining it shows that the
  // screen has moved to that course.
  const isJoined = (name: string) =>
    asked('ClientJoinPredictionGroup').some(
      ([group]) => group === `WatchCam:${viewOf(name).course.watchCameras?.[0]?.id}`,
    );
  const isShown = (name: string) => until(() => isJoined(name), `${name} is shown`);
  await until(() => asked('ClientGetCurrentPuttRobotStatus').length, 'the camera has told its course');
  // Two moves directly after each other: the screen has to end up at the later one.
  move('Frozen Lake');
  move('Lighthouse Cove');
  await isShown('Lighthouse Cove');
  await openDialog('5 Tokens');
  move('Bonsai Garden');
  // Sent on the same hub after the move. Once 777 is shown, the move has arrived as well, so the
  // check below does not merely come too early.
  live.push('connection', 'BroadcastNumberOfPlayersWatching', 777);
  // The number stands behind the open dialog, which hides it from accessibility queries unless
  // hidden elements are included.
  await screen.findByText('777', { hidden: true }, patience);
  expect(isJoined('Bonsai Garden')).toBe(false);
  // The last button named Close is the dialog's. Closing it must make up for the move that was put
  // off, without another message.
  const close = screen.getAllByRole('button', { name: 'Close' }).at(-1);
  if (close) fireEvent.press(close);
  await isShown('Bonsai Garden');
});

test('a global camera without a stream of its own shows that of the course', async () => {
  const globalWatchCameraConfigs = [{ watchCameraId: 'global', mediaProviderId: '' }];
  // Replaces the config for this test only, as beforeEach sets it anew.
  appStore.set(appConfigAtom, { ...live.backend.world.appConfig, globalWatchCameraConfigs });
  await watch('Harvest Cup', { isGlobalWatchCam: true });
  const { mediaProviderId } = viewOf('Harvest Cup').course.watchCameras?.[0] ?? {};
  expect(screen.UNSAFE_getByType(LiveStream).props.url).toMatch(new RegExp(`/${mediaProviderId}$`));
});

// Works on the watch object without rendering, and awaits nothing between the camera's message and
// the checks. So price and gifts must change in the same step as the course, from 5 tokens on
// Harvest Cup to 10 on Neon Nights.
test('the global camera’s next course has its own price and gifts at once, however late the hub answers', () => {
  const params = { courseAggregateView: viewOf('Harvest Cup'), isGlobalWatchCam: true };
  const watch = createWatch({ params, webRtc: {} as never, stopStream() {} });
  // Puts a gift in first, or an empty list at the end would prove nothing.
  watch.dispatch({ type: 'EVENT_updateChatGifts', payload: [{ id: 'gift of the former one' }] });
  hearCamera(watch, viewOf('Neon Nights'));
  expect(watch.course?.coursePricingDTO?.currencyAmountToBeConsumed).toBe(10);
  expect(watch.state.chatGifts).toEqual([]);
});
