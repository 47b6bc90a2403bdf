/** @jest-environment ./standin/test/nodeEnvironment.js */
import type { HubConnection } from '@microsoft/signalr';
import { CancelRoundReasonEnumLocal, PuttResultTypeLocal } from '@/domain/LocalEnums';
import type { GoalHint } from '@/domain/records/hubs';
import type { PuttResult, RobotPlayer, RoundAggregate } from '@/domain/records/round';
import type { UserVideoReplay } from '@/domain/records/social';
import { until } from '../../test/until';
import { greenOf } from '../round/greens';
import { bestPutt } from '../round/putt';
import { startStandin } from '../startStandin';
import { courseId } from '../world/courses';
import { ask, connect, type Standin, signIn, upToDate } from './client';

/**
 * The server lasts for the whole file, while user, token and both connections are made anew for
 * each test. The helpers below read these variables when called, so after a reconnect they use the
 * new `hole`.
 */
let standin: Standin;
let userId: string;
let token: string;
let connection: HubConnection;
let hole: HubConnection;
/** Everything that the hole hub sent, unwrapped. */
let heard: { method: string; value: unknown }[];

/**
 * Only events named here are recorded and acknowledged by `joinHoleHub`; waiting through `all` for
 * one that is not listed would never succeed.
 */
const EVENTS = [
  'BroadcastReadyToPlay',
  'BroadcastRoundAggregateSync',
  'BroadcastNextHole',
  'BroadcastPuttCompletedv2',
  'BroadcastRoundCompleted',
  'BroadcastHintWithinRange',
  'BroadcastXPosition',
  'BroadcastHoleTimeLeftV2',
  'BroadcastHoleTimeoutPuttDecision',
  'BroadcastResumeRoundWithCourse',
  'BroadcastResumeRoundOver',
  'BroadcastRobotMessage',
  'BroadcastCurrentWebRtcChannelsv2',
  'BroadcastMyPlayingStatusV2',
  'BroadcastRoundCancelledv2',
];

const get = async (path: string) => (await ask(standin, 'GET', path, undefined, token)).body;
/**
 * Events of one kind in the order of arrival, so index 0 is the first since the last
 * `joinHoleHub`. The type is the caller's claim and is not checked.
 */
const all = <Value>(method: string) =>
  heard.filter((event) => event.method === method).map((event) => event.value as Value);

/**
 * Opens a new connection for the same user and forgets what the previous one heard, so indexes
 * into `all` begin at 0 again. Handlers are attached before `start`, so that nothing sent right
 * after connecting is missed.
 */
async function joinHoleHub() {
  heard = [];
  hole = connect(standin, 'hole', token);
  for (const method of EVENTS) {
    hole.on(method, (message) => {
      // Messages with an `ackId` are envelopes: the id is sent back and only the payload is kept.
      // A failed acknowledgement is ignored, because the connection may be stopping at that
      // moment.
      if (message?.ackId) hole.invoke('ClientAckMessage', message.ackId).catch(() => {});
      heard.push({ method, value: message?.ackId ? message.payload : message });
    });
  }
  // Kept apart from `EVENTS` because it needs an answer of its own. A first hole whose player does
  // not answer is cancelled, which the last test brings about by removing this handler.
  hole.on('BroadcastFirstHoleQueueHealthCheck', () => hole.invoke('ClientAckFirstHoleHealthCheck'));
  await hole.start();
  await hole.invoke('ClientConnectedv2', '00000000-0000-0000-0000-000000000000', 0);
}

beforeAll(async () => {
  standin = await startStandin({ pace: 0.05 });
});
// The order matters: the reset builds the world anew, the sign-in then adds the user to it, and
// the connections need that user's token.
beforeEach(async () => {
  await ask(standin, 'POST', '/_standin/reset');
  ({ userId, token } = await signIn(standin));
  connection = connect(standin, 'connection', token);
  await connection.start();
  await joinHoleHub();
});
afterEach(() => Promise.all([connection.stop(), hole.stop()]));
afterAll(() => standin.stop());

/**
 * Gives back the whole reply, so that tests can also look at refused starts.
 */
const start = (name: string) =>
  ask(standin, 'POST', '/rounds/start', { courseId: courseId(name), tournamentId: '' }, token);

/**
 * The hub calls for a turn name it by robot, hole and player, such as `r1-h1-p1`. Missing parts
 * become empty text, so nobody at all gives `--`.
 */
const groupOf = (player: RobotPlayer | null | undefined) =>
  [player?.robotId, player?.hole?.id, player?.playerId].join('-');

