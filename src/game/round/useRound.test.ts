import { courseId } from '@standin/world/courses';
import { act, renderHook } from '@testing-library/react-native';
import { AppEventBus, NetworkChangeEventType } from '@/domain/AppEventBus';
import { appStore } from '@/domain/atoms/appStore';
import { mediaProviderClientChannelsAtom } from '@/domain/atoms/courses';
import { isHoleHubLostAtom, webRtcChannelsDetailsAtom } from '@/domain/atoms/realtime';
import { userAtom } from '@/domain/atoms/user';
import {
  CancelRoundReasonEnumLocal,
  MediaProviderConnectionStateLocal,
  MediaProviderMediaModeLocal,
  PuttResultTypeLocal,
  RobotViewerTypeLocal,
  RoundTypeLocal,
} from '@/domain/LocalEnums';
import { NavigationService } from '@/domain/NavigationService';
import type { GameScreenV3Params } from '@/domain/NavScreenKeys';
import type { RoundAggregate } from '@/domain/records/round';
import { simulatedDevice } from '@/platform/simulatedDevice';
import { HubConnectionManager } from '@/realtime/HubConnectionManager';
import { WebRtcContextProvider } from '@/realtime/WebRtcContext';
import { startLiveBackend } from '../../../test/liveBackend';
import { until } from '../../../test/until';
import { cancelRound, closeAnnouncement } from './ending';
import { GameScreenStateEnum } from './gameState';
import { aHole, aMultiplayerHoleResult, aPuttResult, aRobotPlayer, aRoundAggregate } from './testRecords';
import { useRound } from './useRound';
import { playerActions, showSlopes } from './viewProps';

const { Resuming, HolePreview, Playing, Spectating } = GameScreenStateEnum;
const { GameMenuCancel, OpponentResigned, AutoCancelFirstHole, AdminCancelled } = CancelRoundReasonEnumLocal;

let live: Awaited<ReturnType<typeof startLiveBackend>>;
let since: number;
let screen: { result: { current: ReturnType<typeof useRound> }; unmount(): void };
const reset = jest.fn();

const holes = [1, 2, 3].map((holeNumber) => aHole({ holeNumber }));
const atHole = (holeNumber: number) => aRobotPlayer({ playerId: live.userId, hole: aHole({ holeNumber }) });
const waiting = (more: Partial<RoundAggregate> = {}) =>
  aRoundAggregate({ holeQueue: { hole: holes[0] }, ...more });
const ready = (holeNumber = 1, more: Partial<RoundAggregate> = {}) =>
  aRoundAggregate({
    robotPlayer: atHole(holeNumber),
    robotViewers: [{ robotViewerType: RobotViewerTypeLocal.PlayView, holeId: `hole-${holeNumber}` }],
    ...more,
  });
const match = { id: 'round', roundType: RoundTypeLocal.Multiplayer };
const rivalPlays = (more: Partial<RoundAggregate> = {}) =>
  aRoundAggregate({
    round: match,
    currentPlayerDTO: { id: 'rival', username: 'Rae' },
    robotViewers: [{ robotViewerType: RobotViewerTypeLocal.Spectating, holeId: 'hole-1' }],
    ...more,
  });

const round = () => screen.result.current.round;
// What is drawn may be a moment behind.
const state = () => round().state;
const actions = () => playerActions(round());
const push = (method: string, ...args: unknown[]) => live.push('hole', method, ...args);
// A ping every few seconds says nothing about the round.
const calls = (method?: string) =>
  live.calls('hole', since).filter(([name]) => (method ? name === method : name !== 'ClientPing'));
const lookUps = () =>
  live.backend.log.since(since).filter((one) => 'path' in one && one.path.startsWith('/round-aggregates?'));
const reach = (status: GameScreenStateEnum) =>
  until(() => state().status === status, `the state ${GameScreenStateEnum[status]}`);
const appState = (to: 'active' | 'background') => act(() => simulatedDevice.appState(to));
const isConnected = () => live.backend.hubs.hole.clients.size === 1;
async function leaveAndReturn() {
  appState('background');
  await until(() => !isConnected(), 'the hub has closed');
  since = live.logLength();
  appState('active');
  expect(state()).toMatchObject({ status: Resuming, roundAggregate: undefined });
  await until(() => calls('ClientAppForeground').length > 0, 'it asks where the round stands');
  since = live.logLength();
}
const resumeWith = (roundAggregate: RoundAggregate) =>
  push('BroadcastResumeRoundWithCourse', { course: { id: 'course' }, roundAggregate });
const results = () => reset.mock.calls.map(([{ routes }]) => routes[0]);

const green = {
  channel: 'green',
  mediaMode: MediaProviderMediaModeLocal.VideoOnly,
  connectionState: MediaProviderConnectionStateLocal.Connect,
};
function showVideo(isConnected = true) {
  act(() => {
    appStore.set(mediaProviderClientChannelsAtom, [green]);
    appStore.set(webRtcChannelsDetailsAtom, isConnected ? [{ channel: 'green', state: 'connected' }] : []);
  });
}

async function open(
  more: Partial<GameScreenV3Params> = {},
  options?: { wrapper: typeof WebRtcContextProvider },
) {
  const params: GameScreenV3Params = {
    roundAggregate: waiting(),
    courses: [],
    isResumingRound: false,
    matchHoleMetaData: holes,
    ...more,
  };
  since = live.logLength();
  screen = renderHook(() => useRound(params, { reset }), options);
  showVideo();
  await until(isConnected, 'the hub is connected');
}

const openMatch = (roundAggregate: RoundAggregate) =>
  open({ roundAggregate, opponentPlayersIconInfo: [{ userDisplay: { id: 'rival' }, level: 1 }] });

async function play(holeNumber = 1) {
  push('BroadcastReadyToPlay', ready(holeNumber));
  await reach(Playing);
  actions().onCompleteRoundStartCount();
  await until(() => calls('ClientStartHoleTimeout').length > 0, 'the time runs');
  await until(() => !state().roundStartCountDownOverlayVisible, 'the countdown has gone');
}

async function openAndPutt() {
  await open();
  await play();
  actions().tapForceDispatch(40);
  actions().onPutt();
  await until(() => calls('ClientPutt').length > 0, 'the putt is sent');
}

