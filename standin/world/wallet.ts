import { randomUUID } from 'node:crypto';
import {
  PrizeFulfillmentTypeLocal,
  PrizeTypeLocal,
  UserCurrencyTypeLocal,
  type UserPrizeSourceLocal,
} from '@/domain/LocalEnums';
import type { Prize, UserPrizeSourceData } from '@/domain/records/prize';
import type { Clock } from '../server/Clock';
import { Problem } from '../server/router';
import { wardrobeOf } from './community';
import { guid } from './guid';
import { progressionAt } from './progression';
import type { StoredDataState, World } from './World';

/** What a player has. Made on demand, as tests may patch in a user without it. */
export function dataStateOf(world: World, userId: string): StoredDataState {
  world.dataStates[userId] ??= { userPoints: 0, userCurrency: { currentTotal: 0 }, userLevel: 1, totalXP: 0 };
  return world.dataStates[userId];
}

export const tokensOf = (world: World, userId: string) =>
  dataStateOf(world, userId).userCurrency?.currentTotal ?? 0;

export function addTokens(world: World, userId: string, amount: number) {
  dataStateOf(world, userId).userCurrency = { currentTotal: tokensOf(world, userId) + amount };
}

export function addPoints(world: World, userId: string, amount: number) {
  const state = dataStateOf(world, userId);
  state.userPoints = (state.userPoints ?? 0) + amount;
}

function addFreePlays(world: World, userId: string, amount: number) {
  const status = world.freePlays[userId] ?? { freeplayCapacity: 5 };
  world.freePlays[userId] = {
    ...status,
    currentFreePlaysCount: (status.currentFreePlaysCount ?? 0) + amount,
  };
}

/** Takes the price from the player, or ends the request when it isn't covered. */
export function pay(world: World, userId: string, currency: number, amount: number, errorCode = '') {
  if (currency === UserCurrencyTypeLocal.Tokens) {
    if (tokensOf(world, userId) < amount) throw new Problem(400, 'You do not have enough tokens.', errorCode);
    addTokens(world, userId, -amount);
  } else if (currency === UserCurrencyTypeLocal.FreePlays) {
    if ((world.freePlays[userId]?.currentFreePlaysCount ?? 0) < amount) {
      throw new Problem(400, 'You have no free plays left.', errorCode);
    }
    addFreePlays(world, userId, -amount);
  }
}

export function refund(world: World, userId: string, currency: number, amount: number) {
  if (currency === UserCurrencyTypeLocal.Tokens) addTokens(world, userId, amount);
  else if (currency === UserCurrencyTypeLocal.FreePlays) addFreePlays(world, userId, amount);
}

type TicketKind = { id: string; name?: string | null; imageUrl?: string | null };

export function addTickets(world: World, userId: string, { id, name, imageUrl }: TicketKind, amount: number) {
  world.inventories[userId] ??= {};
  const inventory = world.inventories[userId];
  inventory.userPrizeDrawTickets ??= [];
  const held = inventory.userPrizeDrawTickets.find((ticket) => ticket.prizeDrawTicketId === id);
  if (held) held.quantity = (held.quantity ?? 0) + amount;
  else {
    inventory.userPrizeDrawTickets.push({
      id: guid(`ticket:${userId}:${id}`),
      prizeDrawTicketId: id,
      quantity: amount,
      userId,
      prizeDrawTicket: { name, imageUrl },
    });
  }
}

/** Hands out what a prize stands for. Prizes sent by mail or e-mail change no balance. */
export function credit(world: World, userId: string, prize: Prize) {
  const amount = prize.amount ?? 1;
  if (prize.prizeType === PrizeTypeLocal.Currency) addTokens(world, userId, amount);
  else if (prize.prizeType === PrizeTypeLocal.Points) addPoints(world, userId, amount);
  else if (prize.prizeType === PrizeTypeLocal.FreePlay) addFreePlays(world, userId, amount);
  else if (prize.prizeType === PrizeTypeLocal.PrizeDrawTicket && prize.relatedId) {
    addTickets(world, userId, { ...prize, id: prize.relatedId }, amount);
  } else if (prize.prizeType === PrizeTypeLocal.Cosmetic && prize.relatedId) {
    wardrobeOf(world, userId).cosmeticIds.push(prize.relatedId);
  }
}

/** Gives a prize to a player: at once when nothing is asked for, else to be claimed. */
export function award(
  world: World,
  clock: Clock,
  userId: string,
  prize: Prize,
  source: UserPrizeSourceLocal,
  sourceData: UserPrizeSourceData = {},
  id: string = randomUUID(),
) {
  const isClaimed =
    prize.fulfillmentType === PrizeFulfillmentTypeLocal.Automatic &&
    prize.prizeType !== PrizeTypeLocal.PrizeBox;
  if (isClaimed) credit(world, userId, prize);
  const won: World['userPrizes'][string] = {
    id,
    userId,
    prizeAwarded: { ...prize },
    source,
    sourceData,
    createdDate: clock.iso(),
    isClaimed,
  };
  world.userPrizes[id] = won;
  return won;
}

export function addExperience(world: World, userId: string, gainedXP: number) {
  const state = dataStateOf(world, userId);
  const previousTotalXP = state.totalXP ?? 0;
  const before = progressionAt(world, previousTotalXP);
  const after = progressionAt(world, previousTotalXP + gainedXP);
  const levelNumber = after.currentLevel?.levelNumber ?? 1;
  const hasAdvancedLevel = levelNumber > (before.currentLevel?.levelNumber ?? 1);
  state.totalXP = previousTotalXP + gainedXP;
  state.userLevel = levelNumber;
  if (hasAdvancedLevel) for (const prize of after.currentLevel?.prizes ?? []) credit(world, userId, prize);
  return {
    before,
    result: {
      gainedXP,
      previousTotalXP,
      hasAdvancedLevel,
      currentLevel: before.currentLevel,
      nextLevel: before.nextLevel,
    },
  };
}