/** Plays the hole that the robot is ready for; `aimed` finds the line first. */
async function playHole(count: number, aimed: boolean) {
  // `count` is the number of holes already played since `joinHoleHub`, and it picks the matching
  // event of each kind: 0 waits for the first ready message, 1 for the second.
  const ready = await until(() => all<RoundAggregate>('BroadcastReadyToPlay')[count], `hole ${count + 1}`);
  const player = ready.robotPlayer;
  if (!player?.hole) throw new Error('Nobody is at the robot');
  const group = groupOf(player);
  await hole.invoke('ClientAddPlayerToGroup', group);
  await hole.invoke('ClientStartHoleTimeout', group, player.hole, player);
  const { aim } = bestPutt(greenOf(player.hole, ''));
  // Both kinds of putt pass the same direction below; an unaimed one leaves out this nudge and
  // takes a fixed force.
  if (aimed) await hole.invoke('ClientHandleAimNudge', group, aim);
  const hint = await until(() => all<GoalHint>('BroadcastHintWithinRange')[count]);
  // The middle of the hinted range, as a whole number: hints of 40 and 45 would give 42.5 and so
  // 43. The unaimed putt uses 15, which the tests count on to miss.
  const force = aimed ? Math.round((hint.minPowerHint + hint.maxPowerHint) / 2) : 15;
  await hole.invoke('ClientForceStop', group, force);
  await hole.invoke('ClientPutt', group, {
    force,
    direction: aim,
    roundId: ready.id,
    holeId: player.hole.id,
  });
  return until(() => all<PuttResult>('BroadcastPuttCompletedv2')[count], 'the result');
}

test('a whole round: queued, two holes, results, prizes, replays and an offer', async () => {
  // Listens before the round is started, since the message could otherwise arrive before anyone
  // waits for it.
  const queued = new Promise<RoundAggregate>((done) =>
    connection.on('BroadcastPlayerQueuedForFirstHole', ({ payload }) => done(payload)),
  );
  const plays = (await get('/_standin/state')).freePlays[userId].currentFreePlaysCount;
  expect((await start('Sunny Meadow')).status).toBe(200);
  const round = await queued;
  expect(round.id).toBe(round.round?.id);
  expect((await get('/_standin/state')).freePlays[userId].currentFreePlaysCount).toBe(plays - 1);
  // A second start is refused while the first round is still going on.
  expect((await start('Sunny Meadow')).body.errorCode).toBe('RoundsController-StartRound-E02');
  expect((await get(`/round-aggregates?userId=${userId}`)).id).toBe(round.id);

  const first = await playHole(0, true);
  expect(first).toMatchObject({
    resultType: PuttResultTypeLocal.SwitchTriggered,
    holeNumber: 1,
    points: 100,
  });
  await until(() => all('BroadcastReadyToPlay').length === 2);
  // The state between two holes: nobody is at the robot, and the queue already belongs to hole 2.
  // It is looked for among all aggregates, as others arrive before and after it.
  const next = { robotPlayer: null, robotViewers: [], holeQueue: expect.objectContaining({ holeNumber: 2 }) };
  expect(all('BroadcastRoundAggregateSync')).toContainEqual(expect.objectContaining(next));
  const second = await playHole(1, false);
  expect(second).toMatchObject({ resultType: PuttResultTypeLocal.Miss, points: 0 });

  const completed = await until(() => all<{ round: { id: string } }>('BroadcastRoundCompleted')[0]);
  expect(completed.round.id).toBe(round.id);
  // The player still looks at the last green.
  const [green] = standin.backend.rounds.channelsOfHole(second.holeId ?? '')?.channels ?? [];
  expect(standin.backend.rounds.look(green?.channel ?? '')).toMatchObject({
    layout: { holeNumber: 2 },
    result: { type: PuttResultTypeLocal.Miss },
  });
  // The set drops repeated dates and `sort` puts them in order, so equality demands that each
  // aggregate is strictly newer than the one before. Dates a, b, b would shrink to a, b and fail.
  const dates = all<RoundAggregate>('BroadcastRoundAggregateSync').map((one) => one.updatedDate);
  expect(dates).toEqual([...new Set(dates)].sort());

  // Once the round is completed, the user has no current aggregate any more.
  expect((await ask(standin, 'GET', `/round-aggregates?userId=${userId}`, undefined, token)).status).toBe(
    404,
  );
  await upToDate(standin);
  const result = await get(`/user-rounds/${userId}/${round.id}`);
  // The second hole was missed and adds nothing, so the total is the first hole's 100 points and
  // its time bonus, if any: a bonus of 10 would make 110.
  expect(result).toMatchObject({ points: 100 + (first.timeBonus ?? 0), progressionResult: { gainedXP: 1 } });
  expect(await get(`/user-prizes/v2/instant-win?userId=${userId}&roundId=${round.id}`)).toHaveLength(1);
  const replays: UserVideoReplay[] = await get(`/user-video-replays/user/${userId}/round/${round.id}`);
  const clips = await Promise.all(replays.map(({ replayUrl }) => fetch(replayUrl ?? '')));
  // One replay for each hole, in playing order. The clip is named after the outcome and the hole
  // number, so a hole in one and a miss at the second give these two files.
  expect(clips.map(({ status, url }) => [status, url.split('/').at(-1)])).toEqual([
    [200, 'holed-1.mp4'],
    [200, 'missed-2.mp4'],
  ]);
  expect((await get(`/round-continues/request/${round.id}`)).continueOffer).toBeTruthy();
  expect((await ask(standin, 'POST', `/round-continues/accept/${round.id}`, null, token)).status).toBe(200);
  // Accepting the offer brings the player back to the robot; two ready messages came from the
  // holes already played, so the third is the new one.
  await until(() => all('BroadcastReadyToPlay').length === 3);
});

