import {
  CourseAttributesLocal,
  GeneralRewardTypeEnum,
  ProductTransactionTypeEnum,
  ProductTypeLocal,
  UserPrizeSourceLocal,
} from '@/domain/LocalEnums';
import type { PurchasablePrize } from '@/domain/records/prize';
import type { Product } from '@/domain/records/product';
import type { ConsecutiveDayRewardDTO, EventPromo, GeneralReward, IAAReward } from '@/domain/records/reward';
import { DAY } from '../server/Clock';
import type { Tools } from './buildWorld';
import { courseId } from './courses';
import { guid } from './guid';
import { playerId, playerNames } from './players';
import { buildPrizeDraws, type StoredDraw } from './prizeDraws';
import { buildPrizeShop } from './prizeShop';
import { prizeId, tokens } from './prizes';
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
  /** By player; `lastDay` is the last one that counted. */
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
    description: 'Every green pays double points this week. See you on the course!',
    promoImageUrl: picture('promo', 'summer-of-putts'),
    detailImageUrl: picture('course', 'sunny-meadow'),
    displayOrder: 1,
    startDate: clock.iso(-DAY),
    endDate: clock.iso(6 * DAY),
    isHidden: false,
  };

  const lastWeek = guid('tournament:last-week');
  world.tournaments[lastWeek] = {
    id: lastWeek,
    startDate: clock.iso(-8 * DAY),
    endDate: clock.iso(-DAY),
    isCompleted: true,
    course: world.courses[courseId('Harvest Cup')],
    prizes: [{ startLeaderboardRank: 1, endLeaderboardRank: 1, prize: world.prizes[prizeId('Golf Cap')] }],
    tournamentLeaderboards: playerNames
      .slice(3, 8)
      .map((playerName, i) => ({ playerName, points: 590 - 40 * i })),
  };

  // Wins of the last days, so that the courses have leaders.
  for (const { displayName: courseName, courseAttributes } of Object.values(world.courses)) {
    if (!courseAttributes?.includes(CourseAttributesLocal.InstantWin)) continue;
    playerNames.slice(0, 4).forEach((name, i) => {
      for (let wins = 4 - i; wins > 0; wins--) {
        const source = UserPrizeSourceLocal.InstantWinPrize;
        const id = guid(`win:${name}:${courseName}:${wins}`);
        award(world, clock, playerId(name), tokens(5, picture), source, { courseName, holeNumber: 1 }, id);
      }
    });
  }
  playerNames.forEach((name, i) => {
    world.streaks[playerId(name)] = { streakCount: 12 - i };
  });

  for (const name of playerNames.slice(0, 3)) {
    (['Lighthouse Cove', 'Neon Nights'] as const).forEach((course, i) => {
      const id = guid(`replay:${name}:${course}`);
      world.replays[id] = {
        id,
        userId: playerId(name),
        roundId: guid(`round:${name}:${course}`),
        holeId: guid(`hole:${course}:1`),
        holeNumber: 1,
        name: `${course} 1`,
        description: 'Hole in one',
        replayUrl: `${baseUrl}/clips/holed.mp4`,
        createdDate: clock.iso(-(i + 1) * DAY),
        isSaved: true,
        hasBeenShared: false,
      };
    });
    for (const prize of ['Golden Prize Box', '$10 Gift Card'] as const) {
      const source = UserPrizeSourceLocal.TournamentPrize;
      const won = world.prizes[prizeId(prize)] ?? {};
      const details = {
        courseName: 'Champions Hill',
        leaderboardPosition: 1,
        pointsScored: 590,
        tournamentStartDate: clock.iso(-8 * DAY),
      };
      award(world, clock, playerId(name), won, source, details, guid(`win:${name}:${prize}`));
    }
  }
}