beforeAll(async () => {
  live = await startLiveBackend();
  appStore.set(userAtom, live.backend.world.users[live.userId]);
  // Only pushed messages play: the backend's own round keeps silent.
  const course = live.backend.world.courses[courseId('Sunny Meadow')];
  live.backend.rounds.setAuto(course?.watchCameras?.[0]?.robotId ?? '', false);
  live.backend.rounds.start(live.userId, course?.id ?? '', '');
});
beforeEach(() => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  simulatedDevice.reset();
  simulatedDevice.appState('active');
  reset.mockClear();
});
afterEach(async () => {
  jest.useRealTimers();
  screen.unmount();
  Object.assign(live.backend.hubs.hole.troubles, {
    refuse: false,
    delayMs: 0,
    rejectMethod: '',
    silent: false,
  });
  live.backend.rules.clear();
  await until(() => live.backend.hubs.hole.clients.size === 0, 'the hub has stopped');
  await HubConnectionManager.getInstance().stopAllConnections();
  jest.restoreAllMocks();
});
afterAll(() => live.stop());

test('a hole: preview, countdown, time, one putt however often it is tapped, and on to the next', async () => {
  await open();
  await reach(HolePreview);
  await play();
  expect(simulatedDevice.calls('haptics.vibrate')).toHaveLength(1);
  actions().tapForceDispatch(40);
  push('BroadcastXPosition', 2.5);
  await until(() => round().direction === 2.5, 'the direction is known');
  act(() => {
    actions().onPutt();
    actions().onPutt();
  });
  await until(() => calls('ClientPutt').length > 0, 'the putt is sent');
  const group = `robot-hole-1-${live.userId}`;
  const putt = {
    playerId: live.userId,
    roundId: 'round',
    courseId: 'course',
    holeId: 'hole-1',
    robotId: 'robot',
    direction: 2.5,
    force: 40,
    holeNumber: 1,
  };
  push('BroadcastPuttCompletedv2', aPuttResult());
  push('BroadcastNextHole', holes[1]);
  push('BroadcastRoundAggregateSync', waiting({ holeQueue: { hole: holes[1] } }));
  await reach(HolePreview);
  expect(calls('ClientPutt')).toEqual([['ClientPutt', group, putt]]);
  expect(round().numberOfPutts).toBe(1);

  push('BroadcastReadyToPlay', ready(2));
  await reach(Playing);
  expect(state()).toMatchObject({ hasPutted: false, currentHoleMetadata: holes[1] });
});

describe('a robot that is turning stops once', () => {
  const aims = () => calls().filter(([method]) => `${method}`.startsWith('ClientSpeedAim'));
  const group = () => `robot-hole-1-${live.userId}`;

  test.each([
    ['when the finger leaves', () => actions().handleAimLongPressComplete()],
    ['with the result', () => push('BroadcastPuttCompletedv2', aPuttResult())],
    ['when the picture is lost', () => showVideo(false)],
    ['when the screen closes', () => screen.unmount()],
    ['when the app goes away', () => appState('background')],
  ])('%s', async (_case, end) => {
    await open();
    await play();
    actions().handleAimLongPressStart(85);
    await until(() => aims().length > 0, 'it turns');
    end();
    await until(() => aims().length > 1, 'it stops');
    act(() => actions().handleAimLongPressComplete());
    screen.unmount();
    expect(aims()).toEqual([
      ['ClientSpeedAim', group(), 85],
      ['ClientSpeedAimStop', group()],
    ]);
  });

  test('once more, when the first word was lost with the connection', async () => {
    await open();
    await play();
    actions().handleAimLongPressStart(85);
    await until(() => aims().length > 0, 'it turns');
    live.backend.hubs.hole.troubles.silent = true;
    actions().handleAimLongPressComplete();
    await until(() => aims().length > 1, 'the word is lost');
    live.backend.hubs.hole.troubles.silent = false;
    HubConnectionManager.getInstance().reconnectAll();
    await until(() => aims().length > 2, 'it stops');
    expect(aims()[2]).toEqual(['ClientSpeedAimStop', group()]);
  });

  test('before a putt', async () => {
    await open();
    await play();
    actions().tapForceDispatch(40);
    actions().handleAimLongPressStart(-85);
    actions().onPutt();
    actions().handleAimLongPressComplete();
    await until(() => calls('ClientPutt').length > 0, 'the putt is sent');
    expect(
      calls()
        .slice(-3)
        .map(([method]) => method),
    ).toEqual(['ClientSpeedAim', 'ClientSpeedAimStop', 'ClientPutt']);
  });
});

describe('the app was away', () => {
  test('in the preview: the round goes on with the hub’s answer', async () => {
    await open();
    await reach(HolePreview);
    await leaveAndReturn();
    resumeWith(waiting());
    await reach(HolePreview);
  });

  test('while playing: back to the same hole, without alert and countdown', async () => {
    await open();
    await play();
    const vibrations = simulatedDevice.calls('haptics.vibrate').length;
    await leaveAndReturn();
    resumeWith(ready());
    await reach(Playing);
    expect(state().roundStartCountDownOverlayVisible).toBe(false);
    expect(simulatedDevice.calls('haptics.vibrate')).toHaveLength(vibrations);
    const methods = calls().map(([method]) => method);
    expect(methods).toEqual([
      'ClientAddPlayerToGroup',
      'ClientRemovePlayerFromHoleGroup',
      'ClientStartHoleTimeout',
    ]);
  });

  test('while the ball rolls: that hole is not entered again, and the screen asks until the next one is due', async () => {
    await openAndPutt();
    await leaveAndReturn();
    resumeWith(ready());
    push('BroadcastRoundAggregateSync', ready());
    await until(() => calls('ClientAppForeground').length > 0, 'it asks again');
    expect(state().status).toBe(Resuming);
    resumeWith(waiting({ holeQueue: { hole: holes[1] }, results: [aPuttResult()] }));
    await reach(HolePreview);
    expect(state()).toMatchObject({ previewHole: holes[1], puttResults: [aPuttResult()] });
  });

  test('while the time ran out: the hole that is over is not entered again', async () => {
    await open();
    await play();
    await leaveAndReturn();
    resumeWith(ready(1, { results: [aPuttResult({ resultType: PuttResultTypeLocal.TimedOut })] }));
    await until(() => calls('ClientAppForeground').length > 0, 'it asks again');
    expect(state().status).toBe(Resuming);
  });

  test('while the opponent played: the player watches on, and nothing more is asked', async () => {
    await openMatch(rivalPlays());
    await reach(Spectating);
    await leaveAndReturn();
    resumeWith(rivalPlays());
    await reach(Spectating);
    expect(round().timers.isRunning('askAgain')).toBe(false);
  });
});

