import { LogLevel } from '@microsoft/signalr';
import { AppEventBus, type AppTopic, ConnectionHubEventType } from '@/domain/AppEventBus';
import { appStore } from '@/domain/atoms/appStore';
import { isHoleHubLostAtom } from '@/domain/atoms/realtime';
import { StorageHelper } from '@/services/storage';
import { startLiveBackend } from '../../test/liveBackend';
import { until } from '../../test/until';
import { ConnectionHub } from './ConnectionHub';
import { HoleHub } from './HoleHub';
import { MultiplayerHub } from './MultiplayerHub';
import { clientLogger, SignalRHub } from './SignalRHub';
import { WebRTCSignallingHub } from './WebRTCSignallingHub';

let live: Awaited<ReturnType<typeof startLiveBackend>>;
type Startable = { build(): unknown; start(): Promise<unknown>; stop(): Promise<void> };
const started: Startable[] = [];

beforeAll(async () => {
  live = await startLiveBackend();
});
// Failures are part of the game here.
beforeEach(() => void jest.spyOn(console, 'error').mockImplementation(() => {}));
afterEach(async () => {
  jest.restoreAllMocks();
  for (const hub of started.splice(0)) await hub.stop();
  live.backend.hubs.connection.troubles.refuse = false;
});
afterAll(() => live.stop());

function built<Hub extends Startable>(hub: Hub) {
  hub.build();
  started.push(hub);
  return hub;
}

/** The connection hub with short waits between its tries. */
const hastyHub = (maxRetries = 200) =>
  built(new SignalRHub(new ConnectionHub().url, ConnectionHubEventType, {}, 2500, 20, maxRetries));

function hear(topics: AppTopic[]) {
  const heard: [AppTopic, unknown][] = [];
  const ends = topics.map((topic) => AppEventBus.on(topic, (payload) => heard.push([topic, payload])));
  return { heard, end: () => ends.forEach((end) => void end()) };
}

test('calls made before the connection go out in order, diagnostics never', async () => {
  live.backend.hubs.connection.troubles.refuse = 2;
  const since = live.logLength();
  const hub = hastyHub();
  const connected = hub.start();
  for (const method of ['ClientJoinCourseGroup', 'ClientPing', 'ClientLogInfo', 'ClientJoinChatGroup'])
    expect(await hub.invoke(method, method)).toBeUndefined();
  hub.invoke('NoSuchMethod');
  hub.invoke('ClientRecordQualityStatistics');

  expect(await connected).toBe(true);
  await until(() => live.calls('connection', since).length === 3, 'the calls arrive');
  expect(live.calls('connection', since)).toEqual([
    ['ClientJoinCourseGroup', 'ClientJoinCourseGroup'],
    ['ClientJoinChatGroup', 'ClientJoinChatGroup'],
    ['NoSuchMethod'],
  ]);
  expect(hub.retryCount).toBe(0);
  expect(await hub.start()).toBe(false);
});

test('gives up after its retries, and later tries only once', async () => {
  live.backend.hubs.connection.troubles.refuse = 1000;
  const hub = hastyHub(3);
  expect(await hub.start()).toBe(false);
  expect(live.backend.hubs.connection.troubles.refuse).toBe(996);
  expect(await hub.start()).toBe(false);
  expect(live.backend.hubs.connection.troubles.refuse).toBe(995);
});

test('a stop between two tries ends them for all callers', async () => {
  live.backend.hubs.connection.troubles.refuse = 1;
  const hub = built(new ConnectionHub());
  const results = [hub.start(), hub.start()];
  await until(() => hub.retryCount === 1, 'the first try fails');
  await hub.stop();
  expect(await Promise.all(results)).toEqual([undefined, undefined]);
  expect(live.backend.hubs.connection.clients.size).toBe(0);
});

