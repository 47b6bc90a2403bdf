/** @jest-environment ./standin/test/nodeEnvironment.js */
import { NotificationTypeLocal, UserPrizeSourceLocal } from '@/domain/LocalEnums';
import { HOUR } from '../server/Clock';
import { startStandin } from '../startStandin';
import { guid } from '../world/guid';
import { playerId } from '../world/players';
import { TICKET } from '../world/prizes';
import { ask, type Standin } from './client';

let standin: Standin;
const [me, friend] = [playerId('BirdieBea'), playerId('WindyWedge')];

beforeAll(async () => {
  // Without pace nothing is told late.
  standin = await startStandin({ pace: 0 });
});
beforeEach(() => standin.backend.reset());
afterAll(() => standin.stop());

async function send(method: string, path: string, body?: unknown, userId = me) {
  const { bearerToken } = standin.backend.tokens.issue(userId);
  return ask(standin, method, path, body, bearerToken);
}
const read = async (path: string) => (await send('GET', path)).body;
const balance = async () => {
  const { userPoints, userCurrency } = await read(`/user-data-states/${me}`);
  return { points: userPoints, tokens: userCurrency.currentTotal };
};

test('claimed prizes vanish, and an opened box pays out once', async () => {
  const prizes: { id: string; prizeAwarded: { name: string } }[] = await read(
    `/user-prizes/v2/unclaimed/${me}`,
  );
  const [box, card] = ['Golden Prize Box', '$10 Gift Card'].map(
    (name) => prizes.find((prize) => prize.prizeAwarded.name === name)?.id ?? '',
  );
  await send('POST', `/user-prizes/claim-by-ids/${me}`, [card]);
  const before = await balance();
  const { body: opened } = await send('POST', '/user-prize-boxes/open/user-prize-ids', [box]);
  expect(opened).toMatchObject([{ userPrizeId: box, opened: true, awardedPrizes: [{}, {}, {}] }]);
  expect((await send('POST', '/user-prize-boxes/open/user-prize-ids', [box])).body).toEqual([]);
  expect(await balance()).toEqual({ points: before.points + 500, tokens: before.tokens + 25 });
  expect(await read(`/user-prizes/v2/unclaimed/${me}`)).toEqual([]);
});

test('a followed player is in the list and on the board of friends', async () => {
  const friendIds = async () =>
    (await read(`/user-friends/friends/${me}`)).map((one: { friendUserId: string }) => one.friendUserId);
  const board = async () => (await read('/leaderboards/holes-in-one?timeFrame=1&filterType=2')).length;
  expect(await friendIds()).not.toContain(friend);
  const size = await board();
  await send('POST', '/user-friends/add', { friendUserId: friend });
  expect(await friendIds()).toContain(friend);
  expect(await board()).toBe(size + 1);
  await send('POST', '/user-friends/remove', { friendUserId: friend });
  expect(await friendIds()).not.toContain(friend);
});

test('tickets are used up by a prize draw, whose winner is drawn at its end', async () => {
  const draw = guid('draw:Cap Draw');
  const enter = (quantity: number) =>
    send('POST', '/user-prize-draw-entries/redeem-ticket', {
      userPrizeDrawTicketId: TICKET.id,
      quantity,
      prizeDrawId: draw,
    });
  expect((await enter(2)).status).toBe(200);
  expect((await enter(2)).status).toBe(400);
  const inventory = await read(`/inventory/${me}?excludeBadges=true`);
  expect(inventory.userPrizeDrawTickets).toContainEqual(
    expect.objectContaining({ prizeDrawTicketId: TICKET.id, quantity: 1 }),
  );
  expect(await read(`/prize-draws/v2/aggregate/${draw}`)).toMatchObject({ userEntry: { numEntries: 2 } });

  await ask(standin, 'POST', '/_standin/clock', { offsetMs: 4 * HOUR });
  const ended = await read(`/prize-draws/v2/aggregate/${draw}`);
  expect(ended).toMatchObject({
    isCompleted: true,
    bannerType: 0,
    winningRanksAndUsersDict: { 1: { id: me } },
  });
});

test('a tournament ends and pays everybody in its prize bands', async () => {
  await ask(standin, 'POST', '/_standin/clock', { offsetMs: HOUR });
  const over = { completedOnly: true, includeLeader: true, startDate: '2000-01-01', endDate: '2100-01-01' };
  const { body } = await send('POST', '/tournaments/v2/search', over);
  const [ended] = body.filter((one: { id: string }) => one.id === guid('tournament:Harvest Cup'));
  expect(ended.tournamentLeaderboards[0].playerName).toBe('BirdieBea');
  const state = await ask(standin, 'GET', '/_standin/state');
  const won = Object.values<{ sourceData: object; userId: string }>(state.body.userPrizes).map(
    ({ userId, sourceData }) => ({ userId, ...sourceData }),
  );
  const { points: pointsScored } = ended.tournamentLeaderboards[0];
  const first = { courseName: 'Harvest Cup', leaderboardPosition: 1, pointsScored };
  expect(won).toContainEqual(expect.objectContaining({ userId: me, ...first }));
});

