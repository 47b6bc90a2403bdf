import type { Prize, UserPrizeBox } from '@/domain/records/prize';
import type { Backend } from '../Backend';
import { prizeId, tokens } from './prizes';
import { credit } from './wallet';

export const prizeBoxOf = (
  prize: Prize | null | undefined,
  { baseUrl }: Backend,
): UserPrizeBox['prizeBox'] => ({
  displayName: prize?.name,
  imageUrl: prize?.imageUrl,
  animationUrl: `${baseUrl}/animations/prize-box.json`,
});

/** Opens a box: what it held belongs to the player at once. */
export function fillBox<Box extends UserPrizeBox>(box: Box, userId: string, { world, picture }: Backend) {
  const [points, freePlay] = [world.prizes[prizeId('500 Points')], world.prizes[prizeId('Free Play')]];
  const awardedPrizes = [tokens(25, picture), points ?? {}, freePlay ?? {}];
  for (const prize of awardedPrizes) credit(world, userId, prize);
  return Object.assign(box, { opened: true, awardedPrizes });
}