test.each([
  ['after a reconnect', 0],
  ['after an end with an error', 1],
])('%s the playing group comes first, then the hole group and queued calls', async (_case, failures) => {
  const hub = built(new HoleHub());
  await hub.start();
  await hub.clientAddPlayerToGroup('robot-hole-player');
  await hub.clientAddPlayerToHoleGroup('hole');
  await until(
    () => live.calls('hole').some(([method]) => method === 'ClientConnectedv2'),
    'it has introduced itself',
  );

  const since = live.logLength();
  live.backend.hubs.hole.troubles.failures = failures;
  live.backend.hubs.hole.drop();
  await until(() => hub.hubConnection.state === 'Reconnecting', 'the loss is noticed');
  hub.clientSpeedAimStop('robot-hole-player');
  hub.clientForceStop('robot-hole-player', 40);
  const sent = () => live.calls('hole', since).map(([method]) => method);
  await until(() => new Set(sent()).size === 5, 'everything is sent');
  const methods = sent();
  const inOrder = (...names: string[]) => names.map((name) => methods.indexOf(name));
  for (const order of [
    inOrder('ClientAddPlayerToGroup', 'ClientAddPlayerToHoleGroup'),
    inOrder('ClientAddPlayerToGroup', 'ClientSpeedAimStop', 'ClientForceStop'),
  ]) {
    expect(order).not.toContain(-1);
    expect(order).toEqual([...order].sort((one, other) => one - other));
  }
  expect(methods.filter((method) => method !== 'ClientConnectedv2')).toHaveLength(4);
});

test('a hub that the server has ended for good comes back with the next call alone, and into its group', async () => {
  const hub = built(new HoleHub());
  await hub.start();
  await hub.clientAddPlayerToGroup('robot-hole-player');
  for (const client of live.backend.hubs.hole.clients) client.close();
  await until(() => hub.hubConnection.state === 'Disconnected', 'the end is noticed');

  const since = live.logLength();
  hub.clientPing();
  expect(hub.hubConnection.state).toBe('Disconnected');
  hub.clientForceStop('robot-hole-player', 40);
  const methods = () => live.calls('hole', since).map(([method]) => method);
  await until(() => methods().includes('ClientForceStop'), 'the call arrives');
  expect(methods().filter((method) => method !== 'ClientConnectedv2')).toEqual([
    'ClientAddPlayerToGroup',
    'ClientForceStop',
  ]);
});

test('a change of network replaces a socket that only looks alive: groups first, then the calls, none twice', async () => {
  const hub = built(new HoleHub());
  await hub.start();
  await hub.clientAddPlayerToGroup('robot-hole-player');
  const [dead] = live.backend.hubs.hole.clients;
  live.backend.hubs.hole.troubles.silent = true;
  const putt = hub.invoke('ClientPutt', 'robot-hole-player', { force: 50 }).catch((error: Error) => error);
  await until(() => live.calls('hole').some(([method]) => method === 'ClientPutt'), 'the putt is on its way');

  live.backend.hubs.hole.troubles.silent = false;
  const since = live.logLength();
  hub.reconnect();
  hub.clientSpeedAimStop('robot-hole-player');
  hub.clientForceStop('robot-hole-player', 40);
  expect(await putt).toBeInstanceOf(Error);
  await until(() => live.calls('hole', since).length >= 4, 'everything is sent');
  const methods = live.calls('hole', since).map(([method]) => method);
  expect(methods.filter((method) => method !== 'ClientConnectedv2')).toEqual([
    'ClientAddPlayerToGroup',
    'ClientSpeedAimStop',
    'ClientForceStop',
  ]);
  await until(() => live.backend.hubs.hole.clients.size === 1, 'the former socket is closed');
  expect([...live.backend.hubs.hole.clients][0]).not.toBe(dead);
});

