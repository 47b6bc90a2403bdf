import { CosmeticTypeLocal, CourseTicketTypeLocal, PrizeTypeLocal } from '@/domain/LocalEnums';
import type { Prize } from '@/domain/records/prize';
import type { UserDTO } from '@/domain/records/user';

/** A prize without a list of countries is for nobody. */
export const isAvailableIn = (prize: Prize, countryCode: string | null | undefined) =>
  !!countryCode && !!prize.availableCountries?.includes(countryCode);

export const isFreePlay = (prize: Prize) =>
  prize.courseTicketData?.courseTicketType === CourseTicketTypeLocal.FreePlay;

/** The text effect that a cosmetic prize puts on names. */
export function textEffectOf({ prizeType, relatedObject }: Prize) {
  const isEffect =
    prizeType === PrizeTypeLocal.Cosmetic && relatedObject?.cosmeticType === CosmeticTypeLocal.TextEffect;
  return (isEffect && relatedObject.cosmeticData?.textEffectType) || undefined;
}

/** What prizes add to the balances. Boxes are opened later. */
export function balanceOf(prizes: readonly (Prize | null | undefined)[]) {
  const sumOf = (type: PrizeTypeLocal) =>
    prizes.reduce((sum, prize) => sum + (prize?.prizeType === type ? (prize.amount ?? 0) : 0), 0);
  return { tokens: sumOf(PrizeTypeLocal.Currency), points: sumOf(PrizeTypeLocal.Points) };
}

/** What the player has to tell before a prize can be sent. */
export const missingForPrizes = (user: UserDTO | null | undefined) => [
  ...(user?.hasSelectedUsername ? [] : ['Username' as const]),
  ...(user?.verified ? [] : ['Email' as const]),
  ...(user?.hasSelectedCountry ? [] : ['Country' as const]),
];