test('a purchase is credited once, and what it bought is taken off the balance', async () => {
  const before = await balance();
  const purchase = { productId: guid('product:50'), transactionId: 'order', transactionReceipt: 'receipt' };
  await send('POST', '/pending-products', purchase);
  await send('POST', '/pending-products', purchase);
  expect(await balance()).toEqual({ ...before, tokens: before.tokens + 50 });

  const buy = () =>
    send(
      'POST',
      `/purchasable-prizes/purchase/${guid('shop:$10 Gift Card')}?pricingOptionId=${guid('option:$10 Gift Card')}`,
    );
  expect((await buy()).status).toBe(200);
  expect((await balance()).points).toBe(before.points - 10_000);
  expect(await buy()).toMatchObject({ status: 200 });
  expect(await buy()).toMatchObject({ status: 400, body: { message: 'You do not have enough points.' } });
  // What was earned stays earned.
  expect(await read(`/users/profile/${me}`)).toMatchObject({
    redeemedPrizeCount: 2,
    userStats: { pointStats: { lifetimePoints: before.points } },
  });
});

test('what was bought or claimed arrives, once', async () => {
  const buy = (item: string) =>
    send(
      'POST',
      `/purchasable-prizes/purchase/${guid(`shop:${item}`)}?pricingOptionId=${guid(`option:${item}`)}`,
    );
  Object.assign(standin.backend.world.dataStates[me] ?? {}, { userPoints: 80_000 });
  const before = await balance();
  const { boosts } = await read(`/inventory/${me}`);
  await buy('Trophy Shield');
  expect((await read(`/inventory/${me}`)).boosts).toHaveLength(boosts.length + 1);
  await buy('Wireless Headphones');
  // Points suffice, so tokens stay.
  expect(await balance()).toEqual({ points: 0, tokens: before.tokens - 15 });

  expect((await buy('Pink Gradient')).status).toBe(200);
  expect((await buy('Pink Gradient')).status).toBe(400);
  expect(await read('/notifications/unread')).toContainEqual(
    expect.objectContaining({ notificationType: NotificationTypeLocal.NewCosmetic }),
  );

  const [box] = (await read(`/inventory/${me}`)).prizeBoxes;
  await send('POST', `/user-prizes/claim-by-ids/${me}`, [box.userPrizeId]);
  expect((await read(`/inventory/${me}`)).prizeBoxes).toHaveLength(1);
  await send('POST', '/user-prize-boxes/open/user-prize-ids', [box.userPrizeId]);
  expect((await read(`/inventory/${me}`)).prizeBoxes).toEqual([]);
});

test('a name that is taken comes back with free ones', async () => {
  const rename = (newUsername: string) =>
    send('PUT', `/users/${me}/username`, { newUsername, claimReward: true });
  expect(await rename('WindyWedge')).toMatchObject({ status: 400, body: { usernames: expect.any(Array) } });
  await rename('Bea');
  expect(await read('/users/search?username=bea')).toEqual({ id: me, username: 'Bea' });
});

test('an empty world answers too', async () => {
  standin.backend.reset('empty');
  const { body } = await ask(standin, 'POST', '/auth/v2', { device: {} });
  const { id } = body.user;
  for (const path of [
    `/users/profile/${id}`,
    `/league-leaderboards/league-leaders-DTO/user-id/${id}?isResultScreen=false`,
    `/leaderboards/current-standings/${id}`,
    `/inventory/${id}`,
    `/user-progressions/${id}`,
    '/purchasable-prizes?countryCodesCsv=',
  ]) {
    expect(await send('GET', path, undefined, id)).toMatchObject({ status: 200 });
  }
  expect((await send('POST', '/match-requests/v2', {}, id)).status).toBe(400);
});

test('a season that ends is worked out, then everybody has moved, was paid and told', async () => {
  const { backend } = standin;
  const league = () => read(`/league-leaderboards/league-leaders-DTO/user-id/${me}?isResultScreen=false`);
  const before = await league();
  const { rank } = before.leagueLeaderboardStandings[0];
  expect(rank).toBe(1);
  Object.assign(backend.world.leagueStandings[me] ?? {}, { score: 1000 });

  backend.clock.offsetMs = Date.parse(before.leagueLeaderboard.endDate) - Date.now() + 1000;
  expect((await league()).leagueLeaderboard.isActive).toBe(false);
  expect((await send('POST', '/league-leaderboards/early-advance')).status).toBe(400);
  backend.clock.offsetMs += 10_000;
  const after = await league();
  expect(after.leagueLeaderboard).toMatchObject({
    isActive: true,
    league: { id: before.leagueLeaderboard.league.promotionLeagueId },
  });
  const told = (await read('/notifications/unread')).filter(
    (one: { notificationType: number }) => one.notificationType === NotificationTypeLocal.LeagueEnd,
  );
  expect(told).toHaveLength(1);
  expect(JSON.parse(told[0].content)).toMatchObject({ PreviousRank: 1, PreviousScore: 1000 });
  const won = Object.values(backend.world.userPrizes).filter(({ userId, source }) => {
    return userId === me && source === UserPrizeSourceLocal.LeaguePrize;
  });
  expect(won).toHaveLength(1);
});