test('a socket that answers nothing any more is replaced, and its groups are joined again', async () => {
  const hub = built(new HoleHub());
  await hub.start();
  await hub.clientAddPlayerToGroup('robot-hole-player');
  live.backend.hubs.hole.troubles.silent = true;
  const ping = hub.clientPing().catch((error: Error) => error);
  const since = live.logLength();
  const dead = hub.hubConnection;
  await until(() => hub.hubConnection !== dead, 'the silence is noticed');
  expect(appStore.get(isHoleHubLostAtom)).toBe(true);
  live.backend.hubs.hole.troubles.silent = false;
  expect(await ping).toBeInstanceOf(Error);
  hub.reconnect();
  const joins = () => live.calls('hole', since).filter(([method]) => method === 'ClientAddPlayerToGroup');
  await until(() => joins().length > 0, 'the group is joined');
  expect(appStore.get(isHoleHubLostAtom)).toBe(false);
});

test('a hub whose session token is refused signs in again', async () => {
  const { id, userToken } = live.backend.world.users[live.userId] ?? {};
  StorageHelper.setUser({ id: id ?? '' });
  StorageHelper.setUserToken(userToken ?? '');
  StorageHelper.setToken({ bearerToken: 'gone', expiresMilliseconds: 86_400_000 });
  const hub = built(new HoleHub());
  expect(await hub.start()).toBe(true);
  expect(StorageHelper.getToken()).not.toBe('gone');
});

test('a change of network does not wait for the answer to a try on the former one', async () => {
  live.backend.rules.add({
    id: 'lost',
    method: 'POST',
    path: '^/hubs/multiplayer/negotiate',
    hold: true,
    times: 1,
  });
  const hub = built(new MultiplayerHub());
  const connected = hub.start();
  hub.clientCancelMatchRequest();
  await until(() => hub.hubConnection.state === 'Connecting', 'it tries');
  const since = live.logLength();
  hub.reconnect();
  expect(await connected).toBe(true);
  await until(() => live.calls('multiplayer', since).length, 'the call arrives');
  live.backend.rules.release('lost');
});

test('a greeting that gets no answer is soon tried again', async () => {
  jest.useFakeTimers();
  const greet = jest.spyOn(globalThis, 'fetch').mockImplementation(
    (_url, options) =>
      new Promise((_resolve, reject) => {
        options?.signal?.addEventListener('abort', () => reject(new Error('stopped')));
      }),
  );
  const hub = built(new ConnectionHub());
  void hub.start();
  await jest.advanceTimersByTimeAsync(20_000);
  expect(greet).toHaveBeenCalledTimes(2);
  await Promise.all([hub.stop(), jest.advanceTimersByTimeAsync(20_000)]);
  jest.useRealTimers();
});

test('a message is acknowledged before its handler runs, even one that fails', async () => {
  const hub = built(new ConnectionHub());
  await hub.start();
  const since = live.logLength();
  const order: string[] = [];
  const invoke = jest
    .spyOn(hub, 'invoke')
    .mockImplementation(async (method, id) => order.push(`${method} ${id}`));
  const end = AppEventBus.on(ConnectionHubEventType.handleResumeRound, ({ id }) => {
    order.push(`handled ${id}`);
    throw new Error('a broken screen');
  });
  live.push('connection', 'BroadcastResumeRound', { ackId: 'x', payload: { id: 'round' } });
  await until(() => order.length === 2, 'it is handled');
  expect(order).toEqual(['ClientAckMessage x', 'handled round']);
  end();
  invoke.mockRestore();

  live.push('connection', 'BroadcastResumeRound', { ackId: 'y', payload: null });
  await until(() => live.calls('connection', since).length, 'the acknowledgement arrives');
  expect(live.calls('connection', since)).toEqual([['ClientAckMessage', 'y']]);
});

