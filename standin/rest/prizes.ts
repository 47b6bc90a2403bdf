/*
 * Handles what a player can win, claim, buy or enter, in groups of routes that are merged at the
 * end. All groups work on the same world: prizes wait there unclaimed until a claim or an opened
 * box credits them to the wallet. Prize draws have no timer; they are settled whenever a draw
 * route is called, so those routes settle first and read afterwards. Daily rewards depend on
 * rounds finished today, and product purchases are remembered by transaction so that each is
 * delivered once.
 */
import {
  IAARewardTypeLocal,
  PrizeTypeLocal,
  UserCurrencyTypeLocal,
  UserPrizeSourceLocal,
} from '@/domain/LocalEnums';
import type { Tournament } from '@/domain/records/prize';
import type { Backend } from '../Backend';
import { deliver } from '../hubs/shop';
import { DAY } from '../server/Clock';
import { number, record, text, texts } from '../server/input';
import { found, Problem, type Routes } from '../server/router';
import { wardrobeOf } from '../world/community';
import { prizeId, tokens } from '../world/prizes';
import type { World } from '../world/World';
import { addPoints, award, credit, dataStateOf, pay } from '../world/wallet';

/**
 * The dates come straight from a request body, so they stay unknown until text has checked them.
 */
type Period = { startDate?: unknown; endDate?: unknown };

/**
 * Both ends of the period are included. A missing end date parses to NaN, which fails both
 * comparisons, so such an item is never found.
 */
const endedWithin = (endDate: string | null | undefined, period: Period) => {
  const end = Date.parse(endDate ?? '');
  return end >= Date.parse(text(period.startDate)) && end <= Date.parse(text(period.endDate));
};

/**
 * These are the stored prizes themselves, not copies, so setting isClaimed on one of them takes it
 * out of the next call's result.
 */
const unclaimedOf = (world: World, userId: string) =>
  Object.values(world.userPrizes).filter((prize) => prize.userId === userId && !prize.isClaimed);

/** The boxes that a player holds: won and still closed, or put into the inventory. */
function boxesOf(world: World, userId: string) {
  // Stored boxes are passed on by reference, while won ones are built anew on each call. Opening a
  // box has to record the change differently for the two.
  const stored = world.inventories[userId]?.prizeBoxes ?? [];
  const won = unclaimedOf(world, userId)
    .filter((prize) => prize.prizeAwarded?.prizeType === PrizeTypeLocal.PrizeBox)
    .map(({ id, prizeAwarded }) => ({
      id,
      userPrizeId: id,
      opened: false,
      prizeBox: { displayName: prizeAwarded?.name, imageUrl: prizeAwarded?.imageUrl },
    }));
  return [...stored, ...won];
}

/**
 * Opens one box and returns it in a list, or an empty list if the player has no closed box under
 * this id. Callers can therefore flatten the results, and a repeated id pays nothing the second
 * time.
 */
function openBox({ world, picture }: Backend, userId: string, userPrizeId: string) {
  const box = boxesOf(world, userId).find((one) => one.userPrizeId === userPrizeId && !one.opened);
  if (!box) return [];
  // Each box holds the same two prizes. If the world has no prize for 500 points, 5 tokens take
  // its place.
  const awardedPrizes = [tokens(25, picture), world.prizes[prizeId('500 Points')] ?? tokens(5, picture)];
  for (const prize of awardedPrizes) credit(world, userId, prize);
  // A won box exists only as an unclaimed prize, so claiming that prize is what keeps it from
  // being opened again.
  const won = world.userPrizes[userPrizeId];
  if (won) won.isClaimed = true;
  // For a stored box this writes into the inventory, where it stays listed as opened. For a won
  // box it only fills in the answer.
  return [Object.assign(box, { opened: true, awardedPrizes })];
}

