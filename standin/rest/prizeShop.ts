/*
 * Sells prizes for points or tokens. The list and the purchase share one lock check, so an item
 * shown as locked is also refused when somebody tries to buy it. A purchase finds the item and the
 * chosen price, checks the lock, takes the payment and then awards the prize.
 */
import { PrizeTypeLocal, UserCurrencyTypeLocal, UserPrizeSourceLocal } from '@/domain/LocalEnums';
import type { PurchasablePrize } from '@/domain/records/prize';
import { found, Problem, type Routes } from '../server/router';
import { careerOf } from '../world/careers';
import { wardrobeOf } from '../world/community';
import type { World } from '../world/World';
import { addPoints, award, dataStateOf, pay } from '../world/wallet';

/** The player has it already, or had it as often as one may. */
function isLocked(
  world: World,
  { isLockedForUser, prize, maxAmountPerUser }: PurchasablePrize,
  userId: string,
) {
  // A cosmetic counts as owned however it got into the wardrobe, even without a purchase.
  const isOwned =
    prize?.prizeType === PrizeTypeLocal.Cosmetic &&
    wardrobeOf(world, userId).cosmeticIds.includes(prize.relatedId ?? '');
  // Only redemptions use up the allowance; the same prize won in another way is not counted.
  const bought = Object.values(world.userPrizes).filter(
    (won) =>
      won.userId === userId &&
      won.source === UserPrizeSourceLocal.Redemption &&
      won.prizeAwarded?.id === prize?.id,
  );
  // A limit of 0 or null means no limit. With a limit of 2, the item locks once two purchases are
  // found.
  return !!isLockedForUser || isOwned || bought.length >= (maxAmountPerUser || Infinity);
}

export const prizeShopRoutes: Routes = {
  'GET /purchasable-prizes': ({ backend: { world }, query, userId }) => {
    // Without country codes this is empty and lets every item through; otherwise one matching
    // country is enough.
    const countries = (query.get('countryCodesCsv') ?? '').split(',').filter(Boolean);
    return Object.values(world.purchasablePrizes)
      .filter(
        ({ prize }) =>
          !countries.length || countries.some((code) => prize?.availableCountries?.includes(code)),
      )
      .map((item) => ({ ...item, isLockedForUser: isLocked(world, item, userId) }));
  },
  'POST /purchasable-prizes/purchase/:itemId': ({ backend: { world, clock }, params, query, userId }) => {
    const item = found(world.purchasablePrizes[params.itemId ?? ''], 'prize');
    const option = item.pricingOptionDisplays?.find(({ id }) => id === query.get('pricingOptionId'));
    const { tokenPrice, pointPrice } = found(option, 'price');
    if (isLocked(world, item, userId)) throw new Problem(400, 'You can not have this prize again.');
    // Where both are taken, points go first.
    const hasPoints = (dataStateOf(world, userId).userPoints ?? 0) >= (pointPrice ?? 0);
    // A price of 0 points is still a price, hence the test for null. At 500 points or 50 tokens, a
    // player with 600 points pays points and one with 400 pays tokens.
    if (pointPrice != null && hasPoints) {
      addPoints(world, userId, -pointPrice);
      careerOf(world, userId).pointsSpent += pointPrice;
    } else if (tokenPrice != null) pay(world, userId, UserCurrencyTypeLocal.Tokens, tokenPrice);
    else throw new Problem(400, 'You do not have enough points.');
    // The shop asked for everything beforehand, so nothing is left to claim.
    const prize = award(world, clock, userId, item.prize ?? {}, UserPrizeSourceLocal.Redemption);
    prize.isClaimed = true;
    return prize;
  },
};
