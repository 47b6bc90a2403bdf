/** @jest-environment ./standin/test/nodeEnvironment.js */
import type { HubConnection } from '@microsoft/signalr';
import {
  MultiplayerMatchStatusLocal,
  MultiplayerTypeLocal,
  RobotViewerTypeLocal,
  RoundTypeLocal,
} from '@/domain/LocalEnums';
import type { MultiplayerMatchDTO } from '@/domain/records/multiplayer';
import type { MultiplayerHoleResult, RoundAggregate } from '@/domain/records/round';
import { until } from '../../test/until';
import { startStandin } from '../startStandin';
import { boostId } from '../world/leagues';
import { ask, connect, type Standin, signIn, upToDate } from './client';

const { PvP, Friend } = MultiplayerTypeLocal;
const { FindingOpponents, Playing, PlayedOnly } = MultiplayerMatchStatusLocal;
/**
 * The keys are the hub names to connect to, the values the messages to record. Keep `hole` before
 * `multiplayer`: openPhone connects in this order and takes the finished list apart by position.
 */
const EVENTS = {
  hole: [
    'BroadcastRoundAggregateSync',
    'BroadcastReadyToPlay',
    'BroadcastMultiplayerHoleResults',
    'BroadcastPuttCompletedv2',
    'BroadcastRoundCompleted',
    'BroadcastRoundCancelledv2',
  ],
  multiplayer: [
    'BroadcastMatchUpdateV2',
    'BroadcastNoActiveMatchRequest',
    'BroadcastMatchCancelledv2',
    'BroadcastMatchRequestDeclined',
    'BroadcastNewFriendMatchRequest',
    'BroadcastFriendNotInMatchMaking',
  ],
};

/**
 * One standin serves all tests of the file and is reset before each of them. `phones` starts empty
 * for each test, so that afterEach closes just the connections which that test opened.
 */
let standin: Standin;
let phones: { hole: HubConnection; multiplayer: HubConnection }[];

/** A client that plays every hole as soon as it is its turn. */
async function openPhone() {
  const { userId, token } = await signIn(standin);
  const heard: { method: string; value: unknown }[] = [];
  const hubs: HubConnection[] = [];
  for (const [name, methods] of Object.entries(EVENTS)) {
    const hub = connect(standin, name, token);
    for (const method of methods) {
      hub.on(method, (message, ...more) => {
        // Some messages come in an envelope with an ackId and want a confirmation. The
        // confirmation isn't awaited, and its failure is ignored, because the connection may be
        // closed by then at the end of a test.
        if (message?.ackId) hub.invoke('ClientAckMessage', message.ackId).catch(() => {});
        // Envelopes are stored as their payload, several arguments as one array, and a single
        // argument as it is. For example, an envelope with ackId 7 around a match is recorded as
        // the match alone.
        const value = message?.ackId ? message.payload : more.length ? [message, ...more] : message;
        heard.push({ method, value });
      });
    }
    await hub.start();
    hubs.push(hub);
  }
  const [hole, multiplayer] = hubs as [HubConnection, HubConnection];
  const send = (method: string, path: string, body?: unknown) => ask(standin, method, path, body, token);
  // Gives what was heard since the phone was opened, oldest first. Nothing is ever removed, so
  // tests wait for a count or an index rather than for "a new message". The value type is only
  // asserted, not checked.
  const all = <Value>(method: string) =>
    heard.filter((event) => event.method === method).map((event) => event.value as Value);
  const phone = {
    userId,
    hole,
    multiplayer,
    all,
    send,
    // Read from the world and not over REST, so that a payment shows without waiting for the told
    // state to catch up.
    tokens: () => standin.backend.world.dataStates[userId]?.userCurrency?.currentTotal ?? 0,
    // `more` is spread last and adds fields beside `config`, such as opponentUserId or
    // boostIdsToUse. A `config` in it would replace the whole default, including the two holes
    // that the tests count on.
    start: (more: object = {}, multiplayerType: number = PvP) =>
      send('POST', '/match-requests/v2', { config: { holeCount: 2, multiplayerType }, ...more }),
    match: () => all<MultiplayerMatchDTO>('BroadcastMatchUpdateV2').at(-1),
    round: () => all<RoundAggregate>('BroadcastRoundAggregateSync').at(-1),
    async playHole(count: number) {
      // `count` is the zero-based number of turns this phone has had before. playHole(1) waits for
      // the second BroadcastReadyToPlay, even if it came long ago, and reports "turn 2" when it
      // doesn't come.
      const ready = await until(
        () => all<RoundAggregate>('BroadcastReadyToPlay')[count],
        `turn ${count + 1}`,
      );
      const { robotId, hole: playedHole, playerId } = ready.robotPlayer ?? {};
      // The group is named by robot, hole and player joined with hyphens. The same name must go
      // into all three calls, which are awaited one after the other: join the group, start the
      // timeout, then putt.
      const group = [robotId, playedHole?.id, playerId].join('-');
      await hole.invoke('ClientAddPlayerToGroup', group);
      await hole.invoke('ClientStartHoleTimeout', group, playedHole, ready.robotPlayer);
      await hole.invoke('ClientPutt', group, { force: 40 });
    },
  };
  phones.push(phone);
  return phone;
}