const winRoutes: Routes = {
  'GET /user-prizes/v2/unclaimed/:userId': ({ backend, userId }) => unclaimedOf(backend.world, userId),
  'POST /user-prizes/claim-by-ids/:userId': ({ backend: { world }, body, userId }) => {
    const user = found(world.users[userId], 'user');
    // All three account steps must be done before anything is claimed, so a refusal leaves every
    // prize waiting.
    if (!user.hasSelectedUsername || !user.verified || !user.hasSelectedCountry) {
      throw new Problem(400, 'Please complete your account first.');
    }
    const ids = texts(body);
    // The search runs over the player's own unclaimed prizes, not over the ids sent. Ids of other
    // players, claimed prizes and duplicates therefore have no effect.
    for (const prize of unclaimedOf(world, userId).filter(({ id }) => ids.includes(id))) {
      prize.isClaimed = true;
      if (prize.prizeAwarded) credit(world, userId, prize.prizeAwarded);
    }
    return {};
  },
  'POST /user-prize-boxes/open/user-prize-ids': ({ backend, body, userId }) =>
    texts(body).flatMap((id) => openBox(backend, userId, id)),
  'GET /inventory/:userId': ({ backend: { world }, query, userId }) => {
    const { userPrizeDrawTickets, courseTickets, multiplayerPlays, badges, boosts } =
      world.inventories[userId] ?? {};
    // Only the exact query value true leaves a list out, and a missing list becomes an empty one.
    // The course ticket switch covers multiplayer plays as well.
    const unlessExcluded = <Item>(kind: string, items: Item[] | null | undefined) =>
      query.get(`exclude${kind}`) === 'true' ? [] : (items ?? []);
    return {
      userPrizeDrawTickets: unlessExcluded('UserPrizeDrawTickets', userPrizeDrawTickets),
      courseTickets: unlessExcluded('CourseTickets', courseTickets),
      multiplayerPlays: unlessExcluded('CourseTickets', multiplayerPlays),
      prizeBoxes: unlessExcluded('PrizeBoxes', boxesOf(world, userId)),
      badges: unlessExcluded('Badges', badges),
      boosts: unlessExcluded('Boosts', boosts),
    };
  },
};

const tournamentRoutes: Routes = {
  'GET /tournaments/v2/:tournamentId': ({ backend, params: { tournamentId = '' } }) =>
    found(backend.world.tournaments[tournamentId], 'tournament'),
  'POST /tournaments/v2/search': ({ backend, body }): Tournament[] => {
    // Anything but a literal true for activeOnly asks for completed tournaments, and only then is
    // the period looked at.
    const { activeOnly, ...period } = record(body);
    return Object.values(backend.world.tournaments).filter(({ isCompleted, endDate }) =>
      activeOnly === true ? !isCompleted : isCompleted && endedWithin(endDate, period),
    );
  },
};

const shopRoutes: Routes = {
  'GET /purchasable-prizes': ({ backend: { world }, query, userId }) => {
    const countries = (query.get('countryCodesCsv') ?? '').split(',').filter(Boolean);
    // Read once here, since the wardrobe is the same for every item in the list.
    const owned = wardrobeOf(world, userId).cosmeticIds;
    return Object.values(world.purchasablePrizes)
      .filter(
        ({ prize }) =>
          !countries.length || countries.some((code) => prize?.availableCountries?.includes(code)),
      )
      .map((item) => ({
        ...item,
        isLockedForUser: item.isLockedForUser || owned.includes(item.prize?.relatedId ?? ''),
      }));
  },
  'POST /purchasable-prizes/purchase/:itemId': ({ backend: { world, clock }, params, query, userId }) => {
    const item = found(world.purchasablePrizes[params.itemId ?? ''], 'prize');
    const option = item.pricingOptionDisplays?.find(({ id }) => id === query.get('pricingOptionId'));
    const { tokenPrice, pointPrice } = found(option, 'price');
    // The token price wins if an option has both, and a price of 0 tokens still counts as one
    // because the test is for null.
    if (tokenPrice != null) pay(world, userId, UserCurrencyTypeLocal.Tokens, tokenPrice);
    else {
      const price = pointPrice ?? 0;
      // Points are compared before they are taken, so a refused purchase leaves the balance alone.
      // A player without a points record counts as having 0.
      if ((dataStateOf(world, userId).userPoints ?? 0) < price) {
        throw new Problem(400, 'You do not have enough points.');
      }
      addPoints(world, userId, -price);
    }
    // The shop asked for everything beforehand, so nothing is left to claim.
    const prize = award(world, clock, userId, item.prize ?? {}, UserPrizeSourceLocal.Redemption);
    // Otherwise the bought prize would turn up among the unclaimed ones and could be credited by a
    // claim.
    prize.isClaimed = true;
    return prize;
  },
};