test('the signalling hub closes with the game: later it could be the next round’s', async () => {
  await open({}, { wrapper: WebRtcContextProvider });
  const { connections } = HubConnectionManager.getInstance();
  expect(connections.WebrtcSignallingHub).toBeDefined();
  screen.unmount();
  expect(connections.WebrtcSignallingHub).toBeUndefined();
});

test('what the hub repeats of the round before is not taken for this one, of which nothing is known after a return', async () => {
  await open();
  await reach(HolePreview);
  await leaveAndReturn();
  push('BroadcastRoundAggregateSync', waiting({ id: 'former', updatedDate: '2020-01-01T00:00:00Z' }));
  resumeWith(ready());
  await reach(Playing);
});

test('a hub that comes back while the hole is played brings the player back to it', async () => {
  await open();
  await play();
  since = live.logLength();
  live.backend.hubs.hole.drop();
  await until(() => calls('ClientConnectedv2').length > 0, 'the hub is back');
  since = live.logLength();
  resumeWith(ready());
  await until(() => calls('ClientStartHoleTimeout').length > 0, 'the hole is entered again');
  await reach(Playing);
  expect(state()).toMatchObject({ hasPutted: false, roundStartCountDownOverlayVisible: false });
  // Asked again, the hub repeats itself.
  actions().tapForceDispatch(40);
  resumeWith(ready());
  push('BroadcastXPosition', 1);
  await until(() => round().direction === 1, 'all is heard');
  expect(state().status).toBe(Playing);
  expect(calls('ClientStartHoleTimeout')).toHaveLength(1);
});

describe('who is there hears where the round stands', () => {
  const isHeard = async (mark: number) => {
    push('BroadcastXPosition', mark);
    await until(() => round().direction === mark, 'all is heard');
  };
  const loseHub = async () => {
    since = live.logLength();
    live.backend.hubs.hole.drop();
    await until(() => !isConnected(), 'the hub is lost');
    await until(isConnected, 'the hub is back');
  };

  test('while the result is on show: it is read to its end, and the next hole begins with its countdown', async () => {
    await open();
    await play();
    push('BroadcastPuttCompletedv2', aPuttResult());
    await until(() => state().showPuttResult, 'the result is shown');
    resumeWith(ready(2, { results: [aPuttResult()] }));
    await isHeard(1);
    expect(state()).toMatchObject({ status: Playing, showPuttResult: true, hasWatchedResult: false });
    await until(() => state().currentHoleMetadata?.holeNumber === 2, 'the next hole is played');
    expect(state().roundStartCountDownOverlayVisible).toBe(true);
  });

  test('before the first picture: the hole begins with its countdown', async () => {
    await open({ roundAggregate: aRoundAggregate({ robotViewers: null }) });
    showVideo(false);
    resumeWith(ready());
    await until(() => state().roundAggregate?.robotPlayer, 'the place is known');
    showVideo();
    await reach(Playing);
    expect(state().roundStartCountDownOverlayVisible).toBe(true);
  });

  test('in the countdown, over a new connection: it goes on, and the time waits for it', async () => {
    await open();
    push('BroadcastReadyToPlay', ready());
    await reach(Playing);
    await loseHub();
    resumeWith(ready());
    await until(() => calls('ClientAddPlayerToGroup').length > 1, 'the hole’s group is joined again');
    expect(state()).toMatchObject({ status: Playing, roundStartCountDownOverlayVisible: true });
    expect(calls('ClientStartHoleTimeout')).toEqual([]);
  });

  test('while aiming, over a new connection: force and direction stay, and the time runs', async () => {
    await open();
    await play();
    actions().tapForceDispatch(40);
    await isHeard(7);
    await loseHub();
    resumeWith(ready());
    await until(() => calls('ClientStartHoleTimeout').length > 0, 'the time runs');
    expect(round()).toMatchObject({ currentForce: 40, direction: 7 });
    expect(state()).toMatchObject({ status: Playing, roundStartCountDownOverlayVisible: false });
    // Told twice, it changes nothing.
    resumeWith(ready());
    await isHeard(1);
    expect(calls('ClientStartHoleTimeout')).toHaveLength(1);
  });

  test('and the result that was lost with the connection: it is shown', async () => {
    await openAndPutt();
    resumeWith(ready(2, { results: [aPuttResult()] }));
    await until(() => state().showPuttResult, 'the result is shown');
    expect(state()).toMatchObject({ puttResultText: ['Hole', 'In One!'], hasWatchedResult: false });
  });

  test('but later than the next news: it takes nothing back', async () => {
    await open();
    await play();
    push('BroadcastPuttCompletedv2', aPuttResult());
    const later = waiting({ holeQueue: { hole: holes[1] }, updatedDate: '2030-01-01T12:00:05.000Z' });
    push('BroadcastRoundAggregateSync', later);
    resumeWith(ready());
    await isHeard(1);
    expect(state()).toMatchObject({ roundAggregate: later, puttResults: [aPuttResult()] });
  });

  test('but not where: it is asked again, and the robot still obeys', async () => {
    await open();
    await play();
    since = live.logLength();
    resumeWith(aRoundAggregate());
    await until(() => calls('ClientAppForeground').length > 0, 'it asks again');
    actions().tapForceDispatch(40);
    actions().onPutt();
    await until(() => calls('ClientPutt').length > 0, 'the putt is sent');
  });
});

describe('what leads on was lost', () => {
  test('behind a result: the hub is asked over the same connection', async () => {
    await open();
    await play();
    push('BroadcastPuttCompletedv2', aPuttResult());
    await until(() => state().hasWatchedResult, 'the result was seen');
    since = live.logLength();
    await until(() => calls('ClientAppForeground').length > 0, 'it asks where the round stands');
  });

  test('behind the last result, by a hub that stays away: its results open', async () => {
    await open();
    await play();
    push('BroadcastPuttCompletedv2', aPuttResult());
    await until(() => state().hasWatchedResult, 'the result was seen');
    live.backend.rules.add({ method: 'GET', path: '^/round-aggregates\\?', status: 404, body: {} });
    live.backend.hubs.hole.troubles.refuse = true;
    live.backend.hubs.hole.drop();
    await until(() => results().length, 'the results open');
  });

  test('on the return, by a hub that keeps silent: the running round is fetched', async () => {
    await open();
    await reach(HolePreview);
    const body = waiting({ holeQueue: { hole: holes[1] } });
    live.backend.rules.add({ method: 'GET', path: '^/round-aggregates\\?', body });
    appState('background');
    await until(() => !isConnected(), 'the hub has closed');
    live.backend.hubs.hole.troubles.silent = true;
    appState('active');
    await reach(HolePreview);
    expect(state().previewHole).toEqual(holes[1]);
    expect(appStore.get(isHoleHubLostAtom)).toBe(true);
  });
});