test('an older list of video channels is acknowledged and dropped; one of the same date passes', async () => {
  const hub = built(new HoleHub());
  await hub.start();
  const { heard, end } = hear(['HoleHub_broadcastCurrentWebRtcChannelsv2']);
  const since = live.logLength();
  const lists = [
    { createdDate: '2026-01-01T12:00:00Z', channels: [] },
    { createdDate: '2026-01-01T13:59:59+02:00', channels: [] },
    { createdDate: '2026-01-01T12:00:00.000Z', channels: [] },
    { channels: [] },
    { createdDate: '2020-01-01T00:00:00Z', channels: [] },
  ];
  for (const [ackId, payload] of lists.entries())
    live.push('hole', 'BroadcastCurrentWebRtcChannelsv2', { ackId: `${ackId + 1}`, payload });
  const acknowledged = () => live.calls('hole', since).filter(([method]) => method === 'ClientAckMessage');
  await until(() => acknowledged().length === lists.length, 'all are acknowledged');
  expect(heard.map(([, list]) => list)).toEqual([lists[0], lists[2], lists[3], lists[4]]);
  end();
});

const round = { id: 'round' };
test.each<[keyof typeof live.backend.hubs, () => Startable, string, unknown[], AppTopic, unknown]>([
  [
    'connection',
    () => new ConnectionHub(),
    'BroadcastPlayerQueuedForFirstHole',
    [round],
    'ConnectionHub_handlePlayerQueuedForFirstHole',
    round,
  ],
  [
    'connection',
    () => new ConnectionHub(),
    'BroadcastChatMessagesV2',
    [[], true],
    'ConnectionHub_broadcastChatMessages',
    { chatMessages: [], isReplay: true },
  ],
  [
    'connection',
    () => new ConnectionHub(),
    'BroadcastPuttRobotStatusToWatchCameraGroupV2',
    [3, {}, null],
    'ConnectionHub_broadcastPuttRobotStatusToWatchCameraGroup',
    { status: 3, inControlUserDisplay: {}, inControlUserId: null },
  ],
  ['hole', () => new HoleHub(), 'BroadcastNoActiveRound', [], 'HoleHub_broadcastNoActiveRound', undefined],
  [
    'hole',
    () => new HoleHub(),
    'BroadcastPuttCompletedv2',
    [{ ackId: 'a', payload: { points: 5 } }],
    'HoleHub_broadcastPuttCompleted',
    { points: 5 },
  ],
  [
    'hole',
    () => new HoleHub(),
    'BroadcastRoundCompleted',
    [{ ackId: 'a', payload: { round, message: 'Done', extra: 1 } }],
    'HoleHub_broadcastRoundCompleted',
    { round, message: 'Done' },
  ],
  [
    'hole',
    () => new HoleHub(),
    'BroadcastRoundCancelledOnErrorv2',
    ['Oh', 7, 'id'],
    'HoleHub_broadcastRoundCancelledOnError',
    { message: 'Oh', cancelRoundReason: 7, roundId: 'id' },
  ],
  [
    'multiplayer',
    () => new MultiplayerHub(),
    'BroadcastMatchmakingStarted',
    ['extra'],
    'MultiplayerHub_broadcastMatchMakingStart',
    undefined,
  ],
  [
    'multiplayer',
    () => new MultiplayerHub(),
    'BroadcastMatchCancelledv2',
    [{ ackId: 'a', payload: 1 }],
    'MultiplayerHub_broadcastMatchCancelledv2',
    { ackId: 'a', payload: 1 },
  ],
  [
    'webrtc-signalling',
    () => new WebRTCSignallingHub(),
    'BroadcastChannelFull',
    ['green-1'],
    'WebrtcSignallingHub_broadcastChannelFull',
    'green-1',
  ],
])('%s hub: %#. %s is published under its topic', async (name, makeHub, method, args, topic, payload) => {
  const hub = built(makeHub());
  await hub.start();
  const { heard, end } = hear([topic]);
  live.push(name, method, ...args);
  await until(() => heard.length, 'it is heard');
  expect(heard).toEqual([[topic, payload]]);
  end();
});

test('the connection library does not log the token in an address', () => {
  clientLogger.log(
    LogLevel.Error,
    "Failed at wss://host/hubs/hole?id=1&access_token=secret. Also 'x?access_token=secret'",
  );
  const written = jest.mocked(console.error).mock.calls.flat().join(' ');
  expect(written).toMatch('Failed at wss://host/hubs/hole');
  expect(written).not.toMatch('secret');
});
