import { randomUUID } from 'node:crypto';
import {
  NotificationTypeLocal,
  PrizeFulfillmentTypeLocal,
  PrizeTypeLocal,
  UserCurrencyTypeLocal,
  type UserPrizeSourceLocal,
} from '@/domain/LocalEnums';
import type { InventoryDTO, Prize, UserPrizeSourceData } from '@/domain/records/prize';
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
  const currentFreePlaysCount = (status.currentFreePlaysCount ?? 0) + amount;
  const isEligibleForNextBonus = currentFreePlaysCount < (status.freeplayCapacity ?? 0);
  world.freePlays[userId] = { ...status, currentFreePlaysCount, isEligibleForNextBonus };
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

/** What a player collected. Made on demand, as tests may patch in a user or an inventory without it. */
export function inventoryOf(world: World, userId: string) {
  const lists = {
    userPrizeDrawTickets: [],
    courseTickets: [],
    multiplayerPlays: [],
    prizeBoxes: [],
    badges: [],
    boosts: [],
  };
  const held = world.inventories[userId];
  const inventory = {
    ...lists,
    ...Object.fromEntries(Object.entries(held ?? {}).filter(([, list]) => list)),
  };
  world.inventories[userId] = inventory;
  return inventory as { [List in keyof InventoryDTO]-?: NonNullable<InventoryDTO[List]> };
}

export function addTickets(world: World, userId: string, { id, name, imageUrl }: TicketKind, amount: number) {
  const inventory = inventoryOf(world, userId);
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

export function notify(
  world: World,
  userId: string,
  notificationType: NotificationTypeLocal,
  content: object,
) {
  const id = randomUUID();
  world.notifications[id] = { id, userId, notificationType, isRead: false, content: JSON.stringify(content) };
}

/** Hands out what a prize stands for. Prizes sent by mail or e-mail change no balance. */
export function credit(world: World, userId: string, prize: Prize) {
  const amount = prize.amount ?? 1;
  const relatedId = prize.relatedId ?? '';
  const { badgeIds, cosmeticIds } = wardrobeOf(world, userId);
  switch (prize.prizeType) {
    case PrizeTypeLocal.Currency:
      return addTokens(world, userId, amount);
    case PrizeTypeLocal.Points:
      return addPoints(world, userId, amount);
    case PrizeTypeLocal.FreePlay:
      return addFreePlays(world, userId, amount);
    case PrizeTypeLocal.PrizeDrawTicket:
      if (relatedId) addTickets(world, userId, { ...prize, id: relatedId }, amount);
      return;
    case PrizeTypeLocal.Boost: {
      const boost = world.boostOffers[relatedId]?.boost;
      if (boost) inventoryOf(world, userId).boosts.push({ boost, remainingUses: amount });
      return;
    }
    case PrizeTypeLocal.Badge:
      if (!relatedId || badgeIds.includes(relatedId)) return;
      badgeIds.push(relatedId);
      return notify(world, userId, NotificationTypeLocal.NewBadge, { Id: relatedId });
    case PrizeTypeLocal.Cosmetic: {
      if (!relatedId || cosmeticIds.includes(relatedId)) return;
      cosmeticIds.push(relatedId);
      const CosmeticType = world.cosmetics[relatedId]?.cosmeticType;
      return notify(world, userId, NotificationTypeLocal.NewCosmetic, { Id: relatedId, CosmeticType });
    }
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