test('a result that was lost with the connection does not keep the player from the next hole', async () => {
  await openAndPutt();
  live.backend.hubs.hole.drop();
  await until(isConnected, 'the hub is back');
  resumeWith(ready(1, { results: [aPuttResult()] }));
  push('BroadcastNextHoleQueueCompleted', { hole: holes[1] });
  push('BroadcastNextHole', holes[1]);
  push('BroadcastReadyToPlay', ready(2));
  await until(() => state().currentHoleMetadata?.holeNumber === 2, 'the next hole is played');
});

test.each([
  ['is fetched and shown', [aPuttResult()], 100],
  ['is shown, whatever the record calls its round', [aPuttResult({ roundId: 'elsewhere' })], 100],
  ['keeps nobody from the next hole when it can’t be found', [], 0],
])('a result that the hub’s answers lack %s', async (_case, results, pointValue) => {
  const body = aRoundAggregate({ results });
  live.backend.rules.add({ method: 'GET', path: '^/round-aggregates/round', body });
  await openAndPutt();
  resumeWith(waiting({ holeQueue: { hole: holes[1] }, results: null }));
  await reach(HolePreview);
  expect(state()).toMatchObject({ previewHole: holes[1], puttResults: results, pointValue });
  push('BroadcastPuttCompletedv2', aPuttResult());
  push('BroadcastXPosition', 1);
  await until(() => round().direction === 1, 'its own message comes all the same');
  expect(state().puttResults).toEqual([results[0] ?? aPuttResult()]);
});

test('a next hole that is named while the ball still rolls takes nobody away from it', async () => {
  await openAndPutt();
  jest.useFakeTimers();
  const named = waiting({ holeQueue: { hole: holes[1] } });
  act(() => AppEventBus.publish('HoleHub_broadcastRoundAggregateSync', named));
  act(() => jest.advanceTimersByTime(6000));
  expect(state()).toMatchObject({ status: Playing, hasWatchedResult: false });
});

test('a menu that went with a putt comes back when nothing else does, but not over the slopes', async () => {
  await open();
  await play();
  jest.useFakeTimers();
  const wait = () => act(() => jest.advanceTimersByTime(15_000));
  actions().tapForceDispatch(40);
  act(() => showSlopes(round(), true));
  act(() => actions().onPutt());
  wait();
  expect(state().showMenuButton).toBe(false);
  act(() => showSlopes(round(), false));
  wait();
  expect(state().showMenuButton).toBe(true);
});

test('a game that opened while the app was away keeps silent, and goes on when the player returns', async () => {
  simulatedDevice.appState('background');
  await open();
  push('BroadcastReadyToPlay', ready());
  await reach(Playing);
  expect(simulatedDevice.calls('sound.play')).toEqual([]);
  appState('active');
  expect(state().status).toBe(Resuming);
  resumeWith(ready());
  await reach(Playing);
  await until(() => simulatedDevice.calls('sound.play').length > 0, 'the music plays');
});

const keepHubAway = async () => {
  live.backend.hubs.hole.troubles.refuse = true;
  live.backend.hubs.hole.drop();
  await until(() => appStore.get(isHoleHubLostAtom), 'the phone has noticed');
};

test.each([
  ['that nobody heard', async () => void Object.assign(live.backend.hubs.hole.troubles, { silent: true })],
  ['that waited for the hub', keepHubAway],
])('a putt %s is sent when the time runs out, after the app was away', async (_case, loseHub) => {
  await open();
  await play();
  actions().tapForceDispatch(40);
  await loseHub();
  actions().onPutt();
  appState('background');
  await until(() => !isConnected(), 'the hub has closed');
  Object.assign(live.backend.hubs.hole.troubles, { silent: false, refuse: false });
  appState('active');
  await until(isConnected, 'the hub is back');
  since = live.logLength();
  resumeWith(ready());
  await until(() => calls('ClientAddPlayerToGroup').length > 0, 'the robot is heard again');
  push('BroadcastHoleTimeoutPuttDecision');
  await until(() => calls('ClientPutt').length > 0, 'the putt is sent');
});

test.each([
  ['goes out again while the hole’s time runs on', true, 0, 1],
  ['goes out again when the hole’s time was not known yet, but runs', false, 0, 1],
  ['is on its way when the time has stood still', true, 4000, 0],
])('a putt whose connection was lost %s', async (_case, isTimeKnown, standstillMs, putts) => {
  await open();
  await play();
  actions().tapForceDispatch(40);
  const endsAt = Date.now() + 40_000;
  const tellTime = (lateMs: number) =>
    push('BroadcastHoleTimeLeftV2', { remainingMilliseconds: endsAt + lateMs - Date.now() });
  if (isTimeKnown) tellTime(0);
  await until(() => !!round().holeEndsAt === isTimeKnown, 'the time is known');
  live.backend.hubs.hole.troubles.silent = true;
  actions().onPutt();
  await until(() => calls('ClientPutt').length > 0, 'the putt is sent');
  live.backend.hubs.hole.troubles.silent = false;
  live.backend.hubs.hole.drop();
  await until(isConnected, 'the hub is back');
  since = live.logLength();
  if (isTimeKnown) tellTime(standstillMs);
  resumeWith(ready());
  await until(() => round().unheardPutt?.isMissing, 'the hole is named without a result');
  tellTime(standstillMs);
  tellTime(standstillMs);
  push('BroadcastXPosition', 7);
  await until(() => round().direction === 7, 'all is heard');
  await until(() => {
    if (!isTimeKnown) tellTime(0);
    return calls('ClientPutt').length >= putts;
  }, 'the putt is repeated');
  expect(calls('ClientPutt')).toHaveLength(putts);
});

test('a hole that ended without a putt takes none any more, and leaves the next one its own force', async () => {
  await open();
  await play();
  actions().tapForceDispatch(40);
  push('BroadcastPuttCompletedv2', aPuttResult({ resultType: PuttResultTypeLocal.RobotTimedOut, points: 0 }));
  push('BroadcastNextHole', holes[1]);
  await until(() => state().previewHole?.holeNumber === 2, 'the next hole is known');
  actions().onPutt();
  actions().handleAimNudge(1);
  await until(() => calls('ClientHandleAimNudge').length > 0, 'the backend has heard all');
  expect(calls('ClientPutt')).toEqual([]);
  showVideo(false);
  expect(state().currentForceValueAfterReset).toBe(0);
});

