import { BoostUsageTypeLocal, CourseTicketTypeLocal } from '@/domain/LocalEnums';
import type { InventoryDTO, UserBoost } from '@/domain/records/prize';

/** The earlier of two ends; without one of them the other. */
const earlier = (a?: string | null, b?: string | null) =>
  a && b ? (Date.parse(a) < Date.parse(b) ? a : b) : (a ?? b);

/** Every grant of a power-up is an entry of its own; the player sees one with all its uses. */
export function mergeBoosts(boosts: readonly UserBoost[] | null | undefined) {
  const merged = new Map<string | null | undefined, UserBoost>();
  for (const boost of boosts ?? []) {
    const id = boost.boost?.id;
    const first = merged.get(id);
    const remainingUses = (first?.remainingUses ?? 0) + (boost.remainingUses ?? 0);
    merged.set(
      id,
      first ? { ...first, remainingUses, endDate: earlier(first.endDate, boost.endDate) } : boost,
    );
  }
  return [...merged.values()];
}

const { LimitedUses, Timespan, Hybrid } = BoostUsageTypeLocal;

export const usesLeft = ({ boost, remainingUses }: UserBoost) =>
  (boost?.usageType === LimitedUses || boost?.usageType === Hybrid) && remainingUses
    ? remainingUses
    : undefined;

export const endOf = ({ boost, endDate }: UserBoost) =>
  boost?.usageType === Timespan || boost?.usageType === Hybrid ? endDate : undefined;

/** What the inventory shows; badges and other tickets have their places elsewhere. */
export function readInventory(inventory: InventoryDTO | undefined) {
  const plays = [
    ...(inventory?.courseTickets ?? []).filter(
      ({ ticketType }) => ticketType === CourseTicketTypeLocal.Course,
    ),
    ...(inventory?.multiplayerPlays ?? []),
  ];
  const boosts = mergeBoosts(inventory?.boosts);
  const boxes = inventory?.prizeBoxes ?? [];
  const tickets = inventory?.userPrizeDrawTickets ?? [];
  const isEmpty = plays.length + boosts.length + boxes.length + tickets.length === 0;
  return { plays, boosts, boxes, tickets, isEmpty };
}