test('a German reads results and balance in German', async () => {
  // Changes the world directly in memory instead of through a patch. If the user were missing,
  // `Object.assign` would fill a throwaway object and the checks below would fail.
  const { users, dataStates } = standin.backend.world;
  Object.assign(users[userId] ?? {}, { languageCode: 'de' });
  Object.assign(dataStates[userId] ?? {}, { userCurrency: { currentTotal: 123_521 } });
  const { body: price } = await ask(standin, 'POST', '/match-requests/v2/price', {}, token);
  // German groups thousands with a dot, so 123521 reads 123.521. The pattern leaves open what
  // stands before the number.
  expect(price.totalUserCurrencyDisplayText).toMatch(/ 123\.521 Tokens$/);
  await start('Sunny Meadow');
  expect((await playHole(0, false)).resultMessageArray).toEqual(['So', 'knapp!']);
});

test('a player who lets the time run out is asked, and the hole counts as timed out', async () => {
  await start('Backyard Green');
  const ready = await until(() => all<RoundAggregate>('BroadcastReadyToPlay')[0]);
  const group = groupOf(ready.robotPlayer);
  await hole.invoke('ClientAddPlayerToGroup', group);
  await hole.invoke('ClientStartHoleTimeout', group, ready.robotPlayer?.hole, ready.robotPlayer);
  // No putt is sent after the timer has started, so the hub asks what should happen. The hole gets
  // its timed-out result after the player agrees.
  await until(() => all('BroadcastHoleTimeoutPuttDecision').length, 'the decision');
  await hole.invoke('ClientAgreeToHoleTimeout', ready.robotPlayer?.hole?.id);
  const result = await until(() => all<PuttResult>('BroadcastPuttCompletedv2')[0]);
  expect(result.resultType).toBe(PuttResultTypeLocal.TimedOut);
});

test('a player who comes back hears where the round stands; one who gives up before the putt is repaid', async () => {
  const tokens = async () => (await get('/_standin/state')).dataStates[userId].userCurrency.currentTotal;
  const before = await tokens();
  await start('Frozen Lake');
  // This course costs 5 tokens. The cancellation at the end of the test must bring back exactly
  // these.
  expect(await tokens()).toBe(before - 5);
  await until(() => all('BroadcastReadyToPlay').length);
  // The old connection is stopped first, and `joinHoleHub` empties `heard`, so the resume message
  // found below can only have come to the new one.
  await hole.stop();
  await joinHoleHub();
  const resumed = await until(
    () => all<{ roundAggregate: RoundAggregate }>('BroadcastResumeRoundWithCourse')[0],
  );
  expect(resumed.roundAggregate.robotPlayer?.isReady).toBe(true);
  // No putt has been played yet, which is the condition for getting the tokens back.
  await hole.invoke('ClientRoundCancelV2', '', false, 2);
  await until(() => all('BroadcastRoundCancelledv2').length);
  expect(await tokens()).toBe(before);
});

test('the next hole is ready with the result, and a new connection is told of the round before', async () => {
  await start('Sunny Meadow');
  await playHole(0, false);
  await until(() => all('BroadcastReadyToPlay').length === 2);
  // The result is still being read, so the camera stays with it.
  const { robotPlayer } = all<RoundAggregate>('BroadcastReadyToPlay')[1] ?? {};
  // The second ready message names the next hole, and its channel is looked up; the picture there
  // must still show hole 1.
  const [green] = standin.backend.rounds.channelsOfHole(robotPlayer?.hole?.id ?? '')?.channels ?? [];
  expect(standin.backend.rounds.look(green?.channel ?? '')?.layout.holeNumber).toBe(1);
  const events = heard.map(({ method }) => method);
  // Looks at the event directly before the first one of the given kind. A kind that never came
  // would also give false, but `playHole` has already waited for both.
  const aggregateIsFirst = (method: string) =>
    events[events.indexOf(method) - 1] === 'BroadcastRoundAggregateSync';
  expect(['BroadcastReadyToPlay', 'BroadcastPuttCompletedv2'].map(aggregateIsFirst)).toEqual([true, false]);

  await hole.invoke('ClientRoundCancelV2', '', false, 2);
  // The first round is given up and a second one started before reconnecting, so the new
  // connection has two things to hear: that the former is over and where the latter stands.
  await start('Sunny Meadow');
  await hole.stop();
  await joinHoleHub();
  await until(() => all('BroadcastResumeRoundOver').length && all('BroadcastResumeRoundWithCourse').length);
});