test('the controls come back with the picture at the force that will be putted with', async () => {
  await open();
  await play();
  actions().tapForceDispatch(40);
  showVideo(false);
  showVideo();
  expect(state().currentForceValueAfterReset).toBe(40);
  push('BroadcastCurrentPutterForce', 15);
  await until(() => state().currentForceValueAfterReset === 15, 'the robot has told its force');
  actions().tapForceDispatch(60);
  await leaveAndReturn();
  resumeWith(ready());
  await reach(Playing);
  expect(round().currentForce).toBe(state().currentForceValueAfterReset);
});

test('a force that the robot repeats does not take back what the player has set', async () => {
  await open();
  await play();
  for (const force of [15, 46]) {
    push('BroadcastCurrentPutterForce', 15);
    push('BroadcastXPosition', force);
    await until(() => round().direction === force, 'the robot has told its force');
    actions().tapForceDispatch(46);
  }
  push('BroadcastCurrentPutterForce', 15);
  push('BroadcastXPosition', 1);
  await until(() => round().direction === 1, 'the robot has told it again');
  expect(round().currentForce).toBe(46);
});

test('another next hole, announced in the preview, is the one that the player waits for', async () => {
  await open({ roundAggregate: waiting({ holeQueue: { hole: holes[0] } }) });
  await reach(HolePreview);
  push('BroadcastNextHole', holes[1]);
  await until(() => calls('ClientGetMyPlayingStatusV4').length > 1, 'it asks for the other hole');
  expect(calls().slice(-3)).toMatchObject([
    ['ClientRemovePlayerFromHoleGroup', 'hole-1'],
    ['ClientAddPlayerToHoleGroup', 'hole-2'],
    ['ClientGetMyPlayingStatusV4', { holeId: 'hole-2' }],
  ]);
});

test('what the hub repeats of the last hole leaves the next one playable, and counts where it is better', async () => {
  await open();
  await play();
  push('BroadcastPuttCompletedv2', aPuttResult());
  push('BroadcastNextHole', holes[1]);
  push('BroadcastReadyToPlay', ready(2));
  await until(() => state().currentHoleMetadata?.holeNumber === 2, 'the next hole is played');
  push('BroadcastHintWithinRange', { holeId: 'hole-2', minPowerHint: 20, maxPowerHint: 30 });
  for (const points of [100, 150, 50]) push('BroadcastPuttCompletedv2', aPuttResult({ points }));
  push('BroadcastNextHole', holes[1]);
  push('BroadcastXPosition', 1);
  await until(() => round().direction === 1, 'all is heard');
  expect(state()).toMatchObject({
    showPuttResult: false,
    controlsEnabledStatus: { actionControl: true },
    goalHint: { minPowerHint: 20 },
    puttResults: [aPuttResult({ points: 150 })],
  });
});

test('a preview whose messages are still under way does not take the player off the hole', async () => {
  live.backend.hubs.hole.troubles.delayMs = 400;
  await open();
  await until(() => calls('ClientGetMyPlayingStatusV4').length > 0, 'the preview begins');
  push('BroadcastReadyToPlay', ready());
  await reach(Playing);
  await until(() => !round().move, 'nothing is under way');
  expect(state()).toMatchObject({ status: Playing, showMenuButton: true });
});

test('what the hub told while a resumed round was loading counts', async () => {
  const body = aRoundAggregate({ results: [aPuttResult({ points: 10 })] });
  live.backend.rules.add({ id: 'slow', method: 'GET', path: '^/round-aggregates/', body, hold: true });
  await open({ isResumingRound: true, roundAggregate: waiting() });
  showVideo(false);
  const later = ready(2, { updatedDate: '2030-01-01T12:00:05.000Z' });
  push('BroadcastPuttCompletedv2', aPuttResult());
  push('BroadcastRoundAggregateSync', later);
  await until(() => state().roundAggregate, 'the hub has told');
  live.backend.rules.release('slow');
  await until(() => state().previewHole, 'the round is taken over');
  expect(state()).toMatchObject({ previewHole: holes[1], puttResults: [aPuttResult()] });
});