const plan = (rival: object) => ask(standin, 'POST', '/_standin/rival', rival);

beforeAll(async () => {
  standin = await startStandin({ pace: 0.05 });
});
beforeEach(async () => {
  // The reset drops what the test before has planned and played; without it a planned rival or a
  // running match could reach into the next test.
  await ask(standin, 'POST', '/_standin/reset');
  phones = [];
});
afterEach(() => Promise.all(phones.flatMap(({ hole, multiplayer }) => [hole.stop(), multiplayer.stop()])));
afterAll(() => standin.stop());

test('a rival of the crowd plays a whole match, and the next one follows from its offer', async () => {
  await plan({ starts: true });
  const me = await openPhone();
  await me.multiplayer.invoke('ClientPing');
  await until(() => me.all('BroadcastNoActiveMatchRequest').length);
  const before = me.tokens();
  expect((await me.start()).status).toBe(200);
  // Asking a second time is also answered with 200 but must not cost again: the balance is 10
  // lower after both calls, not 20.
  expect((await me.start()).status).toBe(200);
  expect(me.tokens()).toBe(before - 10);
  expect(me.all<MultiplayerMatchDTO>('BroadcastMatchUpdateV2')[0]?.status).toBe(FindingOpponents);
  // A restart finds the match again.
  const running = (await me.send('GET', `/round-aggregates?userId=${me.userId}`)).body;
  expect((await me.send('GET', `/multiplayer-matches/round-id/${running.id}`)).body.id).toBe(me.match()?.id);

  const isWatching = () => me.round()?.robotViewers?.[0]?.robotViewerType === RobotViewerTypeLocal.Spectating;
  // Used for both holes, so it looks at the newest round each time it is called, not at a stored
  // one.
  await until(isWatching, 'the rival begins');
  const match = me.match();
  expect(match).toMatchObject({ status: Playing, orderedCourses: [{}, {}] });
  const [rival] = match?.orderedUserDisplays ?? [];
  expect(rival?.id).not.toBe(me.userId);
  expect(me.round()?.currentPlayerDTO?.id).toBe(rival?.id);
  for (const hole of [0, 1]) {
    await until(isWatching, 'the green to be shown');
    await me.hole.invoke('ClientCheckAndSendOpponentTimeLeft', running.id, '', me.userId);
    // Messages pile up, so the length must exceed the index of the hole: one result for hole 0,
    // two for hole 1. The rival putts first, then it is this phone's turn.
    await until(() => me.all('BroadcastMultiplayerHoleResults').length > hole, 'the result of the rival');
    await me.playHole(hole);
    await until(() => me.all('BroadcastPuttCompletedv2').length > hole, 'the own result');
  }
  await until(() => me.all('BroadcastRoundCompleted').length, 'the end');
  // The exact list also shows that each hole was reported once here; the own putts arrive as
  // BroadcastPuttCompletedv2.
  expect(
    me.all<MultiplayerHoleResult>('BroadcastMultiplayerHoleResults').map((one) => one.holeNumber),
  ).toEqual([1, 2]);

  await upToDate(standin);
  const summary = (await me.send('GET', `/multiplayer-summaries/${me.userId}/${running.id}`)).body;
  // Two players on two holes make four results.
  expect(summary.holeResults).toHaveLength(4);
  expect((await me.send('GET', `/round-continues/request/${running.id}`)).body.continueOffer).toBeTruthy();
  expect((await me.send('POST', `/round-continues/accept/${running.id}`, null)).status).toBe(200);
  await until(() => me.match()?.id !== match?.id, 'the next match');
});