/** Draws the winners of what has ended since somebody looked last. */
function settleDraws({ world, clock }: Backend) {
  for (const draw of Object.values(world.prizeDraws)) {
    // A draw without a readable end date stays open, because a comparison with NaN is false.
    if (draw.isCompleted || !(Date.parse(draw.endDate ?? '') <= clock.now())) continue;
    // Marked before a winner is looked for, so a draw without entries is closed too and no draw is
    // settled twice.
    draw.isCompleted = true;
    // The most entries win, without any chance involved. With 3, 5 and 5 entries the first of the
    // two players with 5 wins, as the sort keeps the order of equals. The empty list covers a draw
    // that nobody entered.
    const [winnerId] = Object.entries(draw.entries ?? {}).sort(([, a], [, b]) => b - a)[0] ?? [];
    const winner = world.users[winnerId ?? '']?.userDisplay;
    // An entrant who is no longer a known user, or has no display data, gets no prize; the draw
    // stays completed without a winner.
    if (!winnerId || !winner) continue;
    draw.winningRanksAndUsersDict = { '1': winner };
    award(world, clock, winnerId, draw.prizes?.[0] ?? {}, UserPrizeSourceLocal.PrizeDrawPrize);
  }
  // The copies are made after the loop, so they already show the completed state and the winner.
  return Object.values(world.prizeDraws).map(({ entries: _entries, ...draw }) => draw);
}

const drawRoutes: Routes = {
  'GET /prize-draws/v2/active': ({ backend }) => settleDraws(backend).filter((draw) => !draw.isCompleted),
  'POST /prize-draws/v2/search': ({ backend, body }) =>
    settleDraws(backend).filter((draw) => draw.isCompleted && endedWithin(draw.endDate, record(body))),
  'GET /prize-draws/v2/aggregate/:drawId': ({ backend, params: { drawId = '' }, userId }) => {
    const draw = found(
      settleDraws(backend).find(({ id }) => id === drawId),
      'prize draw',
    );
    const numEntries = backend.world.prizeDraws[drawId]?.entries?.[userId];
    return numEntries === undefined ? draw : { ...draw, userEntry: { numEntries } };
  },
  'POST /user-prize-draw-entries/redeem-ticket': ({ backend, body, userId }) => {
    const { userPrizeDrawTicketId: kind, quantity: sent, prizeDrawId } = record(body);
    // Settling first makes isCompleted current; without it, a draw that ended since the last
    // request would still take entries.
    settleDraws(backend);
    const draw = found(backend.world.prizeDraws[text(prizeDrawId)], 'prize draw');
    const tickets = backend.world.inventories[userId]?.userPrizeDrawTickets;
    const ticket = tickets?.find((one) => one.prizeDrawTicketId === kind);
    const quantity = number(sent);
    const held = ticket?.quantity ?? 0;
    // This is the total after redeeming, which the limit is tested against. With 8 entries and a
    // limit of 10, 2 more are accepted and 3 are refused.
    const entries = (draw.entries?.[userId] ?? 0) + quantity;
    if (draw.isCompleted) throw new Problem(400, 'This prize draw has ended.');
    if (!ticket || quantity < 1 || quantity > held) throw new Problem(400, 'You do not have enough tickets.');
    if (!draw.eligibleTickets?.includes(text(kind)))
      throw new Problem(400, 'This ticket is for other draws.');
    if (entries > (draw.maxEntriesPerUser ?? Infinity))
      throw new Problem(400, 'You cannot enter that often.');
    // From here on nothing is refused, so the tickets go down and the entries go up together.
    ticket.quantity = held - quantity;
    draw.entries = { ...draw.entries, [userId]: entries };
    return {};
  },
};

const GRID_DAYS = [1, 2, 3, 4, 5, 6, 7];
/**
 * Pays twice the day number in tokens, except 25 on day 7: day 1 gives 2, day 6 gives 12. It only
 * describes the reward; crediting is up to the caller.
 */
const streakReward = (day: number, { picture }: Backend) => ({
  id: `day-${day}`,
  consecutiveDaysRequired: day,
  isMilestone: false,
  prizes: [tokens(day === 7 ? 25 : day * 2, picture)],
  prizeBoxes: [],
  hasBoostedPrizes: false,
  prizeMultiplier: 1,
});