describe('a match', () => {
  test('its holes are told apart by id, and one that is not listed is played all the same', async () => {
    await openMatch(ready(1, { round: match }));
    await reach(Playing);
    const other = { ...aHole({ id: 'other-course', holeNumber: 1 }), displayName: 'Beacon' };
    push('BroadcastPuttCompletedv2', aPuttResult());
    push('BroadcastReadyToPlay', ready(1, { round: match, robotPlayer: { ...atHole(1), hole: other } }));
    await until(() => state().currentHoleMetadata?.id === 'other-course', 'the second course is played');
    expect(state().currentHoleMetadata).toEqual(other);
  });

  test('a rival’s result without text leads on to the player’s turn', async () => {
    await openMatch(rivalPlays());
    await reach(Spectating);
    push('BroadcastMultiplayerHoleResults', aMultiplayerHoleResult({ resultMessageArray: null }));
    await until(() => state().showPuttResult, 'the result is shown');
    push('BroadcastReadyToPlay', ready(1, { round: match }));
    await reach(Playing);
  });

  test.each([
    ['the player’s own', Playing, Spectating],
    ['the rival’s', Spectating, Playing],
  ])('%s result was lost with the connection: the next turn comes', async (_whose, first, next) => {
    const turn = (status: number, more: Partial<RoundAggregate> = {}) =>
      status === Playing ? ready(1, { round: match, ...more }) : rivalPlays(more);
    await openMatch(turn(first));
    await reach(first);
    live.backend.hubs.hole.drop();
    await until(isConnected, 'the hub is back');
    const userId = first === Playing ? live.userId : 'rival';
    const multiplayerHoleResults = [aMultiplayerHoleResult({ userId })];
    resumeWith(rivalPlays({ multiplayerHoleResults }));
    push('BroadcastReadyToPlay', turn(next, { multiplayerHoleResults }));
    await reach(next);
    expect(round().timers.isRunning('watchedResult')).toBe(false);
  });

  test('the player’s own repeated result does not cover the rival’s turn', async () => {
    await openMatch(ready(1, { round: match }));
    await reach(Playing);
    push('BroadcastPuttCompletedv2', aPuttResult());
    push('BroadcastRoundAggregateSync', rivalPlays());
    await reach(Spectating);
    push('BroadcastPuttCompletedv2', aPuttResult());
    push('BroadcastXPosition', 1);
    await until(() => round().direction === 1, 'all is heard');
    expect(state()).toMatchObject({ showPuttResult: false, hasWatchedResult: false });
  });

  test('a rival’s repeated result does not cover the player’s own turn', async () => {
    const multiplayerHoleResults = [aMultiplayerHoleResult()];
    await openMatch(ready(1, { round: match, multiplayerHoleResults }));
    await reach(Playing);
    push('BroadcastHoleTimeLeftV2', { remainingMilliseconds: 30_000 });
    push('BroadcastMultiplayerHoleResults', aMultiplayerHoleResult());
    push('BroadcastXPosition', 1);
    await until(() => round().direction === 1, 'all is heard');
    expect(state()).toMatchObject({ showPuttResult: false, countingDown: true });
  });

  test('a rival’s late result counts, but the player’s turn and own result stay on the screen', async () => {
    await openMatch(ready(1, { round: match }));
    await reach(Playing);
    push('BroadcastPuttCompletedv2', aPuttResult());
    await until(() => state().showPuttResult, 'the own result is shown');
    push('BroadcastMultiplayerHoleResults', aMultiplayerHoleResult({ resultMessageArray: ['Missed'] }));
    await until(() => state().roundAggregate?.multiplayerHoleResults?.length, 'it counts');
    expect(state()).toMatchObject({ status: Playing, puttResultText: ['Hole', 'In One!'] });
  });

  test('another hole begins without the force and the bonus of the last one', async () => {
    await openMatch(ready(1, { round: match }));
    await reach(Playing);
    push('BroadcastCVBallColorBonus', 'gold', 2);
    await until(() => state().bonusBall, 'the bonus is known');
    actions().tapForceDispatch(40);
    push('BroadcastPuttCompletedv2', aPuttResult());
    push('BroadcastCurrentPutterForce', 15);
    push('BroadcastReadyToPlay', ready(2, { round: match }));
    await until(() => state().currentHoleMetadata?.holeNumber === 2, 'the next hole is played');
    expect(state()).toMatchObject({ currentForceValueAfterReset: 0, bonusBall: undefined });
    expect(round().currentForce).toBe(0);
  });

  test('the rival’s clock does not start with the player’s seconds, and his putt stays in the picture', async () => {
    await openMatch(ready(1, { round: match }));
    await reach(Playing);
    push('BroadcastHoleTimeLeftV2', { remainingMilliseconds: 30_000 });
    push('BroadcastPuttCompletedv2', aPuttResult());
    push('BroadcastRoundAggregateSync', rivalPlays());
    await reach(Spectating);
    expect(state()).toMatchObject({ secondsLeft: 0, countingDown: false });
    push('BroadcastPlayerPutted', { playerId: 'rival' });
    push('BroadcastCurrentWebRtcChannelsv2', { channels: [] });
    push('BroadcastXPosition', 1);
    await until(() => round().direction === 1, 'all is heard');
    expect(appStore.get(mediaProviderClientChannelsAtom)).toMatchObject([{ channel: 'green' }]);
  });

  test('after the player’s putt the rival’s clock runs from the first word of it', async () => {
    await openMatch(ready(1, { round: match }));
    await reach(Playing);
    actions().tapForceDispatch(40);
    actions().onPutt();
    await until(() => calls('ClientPutt').length, 'the putt is sent');
    // The hub tells the time before the call that asks for it is through.
    const comeToWatch = () => push('BroadcastHoleTimeLeftV2', { remainingMilliseconds: 45_000 });
    jest.spyOn(live.backend.rounds, 'robotWatchedBy').mockReturnValue({ comeToWatch } as never);
    push('BroadcastPuttCompletedv2', aPuttResult());
    push('BroadcastRoundAggregateSync', rivalPlays());
    await reach(Spectating);
    expect(state()).toMatchObject({ secondsLeft: 45, countingDown: true });
  });

  test('resumed between two turns it shows the player’s next hole', async () => {
    const between = aRoundAggregate({
      round: match,
      multiplayerHoleResults: [aMultiplayerHoleResult({ userId: live.userId })],
    });
    await open({
      roundAggregate: between,
      isResumingRound: true,
      opponentPlayersIconInfo: [{ userDisplay: { id: 'rival' }, level: 1 }],
    });
    await reach(HolePreview);
    const joined = () => calls('ClientAddPlayerToHoleGroup');
    await until(() => joined().length > 0, 'the hole’s group is joined');
    expect(joined()).toEqual([['ClientAddPlayerToHoleGroup', 'hole-2']]);
    expect(simulatedDevice.calls('crashReports.notify')).toEqual([]);
  });

  test('the resignation of a former rival ends nothing', async () => {
    live.backend.rules.add({ method: 'GET', path: '^/round-aggregates\\?', body: rivalPlays() });
    await openMatch(rivalPlays());
    await reach(Spectating);
    push('BroadcastRoundCancelledv2', 'former', {
      cancelRoundReason: OpponentResigned,
      cancelledByUserId: 'former-rival',
    });
    await until(() => lookUps().length, 'the round is looked up');
    expect(round().end).toBeUndefined();
  });

  test.each(['round', 'round-of-rival'])(
    'a rival who resigns %s ends it once; the menu closes, and cancelling changes nothing any more',
    async (roundId) => {
      // Whoever looks it up finds it running still.
      live.backend.rules.add({ method: 'GET', path: '^/round-aggregates\\?', body: rivalPlays() });
      await openMatch(rivalPlays());
      await reach(Spectating);
      act(() => round().dispatch({ type: 'EVENT_gameMenuToggle' }));
      const details = { cancelRoundReason: OpponentResigned, cancelledByUserId: 'rival' };
      for (let i = 0; i < 3; i++) push('BroadcastRoundCancelledv2', roundId, details);
      await until(() => state().showPuttResult, 'the player reads it');
      expect(state()).toMatchObject({
        gameMenuVisible: false,
        puttResultText: ['Opponent Resigned', 'You Won!'],
      });
      await cancelRound(round(), GameMenuCancel);
      push('BroadcastRoundCompleted', { round: { id: 'round' }, message: '' });
      await until(() => results().length, 'the results open');
      push('broadcastNoActiveRound');
      expect(results()).toMatchObject([
        { name: 'MultiplayerResultsScreen', params: { hasCancelled: false } },
      ]);
    },
  );
});