test('two phones play each other; who leaves late pays, loses and has to wait', async () => {
  await plan({ answer: 'none' });
  const [one, other] = [await openPhone(), await openPhone()];
  await one.start({ boostIdsToUse: [boostId('Double Trophies')] });
  await other.start();
  await one.playHole(0);
  await other.playHole(0);
  await other.send('POST', `/multiplayer/cancel/${other.userId}`);
  await until(() => one.all('BroadcastRoundCancelledv2').length);
  expect(one.all<MultiplayerMatchDTO>('BroadcastMatchCancelledv2')[0]).toMatchObject({
    status: PlayedOnly,
    cancelDetails: { cancelledByUserId: other.userId },
  });
  // Both have started the same match, so the balances are compared with each other: the one who
  // left ends up 10 tokens behind.
  expect(one.tokens() - other.tokens()).toBe(10);
  // Returns trophies, wins, win percentage, current streak, longest streak and number of rounds,
  // in this order. The trophies come straight from the world, the rest from the profile over REST,
  // which is why upToDate has to run before.
  const figures = async ({ userId, send }: typeof one) => {
    const { userStats } = (await send('GET', `/users/profile/${userId}`)).body;
    const { wins, winPercentage, currentWinStreak, longestWinStreak } = userStats.multiplayerStats;
    const trophies = standin.backend.world.leagueStandings[userId]?.score;
    return [trophies, wins, winPercentage, currentWinStreak, longestWinStreak, userStats.roundStats.count];
  };
  await upToDate(standin);
  // The match that was broken off counts as a won one for the player who stayed: one win out of
  // one is 100 percent. It adds a round to the count of both players.
  expect(await figures(one)).toEqual([20, 1, 100, 1, 1, 1]);
  expect(await figures(other)).toEqual([0, 0, 0, 0, 0, 1]);
  const { body: summary } = await one.send('GET', `/multiplayer-summaries/${one.userId}/${one.round()?.id}`);
  // Who has no trophies can lose none.
  expect(summary.userIdsAndPrizesDict).toMatchObject({
    [one.userId]: [{ amount: 20 }],
    [other.userId]: [{ amount: 0 }],
  });
  const { body: result } = await one.send('GET', `/user-rounds/${one.userId}/${one.round()?.id}`);
  expect(result.roundType).toBe(RoundTypeLocal.Multiplayer);
  expect((await other.start()).status).toBe(400);
  const { body: price } = await other.send('POST', '/match-requests/v2/price', {});
  expect(price.multiplayerCooldown).toBeTruthy();
  // Moves the standin's clock on by two minutes, so the cooldown that caused the 400 above is over
  // without any real waiting.
  await ask(standin, 'POST', '/_standin/clock', { offsetMs: 120_000 });
  expect((await other.start()).status).toBe(200);
});

test('a friend with a phone hears of the challenge and declines it; one who has none answers as planned', async () => {
  const [me, friend] = [await openPhone(), await openPhone()];
  const before = me.tokens();
  // An older request between the same two, put straight into the world. The empty list further
  // down therefore proves that declining by user id clears this one as well as the new one.
  const former = { id: 'former', userId: me.userId, opponentUserId: friend.userId };
  standin.backend.world.matchRequests.former = former;
  await me.start({ opponentUserId: friend.userId }, Friend);
  await until(() => friend.all('BroadcastNewFriendMatchRequest').length);
  expect((await friend.send('DELETE', `/match-requests/decline/${me.userId}`)).status).toBe(200);
  const left = await friend.send('GET', `/match-requests/opponent-user-id/${friend.userId}`);
  expect(left.body).toEqual([]);
  await until(() => me.all('BroadcastMatchRequestDeclined').length);
  await until(() => friend.all('BroadcastFriendNotInMatchMaking').length);
  expect(me.tokens()).toBe(before);

  await me.start({ opponentUserId: friend.userId }, Friend);
  await friend.start({ opponentUserId: me.userId }, Friend);
  // The check for courses comes first for a reason: before any match is heard of, both ids are
  // undefined and would count as equal.
  await until(() => me.match()?.orderedCourses?.length && friend.match()?.id === me.match()?.id);
  await me.send('POST', `/multiplayer/cancel/${me.userId}`);
  // Nobody has played a hole yet, so leaving costs neither player anything.
  expect([me.tokens(), friend.tokens()]).toEqual([before, before]);

  await plan({ answer: 'decline' });
  const distant = Object.keys(standin.backend.world.users)[0];
  await me.start({ opponentUserId: distant }, Friend);
  // The decline from the first challenge is still in the list, so this one has to be the second.
  await until(() => me.all('BroadcastMatchRequestDeclined').length === 2);
});

test('after a rival who goes before the match begins, the search goes on', async () => {
  await plan({ resignsAtHole: 0 });
  const me = await openPhone();
  await me.start();
  const left = await until(() => me.all<MultiplayerMatchDTO>('BroadcastMatchCancelledv2')[0]);
  // Both conditions are needed: the cancelled match may still be the newest one heard of, and the
  // new one may not have begun.
  await until(() => me.match()?.id !== left.id && me.match()?.status === Playing, 'the next rival');
  expect(me.tokens()).toBe(50);
});
