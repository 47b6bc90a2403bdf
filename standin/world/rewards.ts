import {
  CourseAttributesLocal,
  GeneralRewardTypeEnum,
  ProductTransactionTypeEnum,
  ProductTypeLocal,
  PuttResultTypeLocal,
  UserPrizeSourceLocal,
} from '@/domain/LocalEnums';
import type { PurchasablePrize } from '@/domain/records/prize';
import type { Product } from '@/domain/records/product';
import type { ConsecutiveDayRewardDTO, EventPromo, GeneralReward, IAAReward } from '@/domain/records/reward';
import { replayClip } from '../pictures/replayClip';
import { DAY, HOUR } from '../server/Clock';
import type { Tools } from './buildWorld';
import { courseId } from './courses';
import { guid } from './guid';
import { playerId, playerNames } from './players';
import { buildPrizeDraws, type StoredDraw } from './prizeDraws';
import { buildPrizeShop } from './prizeShop';
import { prizeId, tokens } from './prizes';
import { addTournament } from './tournaments';
import type { Records, World } from './World';
import { award } from './wallet';

/** What can be bought, drawn and earned. */
/** `lockedUntil` says by player when a gift or bundle can be had again. */
export type StoredProduct = Product & { lockedUntil?: Record<string, string> };

export type Rewards = {
  products: Records<StoredProduct>;
  /** Purchases of the phones' shops that were credited, by transaction id. */
  transactions: Records<{ userId: string; productId: string }>;
  purchasablePrizes: Records<PurchasablePrize>;
  prizeDraws: Records<StoredDraw>;
  /** By type code. */
  generalRewards: Records<GeneralReward>;
  iaaRewards: Records<IAAReward>;
  eventPromos: Records<EventPromo>;
  /** What each player had for playing day after day; `lastDay` is the last one that was rewarded. */
  streaks: Records<ConsecutiveDayRewardDTO & { lastDay?: string }>;
};

export const emptyRewards = (): Rewards => ({
  products: {},
  transactions: {},
  purchasablePrizes: {},
  prizeDraws: {},
  generalRewards: {},
  iaaRewards: {},
  eventPromos: {},
  streaks: {},
});

// Tokens, tokens while on sale.
const PACKS: [number, number?][] = [[50], [120], [300, 360], [700], [1500, 1800], [4000]];

function buildTokenShop(world: World, { picture }: Tools) {
  const { InAppPurchase, Free } = ProductTransactionTypeEnum;
  for (const [name, quantity, transactionType, cooldownMinutes, banner] of [
    ['Weekend Bundle', 500, InAppPurchase, 7 * 24 * 60, 'weekend-bundle'],
    ['Daily Gift', 5, Free, 24 * 60, 'daily-gift'],
  ] as const) {
    const id = guid(`product:${name}`);
    world.products[id] = {
      id,
      name,
      quantity,
      productType: ProductTypeLocal.Currency,
      transactionType,
      appStoreProductId: transactionType === InAppPurchase ? `bundle_${quantity}` : '',
      isPromo: true,
      imageUrl: picture('promo', banner),
      isUnlocked: true,
      cooldownMinutes,
    };
  }
  PACKS.forEach(([quantity, saleQuantity]) => {
    const id = guid(`product:${quantity}`);
    world.products[id] = {
      id,
      name: `${quantity} Tokens`,
      quantity: saleQuantity ?? quantity,
      productType: ProductTypeLocal.Currency,
      transactionType: ProductTransactionTypeEnum.InAppPurchase,
      appStoreProductId: `tokens_${quantity}`,
      isPromo: false,
      imageUrl: picture('prize', 'tokens'),
      regularQuantity: quantity,
      ...(saleQuantity && {
        saleQuantity,
        displaySalePercentage: Math.round((100 * saleQuantity) / quantity - 100),
      }),
      isUnlocked: true,
    };
  });
}

const PAST_TOURNAMENTS = [
  { course: 'Harvest Cup', prize: 'Golf Cap', leaders: playerNames.slice(3, 8) },
  { course: 'Champions Hill', prize: 'Golden Prize Box', leaders: playerNames.slice(0, 3) },
  { course: 'Frozen Lake', prize: '$10 Gift Card', leaders: playerNames.slice(0, 3).reverse() },
] as const;