describe('the end', () => {
  const complete = (id = 'round') => push('BroadcastRoundCompleted', { round: { id }, message: 'Done' });

  test('comes once, and only of this round', async () => {
    await open();
    await reach(HolePreview);
    complete('other');
    complete();
    complete();
    await until(() => results().length, 'the results open');
    push('broadcastNoActiveRound');
    push('BroadcastRoundCancelledv2', 'round', { cancelRoundReason: AdminCancelled });
    push('BroadcastXPosition', 1);
    await until(() => round().direction === 1, 'all is heard');
    expect(results()).toMatchObject([
      { name: 'ResultScreen', params: { roundId: 'round', hasCancelled: false, isCancelledByServer: false } },
    ]);
  });

  test('told while the last result is on show, waits until that was read', async () => {
    await open();
    await play();
    push('BroadcastPuttCompletedv2', aPuttResult());
    await until(() => state().showPuttResult, 'the result is shown');
    push('broadcastNoActiveRound');
    push('BroadcastXPosition', 1);
    await until(() => round().direction === 1, 'all is heard');
    expect(results()).toEqual([]);
    await until(() => results().length, 'the results open');
  });

  test.each([
    ['leaves a completed round as it is', false, () => complete()],
    ['is the end of a round that runs no more', true, () => push('broadcastNoActiveRound')],
    ['is the end of a round that ended unheard', true, () => push('BroadcastResumeRoundOver', {})],
  ])('a cancel still under way %s', async (_case, hasCancelled, tellEnd) => {
    live.backend.rules.add({ method: 'GET', path: '^/round-aggregates\\?', status: 404, body: {} });
    await open();
    await play();
    live.backend.hubs.hole.troubles.delayMs = 500;
    const cancelling = cancelRound(round(), GameMenuCancel);
    await until(() => calls('ClientRoundCancelV2').length > 0, 'the cancel is sent');
    tellEnd();
    await cancelling;
    await until(() => results().length, 'the results open');
    expect(results()).toMatchObject([{ params: { hasCancelled } }]);
  });

  test('a cancel waits for a hub that is just coming back', async () => {
    await open();
    await play();
    live.backend.hubs.hole.drop();
    await until(
      () => HubConnectionManager.getInstance().connections.HoleHub?.hubConnection.state !== 'Connected',
    );
    await cancelRound(round(), GameMenuCancel);
    expect(calls('ClientRoundCancelV2')).toEqual([
      ['ClientRoundCancelV2', `robot-hole-1-${live.userId}`, false, GameMenuCancel],
    ]);
    expect(results()).toMatchObject([{ params: { hasCancelled: true } }]);
  });

  test('a cancel that is refused again and again: the round goes on, and the second try leaves it', async () => {
    await open();
    await play();
    const [running] = Object.values(live.backend.world.rounds);
    live.backend.rules.add({
      method: 'GET',
      path: '^/round-aggregates\\?',
      body: { ...running, id: 'round' },
    });
    live.backend.hubs.hole.troubles.rejectMethod = 'ClientRoundCancelV2';
    await act(() => cancelRound(round(), GameMenuCancel));
    expect(calls('ClientRoundCancelV2')).toHaveLength(2);
    expect(screen.result.current.notices.announcement?.desc).toMatch(/contact support/);
    act(() => closeAnnouncement(round()));
    expect(results()).toEqual([]);
    actions().tapForceDispatch(40);
    actions().onPutt();
    await until(() => calls('ClientPutt').length > 0, 'the round goes on');
    await act(() => cancelRound(round(), GameMenuCancel));
    expect(results()).toMatchObject([{ params: { hasCancelled: true } }]);
  });

  test('a refused cancel is reported without secrets, and the player leaves all the same', async () => {
    await open();
    await play();
    live.backend.hubs.hole.troubles.rejectMethod = 'ClientRoundCancelV2';
    await cancelRound(round(), GameMenuCancel);
    expect(results()).toMatchObject([{ params: { hasCancelled: true } }]);
    const [report] = simulatedDevice.calls('crashReports.notify');
    expect(JSON.stringify(report)).toMatch(/Rejected/);
    expect(JSON.stringify(report)).not.toMatch(/Bearer|access_token/);
  });

  test.each([
    ['with a result opens its results', 'broadcastNoActiveRound', [aPuttResult()], 1, 0],
    ['before the first putt has none, and leads home', 'broadcastNoActiveRound', [], 0, 1],
    ['by a failure before the first putt leads home, too', 'BroadcastResumeRoundOver', [], 0, 1],
  ])('a round that ended unheard %s', async (_case, method, found, opened, home) => {
    const openHome = jest.spyOn(NavigationService, 'resetToTab').mockReturnValue(true);
    const body = aRoundAggregate({ results: found });
    live.backend.rules.add({ method: 'GET', path: '^/round-aggregates/round', body });
    await open();
    push(method, {});
    await until(() => round().hasLeft, 'the player is led on');
    expect([results().length, openHome.mock.calls.length]).toEqual([opened, home]);
  });

  test.each([
    ['broadcastNoActiveRound'],
    ['BroadcastResumeCancelledRoundOver'],
    ['BroadcastResumeRoundOver', { cancelRoundDetails: { cancelRoundReason: AutoCancelFirstHole } }],
    ['BroadcastRoundCancelledv2', 'former', { cancelRoundReason: AdminCancelled }],
    ['BroadcastRoundCancelledv2', 'former', { cancelRoundReason: OpponentResigned }],
  ])(
    '%s of the round before ends nothing; without an answer it is looked up again',
    async (method, ...args) => {
      const path = '^/round-aggregates\\?';
      live.backend.rules.add({ method: 'GET', path, body: waiting() });
      live.backend.rules.add({ method: 'GET', path, status: 500, body: {}, times: 1 });
      await open();
      push(method, ...args);
      await until(() => lookUps().length > 1, 'it is looked up again');
      push('BroadcastReadyToPlay', ready());
      await reach(Playing);
      expect(round()).toMatchObject({ end: undefined, hasLeft: false });
      live.backend.rules.add({ method: 'GET', path, status: 404, body: {} });
      push(method, ...args);
      await until(() => round().end, 'this round is over, too');
    },
  );

  test('a first hole that was given away is explained before the results', async () => {
    await open();
    const over = { cancelRoundDetails: { cancelRoundReason: AutoCancelFirstHole }, isRefunded: true };
    push('BroadcastResumeRoundOver', over);
    await until(() => screen.result.current.notices.announcement, 'the player reads why');
    push('broadcastNoActiveRound');
    push('BroadcastXPosition', 1);
    await until(() => round().direction === 1, 'all is heard');
    expect(results()).toEqual([]);
  });
});

test('the time ran out: enough force putts, too little agrees to it', async () => {
  await open();
  await play();
  push('BroadcastHoleTimeoutPuttDecision');
  await until(() => calls('ClientAgreeToHoleTimeout').length > 0, 'it is agreed to');
  actions().tapForceDispatch(40);
  push('BroadcastHoleTimeoutPuttDecision');
  await until(() => calls('ClientPutt').length > 0, 'the putt is sent');
});

