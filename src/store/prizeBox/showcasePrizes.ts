import { PrizeTypeLocal } from '@/domain/LocalEnums';
import type { Prize, UserPrizeBox } from '@/domain/records/prize';

/** With more kinds of prizes than this, free rounds are summed up in one item. */
const MAX_NAMED = 10;

type PrizeType = Prize['prizeType'];
const isTicket = (type: PrizeType) =>
  type === PrizeTypeLocal.CourseTicket || type === PrizeTypeLocal.DynamicCourseTicket;

const keyOf = ({ prizeType, relatedId }: Prize) =>
  prizeType === PrizeTypeLocal.Points || prizeType === PrizeTypeLocal.Currency
    ? String(prizeType)
    : `${prizeType}-${relatedId ?? ''}`;

/** "75 Points". The first prize's own name stands in for a missing one, without the amount it may begin with. */
function nameOfSum(amount: number, { name, relatedName }: Prize) {
  if (amount === 0) return name;
  if (relatedName) return `${amount} ${relatedName}${amount === 1 ? '' : 's'}`;
  return `${amount} ${(name ?? '').replace(/^\d[\d.,]*\s+/, '')}`.trim();
}

/** Everything earned, like prizes as one: points first, then tokens, then the rest as it came. */
export function showcasePrizes(boxes: readonly UserPrizeBox[], prizes: readonly Prize[]): readonly Prize[] {
  if (boxes.length === 0) return prizes;
  const earned = [
    ...boxes.flatMap((box) => box.awardedPrizes ?? []),
    ...prizes.filter((prize) => prize.prizeType !== PrizeTypeLocal.PrizeBox),
  ];
  const merged = new Map<string, Prize>();
  for (const prize of earned) {
    const key = keyOf(prize);
    const first = merged.get(key);
    const amount = (first?.amount ?? 0) + (prize.amount ?? 0);
    merged.set(key, first ? { ...first, amount, name: nameOfSum(amount, first) } : prize);
  }
  const rank = ({ prizeType }: Prize) =>
    prizeType === PrizeTypeLocal.Points ? 0 : prizeType === PrizeTypeLocal.Currency ? 1 : 2;
  return [...merged.values()].sort((a, b) => rank(a) - rank(b));
}

/** What the line under the showcase names, and how many free rounds it only counts. */
export function summaryOf(prizes: readonly Prize[]) {
  const isShort = prizes.length <= MAX_NAMED;
  const named = isShort ? prizes : prizes.filter(({ prizeType }) => !isTicket(prizeType));
  const counted = isShort ? [] : prizes.filter(({ prizeType }) => isTicket(prizeType));
  return {
    names: named.flatMap(({ name }) => name || []),
    bonusPlays: counted.reduce((sum, { amount }) => sum + (amount ?? 0), 0),
  };
}