/** They ended before those of this week began; the first three of each won the same. */
function buildPastTournaments(world: World, { clock }: Tools) {
  const [startDate, endDate] = [clock.iso(-10 * DAY), clock.iso(-3 * DAY - HOUR)];
  for (const { course: courseName, prize: prizeName, leaders } of PAST_TOURNAMENTS) {
    const prize = world.prizes[prizeId(prizeName)] ?? {};
    const course = world.courses[courseId(courseName)];
    const prizes = [{ startLeaderboardRank: 1, endLeaderboardRank: 3, prize }];
    const id = guid(`tournament:last-week:${courseName}`);
    const details = { id, startDate, endDate, isCompleted: true, course, prizes };
    const board = addTournament(world, details, leaders);
    leaders.slice(0, 3).forEach((name, i) => {
      const source = UserPrizeSourceLocal.TournamentPrize;
      const pointsScored = board[i]?.points;
      const won = { courseName, leaderboardPosition: i + 1, pointsScored, tournamentStartDate: startDate };
      award(world, clock, playerId(name), prize, source, won, guid(`win:${name}:${courseName}`)).createdDate =
        endDate;
    });
  }
}

/** Wins of the last days, so that the courses have leaders: one each day, the last one yesterday or today. */
function buildInstantWins(world: World, { clock, picture }: Tools) {
  for (const { displayName: courseName, courseAttributes, hasLiveHost } of Object.values(world.courses)) {
    if (!courseAttributes?.includes(CourseAttributesLocal.InstantWin)) continue;
    playerNames.slice(0, 4).forEach((name, i) => {
      for (let wins = 4 - i; wins > 0; wins--) {
        const daysAgo = hasLiveHost ? 4 - wins : 5 - wins;
        const source = UserPrizeSourceLocal.InstantWinPrize;
        const id = guid(`win:${name}:${courseName}:${wins}`);
        const won = { courseName, holeNumber: 1 };
        const prize = award(world, clock, playerId(name), tokens(5, picture), source, won, id);
        prize.createdDate = clock.iso(-daysAgo * DAY);
        const win = Object.values(world.instantWins).find(
          ({ holeId }) => holeId === guid(`hole:${courseName}:1`),
        );
        if (win && !daysAgo) win.wonUntil = { [playerId(name)]: clock.iso(DAY) };
      }
    });
  }
}

export function buildRewards(world: World, tools: Tools) {
  const { clock, picture, baseUrl } = tools;
  buildTokenShop(world, tools);
  buildPrizeShop(world, tools);
  buildPrizeDraws(world, tools);

  const { RegisterUsername, RegisterEmail, CompletedFirstRound, SharedReplay } = GeneralRewardTypeEnum;
  for (const [type, tokensToAward] of [
    [RegisterUsername, 50],
    [RegisterEmail, 100],
    [CompletedFirstRound, 25],
    [SharedReplay, 5],
  ] as const) {
    world.generalRewards[type] = { tokensToAward };
  }
  const watched = guid('iaa:freeplay');
  world.iaaRewards[watched] = { id: watched, prizes: [world.prizes[prizeId('Free Play')] ?? {}] };

  const promo = guid('promo:summer');
  world.eventPromos[promo] = {
    id: promo,
    title: 'Summer Of Putts',
    description: 'All greens are open, and every putt counts. See you on the course!',
    promoImageUrl: picture('promo', 'summer-of-putts'),
    detailImageUrl: picture('course', 'sunny-meadow'),
    displayOrder: 1,
    startDate: clock.iso(-DAY),
    endDate: clock.iso(6 * DAY),
    isHidden: false,
  };

  buildPastTournaments(world, tools);
  buildInstantWins(world, tools);

  for (const name of playerNames.slice(0, 4)) {
    // Every course with winners has a film of one.
    const courses =
      name === 'HoleInJuan' ? ['Sunny Meadow', 'Bonsai Garden'] : ['Lighthouse Cove', 'Neon Nights'];
    courses.forEach((course, i) => {
      const id = guid(`replay:${name}:${course}`);
      const holeNumber = i + 1;
      world.replays[id] = {
        id,
        userId: playerId(name),
        roundId: guid(`round:${name}:${course}`),
        holeId: guid(`hole:${course}:${holeNumber}`),
        holeNumber,
        name: `${course} ${holeNumber}`,
        description: 'Hole in one',
        replayUrl: `${baseUrl}/${replayClip(holeNumber, PuttResultTypeLocal.SwitchTriggered)}`,
        createdDate: clock.iso(-(i + 1) * DAY),
        isSaved: true,
        hasBeenShared: false,
      };
    });
  }
}