test.each([
  ['', async () => {}],
  [', also when it waited for the hub', keepHubAway],
])('a putt in the last moment goes out once%s', async (_case, loseHub) => {
  await open();
  await play();
  actions().tapForceDispatch(40);
  await loseHub();
  actions().onPutt();
  live.backend.hubs.hole.troubles.refuse = false;
  await until(isConnected, 'the hub is there');
  push('BroadcastHoleTimeoutPuttDecision');
  push('BroadcastXPosition', 1);
  await until(() => round().direction === 1, 'all is heard');
  await until(() => calls('ClientPutt').length > 0, 'the putt is sent');
  expect(round().numberOfPutts).toBe(1);
  expect(calls('ClientPutt')).toHaveLength(1);
  // Or a later absence would have it repeated.
  await until(() => !round().unheardPutt, 'it counts as heard');
});

test('a result that the next hole overtakes has its time bonus; repeated, it neither cheers nor stays longer', async () => {
  await open();
  await play();
  const result = aPuttResult({ timeBonus: 5 });
  push('BroadcastRoundAggregateSync', waiting({ holeQueue: { hole: holes[1] } }));
  push('BroadcastPuttCompletedv2', result);
  await until(() => state().showPuttResult, 'the result is shown');
  expect(state().currentPuttResultType).toBe(PuttResultTypeLocal.SwitchTriggered);
  const start = jest.spyOn(round().timers, 'start');
  push('BroadcastPuttCompletedv2', result);
  push('BroadcastXPosition', 1);
  await until(() => round().direction === 1, 'all is heard');
  expect(start.mock.calls.map(([name]) => name)).not.toContain('watchedResult');
});

test('a missing robot player, limits of 0 and messages of other rounds harm nothing', async () => {
  await open({ roundAggregate: aRoundAggregate({ robotViewers: null }) });
  await act(async () => {
    actions().onPutt();
    actions().onCompleteRoundStartCount();
  });
  push('BroadcastHoleTimeoutPuttDecision');
  push('BroadcastCVBallColorBonus', 'gold', 1);
  push('BroadcastFirstHoleQueueHealthCheck', 'other');
  push('BroadcastAppHealthCheck', 'round');
  await until(() => calls('ClientAcknowledgeAppHealthCheckv2').length > 0, 'the check is answered');
  expect(calls('ClientAckFirstHoleHealthCheck')).toEqual([]);
  expect(state().bonusBall).toBeUndefined();
  const robotPlayer = { ...atHole(1), roundId: null, timeoutSeconds: 0, minForce: null };
  push('BroadcastReadyToPlay', ready(1, { robotPlayer }));
  await reach(Playing);
  push('BroadcastPuttCompletedv2', aPuttResult({ roundId: 'other' }));
  push('BroadcastXPosition', 1);
  await until(() => round().direction === 1, 'all is heard');
  expect(state()).toMatchObject({ puttResults: [], showPuttResult: false });
  actions().tapForceDispatch(40);
  actions().onPutt();
  await until(() => calls('ClientPutt').length > 0, 'the putt is sent');
  expect(calls('ClientPutt')).toMatchObject([[{}, {}, { roundId: null, holeId: 'hole-1' }]]);
});

test('another network is told to the hub only while a putt is out', async () => {
  await open();
  await play();
  since = live.logLength();
  act(() => AppEventBus.publish(NetworkChangeEventType.onChange));
  actions().tapForceDispatch(40);
  actions().onPutt();
  await until(() => calls('ClientPutt').length > 0, 'the putt is sent');
  expect(calls('ClientAppForeground')).toEqual([]);
  act(() => AppEventBus.publish(NetworkChangeEventType.onChange));
  await until(() => calls('ClientAppForeground').length > 0, 'it asks where the round stands');
  // The picture comes back on the other network before the ball has stopped.
  const picture = { topGap: 0, webRTCLayout: { x: 0, y: 0, width: 390, height: 693 } };
  act(() => round().dispatch({ type: 'EVENT_webRTCLayout', payload: picture }));
  // The robot resets while the result is on show.
  push('BroadcastCurrentPutterForce', 15);
  push('BroadcastXPosition', 1);
  await until(() => round().direction === 1, 'the robot has told its force');
  expect(state().controlsVisible).toBe(false);
});

describe('the picture of a putt', () => {
  const shown = () => appStore.get(mediaProviderClientChannelsAtom).map(({ channel }) => channel);
  async function puttAndLoseChannel() {
    await openAndPutt();
    push('BroadcastCurrentWebRtcChannelsv2', {
      channels: [{ ...green, channel: 'next' }],
    });
    await until(() => shown().length === 2, 'the list has come');
  }

  test('stays until its result was seen, even when the backend withdraws it', async () => {
    await puttAndLoseChannel();
    push('BroadcastPuttCompletedv2', aPuttResult());
    await until(() => state().showPuttResult, 'the result is shown');
    expect(shown()).toEqual(['green', 'next']);
    await until(() => shown().length === 1, 'the result was seen');
    expect(shown()).toEqual(['next']);
  });

  test('is over with its result: the next hole keeps its own when its time runs out', async () => {
    await open();
    await play();
    actions().tapForceDispatch(40);
    actions().onPutt();
    push('BroadcastPuttCompletedv2', aPuttResult());
    await until(() => state().showPuttResult, 'the result is shown');
    await until(() => !round().timers.isRunning('channelLock'), 'the result was seen');
    push('BroadcastReadyToPlay', ready(2));
    await until(() => state().currentHoleMetadata?.holeNumber === 2, 'the next hole is played');
    push('BroadcastPuttCompletedv2', aPuttResult({ holeNumber: 2 }));
    await until(() => state().showPuttResult, 'its time is over');
    push('BroadcastCurrentWebRtcChannelsv2', { channels: [{ ...green, channel: 'next' }] });
    await until(() => shown().includes('next'), 'the list has come');
    expect(shown()).toEqual(['next']);
  });

  test('stays under a result that comes after a glance at another app', async () => {
    await openAndPutt();
    await leaveAndReturn();
    push('BroadcastPuttCompletedv2', aPuttResult());
    await until(() => state().showPuttResult, 'the result is shown');
    push('BroadcastCurrentWebRtcChannelsv2', { channels: [{ ...green, channel: 'next' }] });
    await until(() => shown().includes('next'), 'the list has come');
    expect(shown()).toEqual(['green', 'next']);
  });

  test('does not stand before that of the next hole after the app was away', async () => {
    await puttAndLoseChannel();
    await leaveAndReturn();
    expect(shown()).toEqual(['next']);
  });
});