test('behind others a player waits, and the fast lane leads past them', async () => {
  await ask(standin, 'PATCH', '/_standin/state', {
    courseCrowds: { [courseId('Frozen Lake')]: { queued: 500 } },
  });
  await start('Frozen Lake');
  await hole.invoke('ClientGetMyPlayingStatusV4', {});
  const status = await until(() => all<{ callerPosition: number }>('BroadcastMyPlayingStatusV2')[0]);
  // The status comes as an event, not as the result of the call. The bound lies well below the 500
  // who were put in the queue, so the test does not depend on the exact place.
  expect(status.callerPosition).toBeGreaterThan(400);
  const { id } = await get(`/round-aggregates?userId=${userId}`);
  const joinFastLane = () => ask(standin, 'POST', '/rounds/join-priority-queue', id, token);
  expect((await joinFastLane()).status).toBe(200);
  // Sold once to a round.
  expect((await joinFastLane()).status).toBe(400);
  // With hundreds in front, the turn arriving within the time that `until` allows is what shows
  // that the fast lane works.
  await until(() => all('BroadcastReadyToPlay').length, 'the turn');
});

test('who comes in the middle of a turn hears whose it is', async () => {
  await start('Sunny Meadow');
  await until(() => all('BroadcastReadyToPlay').length, 'the turn');
  const players: unknown[] = [];
  // This message comes over the connection hub, not the hole hub, so `heard` does not hold it. The
  // handler is attached before the question is asked.
  connection.on('BroadcastPuttRobotStatusToWatchCameraGroupV2', (_status, _name, id) => players.push(id));
  const { robotId } = standin.backend.world.courses[courseId('Sunny Meadow')]?.watchCameras?.[0] ?? {};
  await connection.invoke('ClientGetCurrentPuttRobotStatus', robotId);
  await until(() => players.length, 'the player');
  expect(players[0]).toBe(userId);
});

test('a robot that is switched off leaves everything to pushed messages', async () => {
  const { watchCameras } = (await get('/_standin/state')).courses[courseId('Backyard Green')];
  // Switched off before the round starts, so that the robot has no chance to act on it.
  await ask(standin, 'POST', '/_standin/robots', { robotId: watchCameras[0].robotId, auto: false });
  expect((await start('Backyard Green')).status).toBe(200);
  await hole.invoke('ClientGetMyPlayingStatusV4', {});
  // That nothing comes cannot be polled for, so the test waits a fixed 400 ms. Even the question
  // about the playing status stays unanswered.
  await new Promise((done) => setTimeout(done, 400));
  expect(heard).toEqual([]);
  await ask(standin, 'POST', '/_standin/robots', { robotId: watchCameras[0].robotId, auto: true });
  // The round was kept while the robot was off: switching it on brings the turn without another
  // start.
  await until(() => all('BroadcastReadyToPlay').length);
});

test('a round that is not paid for does not start', async () => {
  await ask(standin, 'PATCH', '/_standin/state', {
    dataStates: { [userId]: { userCurrency: { currentTotal: 1 } } },
  });
  // One token does not cover the price of 5. The refusal must also leave no round behind in the
  // state.
  expect((await start('Frozen Lake')).status).toBe(400);
  expect((await get('/_standin/state')).rounds).toEqual({});
});

test('a first hole whose player answers nothing is cancelled and repaid', async () => {
  // Takes away the answer that `joinHoleHub` set up, and does so before the start, so that no
  // check is answered.
  hole.off('BroadcastFirstHoleQueueHealthCheck');
  await start('Frozen Lake');
  const over = await until(() => all<{ isRefunded: boolean }>('BroadcastResumeRoundOver')[0]);
  expect(over).toMatchObject({
    isRefunded: true,
    cancelRoundDetails: { cancelRoundReason: CancelRoundReasonEnumLocal.AutoCancelFirstHole },
  });
  // The cancellation comes before the turn, so the player was never called to the robot.
  expect(all('BroadcastReadyToPlay')).toEqual([]);
});
