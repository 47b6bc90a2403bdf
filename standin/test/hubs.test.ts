/** @jest-environment ./standin/test/nodeEnvironment.js */
import { HubConnectionState } from '@microsoft/signalr';
import { PuttRobotStatusEnum } from '@/domain/LocalEnums';
import { until } from '../../test/until';
import { startStandin } from '../startStandin';
import { guid } from '../world/guid';
import { ask, connect, type Standin, signIn } from './client';

let standin: Standin;
let token: string;
let userId: string;

beforeAll(async () => {
  standin = await startStandin();
});
beforeEach(async () => {
  await ask(standin, 'POST', '/_standin/reset');
  ({ token, userId } = await signIn(standin));
});
afterAll(() => standin.stop());

const trouble = (change: object) => ask(standin, 'POST', '/_standin/hubs', { hub: 'connection', ...change });
const connections = async () => (await ask(standin, 'GET', '/_standin/connections')).body;

test.each(['connection', 'hole', 'multiplayer', 'webrtc-signalling'])(
  'the %s hub greets a signed-in client and refuses others',
  async (hub) => {
    await expect(connect(standin, hub, 'made-up').start()).rejects.toThrow('401');
    const connection = connect(standin, hub, token);
    const greeted = jest.fn();
    connection.on('BroadcastCallerHubConnected', greeted);
    await connection.start();
    await until(() => greeted.mock.calls.length, 'the greeting');
    await expect(connection.invoke('NoSuchMethod')).rejects.toThrow('Method does not exist');
    await connection.stop();
  },
);

test('a dropped client comes back without its groups', async () => {
  const connection = connect(standin, 'connection', token);
  await connection.start();
  await connection.invoke('ClientJoinCourseGroup', 'a-course');
  const [before] = await connections();
  expect(before).toMatchObject({ hub: 'connection', userId, groups: ['a-course'] });
  await trouble({ drop: true });
  const after = await until(async () => (await connections())[0]);
  expect(after.connectionId).not.toBe(before.connectionId);
  expect(after.groups).toEqual([]);
  await connection.stop();
});

test('troubles: refused tries, a rejected method, late answers, silence', async () => {
  await trouble({ refuse: 1 });
  const connection = connect(standin, 'connection', token);
  await expect(connection.start()).rejects.toThrow('503');
  await connection.start();

  await trouble({ rejectMethod: 'ClientPing' });
  await expect(connection.invoke('ClientPing')).rejects.toThrow('Rejected');
  await trouble({ rejectMethod: '', delayMs: 300 });
  const sentAt = Date.now();
  await connection.invoke('ClientPing');
  expect(Date.now() - sentAt).toBeGreaterThanOrEqual(290);

  await trouble({ delayMs: 0, silent: true });
  const answered = jest.fn();
  connection.invoke('ClientPing').then(answered, () => {});
  await until(
    async () =>
      (await ask(standin, 'GET', '/_standin/log')).body.filter(
        (entry: { method: string }) => entry.method === 'ClientPing',
      ).length === 3,
  );
  expect(answered).not.toHaveBeenCalled();

  const late = connect(standin, 'connection', token);
  const greeting = late.start();
  const refused = expect(greeting).rejects.toThrow();
  await until(() => standin.backend.hubs.connection.connected.size === 2);
  await ask(standin, 'POST', '/_standin/reset');
  await refused;
  await connection.stop();
});

test('an answer tells how things stood at the question, and news overtake it', async () => {
  const connection = connect(standin, 'connection', token);
  const courseId = Object.keys(standin.backend.world.courses)[0] ?? '';
  const robotId = standin.backend.rounds.robotOf(courseId);
  const statuses: unknown[] = [];
  connection.on('BroadcastPuttRobotStatusToWatchCameraGroupV2', (status) => statuses.push(status));
  await connection.start();
  await connection.invoke('ClientJoinCourseGroup', courseId);
  await connection.invoke('ClientGetCurrentPuttRobotStatus', robotId);
  standin.backend.rounds.desk(robotId).robot.setStatus(PuttRobotStatusEnum.InUse);
  await until(() => statuses.length === 2, 'the news and the answer');
  expect(statuses).toEqual([PuttRobotStatusEnum.InUse, PuttRobotStatusEnum.Ready]);
  await connection.stop();
});

test('a client that leaves is only seen gone after the close delay', async () => {
  const connection = connect(standin, 'connection', token);
  await connection.start();
  await trouble({ closeDelayMs: 200 });
  await connection.stop();
  expect(await connections()).toHaveLength(1);
  await until(async () => (await connections()).length === 0);
});

test('a push reaches those it is addressed to, as given', async () => {
  const other = await signIn(standin);
  const [mine, theirs] = [connect(standin, 'hole', token), connect(standin, 'hole', other.token)];
  const heard: unknown[] = [];
  mine.on('BroadcastXPosition', (...args) => heard.push(['mine', ...args]));
  theirs.on('BroadcastXPosition', (...args) => heard.push(['theirs', ...args]));
  await Promise.all([mine.start(), theirs.start()]);
  await theirs.invoke('ClientAddPlayerToGroup', 'green');
  const push = (to: object, value: number) =>
    ask(standin, 'POST', '/_standin/push', {
      hub: 'hole',
      method: 'BroadcastXPosition',
      args: [value],
      ...to,
    });
  await push({ userId }, 1);
  await push({ group: 'green' }, 2);
  await until(() => heard.length === 2);
  await push({}, 3);
  await until(() => heard.length === 4);
  expect(heard.slice(0, 2)).toEqual(
    expect.arrayContaining([
      ['mine', 1],
      ['theirs', 2],
    ]),
  );
  await Promise.all([mine.stop(), theirs.stop()]);
});