const rewardRoutes: Routes = {
  'POST /consecutive-day-login-rewards': ({ backend, userId }) => {
    const { world, clock } = backend;
    // Gives the UTC date as text, shifted by ms, so day(0) is today and day(-DAY) is yesterday.
    // Days compare as plain strings.
    const day = (ms: number) => new Date(clock.now() + ms).toISOString().slice(0, 10);
    world.streaks[userId] ??= { streakCount: 0 };
    const streak = world.streaks[userId];
    // The round must be over and must have started today; one begun yesterday and finished today
    // does not count.
    const hasPlayed = Object.values(world.rounds).some(
      (round) => round.userId === userId && round.isOver && round.startedDate?.startsWith(day(0)),
    );
    // Comparing with lastDay limits the reward to once a day, however often the client asks.
    if (hasPlayed && streak.lastDay !== day(0)) {
      // A streak with no last day is continued from its stored count. After 4 days, playing on the
      // next day gives 5 and 10 tokens, while a skipped day starts again at 1 with 2 tokens.
      const isKept = !streak.lastDay || streak.lastDay === day(-DAY);
      streak.streakCount = isKept ? (streak.streakCount ?? 0) + 1 : 1;
      streak.hasIncremented = true;
      streak.lastDay = day(0);
      // The count itself keeps growing, but the reward stops at day 7: day 12 pays 25 tokens
      // again.
      streak.todaysReward = streakReward(Math.min(streak.streakCount, 7), backend);
      for (const prize of streak.todaysReward.prizes ?? []) credit(world, userId, prize);
    }
    const answer = { sevenDayRewards: GRID_DAYS.map((one) => streakReward(one, backend)), ...streak };
    // The answer is a copy and keeps its true, so the client hears of an increment once and the
    // next call reports false.
    streak.hasIncremented = false;
    return answer;
  },
  'GET /general-rewards/:type': ({ backend, params: { type = '' } }) =>
    found(backend.world.generalRewards[type], 'reward'),
  'GET /event-promos/active': ({ backend: { world, clock } }) =>
    Object.values(world.eventPromos).filter(({ endDate }) => !(Date.parse(endDate ?? '') < clock.now())),

  'GET /iaa-rewards/available': ({ backend, query }) =>
    query.get('type') === String(IAARewardTypeLocal.GetFreePlays)
      ? Object.values(backend.world.iaaRewards)
      : [],
  'POST /user-iaa-rewards/start/:rewardId': ({ backend, params: { rewardId = '' } }) => {
    // Starting only checks that the reward exists; its prizes are credited on completion.
    found(backend.world.iaaRewards[rewardId], 'reward');
  },
  'POST /user-iaa-rewards/complete/:rewardId': ({
    backend: { world },
    params: { rewardId = '' },
    userId,
  }) => {
    for (const prize of found(world.iaaRewards[rewardId], 'reward').prizes ?? [])
      credit(world, userId, prize);
  },
};

const productRoutes: Routes = {
  'GET /products/:platform/:appStoreProductId': ({ backend, params }) =>
    found(
      Object.values(backend.world.products).find((one) => one.appStoreProductId === params.appStoreProductId),
      'product',
    ),
  'GET /products/v2/suggested/:platform': ({ backend, query }) => {
    // Without this parameter the need is 0, which puts the packs in order of size.
    const wanted = Number(query.get('tokensRequested'));
    // Packs that cover the need come first, the smallest of them at the top.
    const distance = (quantity: number) => (quantity < wanted ? 1e6 - quantity : quantity - wanted);
    // For a need of 100, packs of 50, 120 and 500 get distances of 999950, 20 and 400, so the
    // order is 120, 500, 50. A missing or zero maximum returns them all.
    return Object.values(backend.world.products)
      .sort((a, b) => distance(a.quantity ?? 0) - distance(b.quantity ?? 0))
      .slice(0, Number(query.get('maxProductsCount')) || undefined);
  },
  'POST /pending-products': ({ backend, body, userId }) => {
    const { world } = backend;
    const { productId, transactionId, transactionReceipt, transactionPlatform } = record(body);
    const product = found(world.products[text(productId)], 'product');
    if (!text(transactionReceipt) || !text(transactionId)) throw new Problem(400, 'The receipt is missing.');
    // A phone hands over a purchase again until its shop knows that it was accepted.
    if (world.transactions[text(transactionId)]) return {};
    // The entry is what the check above finds when the same purchase arrives again; without it,
    // the product would be delivered twice.
    world.transactions[text(transactionId)] = { userId, productId: product.id };
    deliver(backend, userId, product, number(transactionPlatform));
    return {};
  },
};

/**
 * On equal keys the later group would silently replace the earlier handler, so keys must differ
 * between groups.
 */
export const prizeRoutes: Routes = {
  ...winRoutes,
  ...tournamentRoutes,
  ...shopRoutes,
  ...drawRoutes,
  ...rewardRoutes,
  ...productRoutes,
};