test('a message that is too large ends the connection, not the hub', async () => {
  const connection = connect(standin, 'webrtc-signalling', token);
  const closed = jest.fn();
  connection.onreconnecting(closed);
  await connection.start();
  connection.invoke('ClientLogInfo', 'x'.repeat(300_000)).catch(() => {});
  await until(() => closed.mock.calls.length);
  await until(() => connection.state === HubConnectionState.Connected);
  await connection.stop();
});

test('the signalling hub introduces a phone to a hole computer and carries their messages', async () => {
  const [phone, hole] = [
    connect(standin, 'webrtc-signalling', token),
    connect(standin, 'webrtc-signalling', token),
  ];
  const toPhone: Record<string, never>[] = [];
  const toHole: Record<string, never>[] = [];
  phone.on('BroadcastAddPeer', (peer) => toPhone.push(peer));
  phone.on('BroadcastSessionDescription', (message) => toPhone.push(message));
  phone.on('BroadcastRemovePeer', (message) => toPhone.push(message));
  hole.on('BroadcastAddPeer', (peer) => toHole.push(peer));
  await Promise.all([phone.start(), hole.start()]);
  await ask(standin, 'POST', '/_standin/video', { channel: 'test', offerFrom: 'hole', simulated: false });
  await hole.invoke('ClientJoin', 'test', { ClientType: 2 });
  await phone.invoke('ClientJoin', 'test', { ClientType: 1 });
  await until(() => toPhone.length && toHole.length);
  expect(toPhone[0]).toMatchObject({
    userdata: { clientType: 2 },
    should_create_offer: false,
    channel: 'test',
  });
  expect(toHole[0]).toMatchObject({ userdata: { clientType: 1 }, should_create_offer: true });

  const session_description = { type: 'offer', sdp: 'v=0' };
  const phoneId = toHole[0]?.peerId;
  await hole.invoke('ClientRelaySessionDescription', {
    peerId: phoneId,
    session_description,
    channel: 'test',
  });
  await until(() => toPhone.length === 2);
  expect(toPhone[1]).toEqual({ peerId: toPhone[0]?.peerId, session_description, channel: 'test' });
  await hole.stop();
  await until(() => toPhone.length === 3);
  await phone.stop();
});

test('watchers bet on a putt and share the pot', async () => {
  const connection = connect(standin, 'connection', token);
  const heard: Record<string, unknown[]> = {};
  for (const method of [
    'PredictionSummary',
    'UserPredictionSuccess',
    'UserPredictionError',
    'WinPrediction',
  ]) {
    connection.on(`Broadcast${method}`, (payload) => {
      heard[method] = [...(heard[method] ?? []), payload];
    });
  }
  const { predictions, world } = standin.backend;
  const tokens = () => world.dataStates[userId]?.userCurrency?.currentTotal ?? 0;
  const before = tokens();
  await connection.start();
  await connection.invoke('ClientJoinPredictionGroup', 'WatchCam:1');
  predictions.start('WatchCam:1', 'somebody');
  const summary = await until(() => heard.PredictionSummary?.[0] as { id: string } | undefined);
  const choice = { predictionId: summary.id, isStaked: true, predictedOutcome: 2 };
  await connection.invoke('ClientAddUserPrediction', choice);
  expect(tokens()).toBe(before - 5);
  predictions.close('WatchCam:1');
  await connection.invoke('ClientAddUserPrediction', choice);
  predictions.complete('WatchCam:1', true);
  await until(() => heard.WinPrediction && heard.UserPredictionError);
  expect(heard).toMatchObject({
    UserPredictionSuccess: [{ predictedOutcome: 2 }],
    UserPredictionError: [{}],
    WinPrediction: [{ tokenPayout: 5, totalWinners: 1 }],
  });
  expect(tokens()).toBe(before);
  await connection.stop();
});

test('a gift that one player took is still there for the next', async () => {
  const [taker, other] = [token, (await signIn(standin)).token].map((one) =>
    connect(standin, 'connection', one),
  );
  const productId = guid('product:Daily Gift');
  const isThereFor = async (connection: typeof taker) => {
    const answer = new Promise<{ id: string; isUnlocked: boolean }[]>((resolve) =>
      connection?.on('BroadcastSuccessfulGetProducts', resolve),
    );
    await connection?.start();
    if (connection === taker) await connection?.invoke('ClientSendPendingTransactionV2', { productId });
    await connection?.invoke('ClientGetProducts');
    return (await answer).find(({ id }) => id === productId)?.isUnlocked;
  };
  expect(await isThereFor(taker)).toBe(false);
  expect(await isThereFor(other)).toBe(true);
  await Promise.all([taker?.stop(), other?.stop()]);
});
