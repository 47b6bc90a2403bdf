import { UserCurrencyTypeLocal, UserPrizeSourceLocal } from '@/domain/LocalEnums';
import { found, Problem, type Routes } from '../server/router';
import { wardrobeOf } from '../world/community';
import { addPoints, award, dataStateOf, pay } from '../world/wallet';

export const prizeShopRoutes: Routes = {
  'GET /purchasable-prizes': ({ backend: { world }, query, userId }) => {
    const countries = (query.get('countryCodesCsv') ?? '').split(',').filter(Boolean);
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
    if (tokenPrice != null) pay(world, userId, UserCurrencyTypeLocal.Tokens, tokenPrice);
    else {
      const price = pointPrice ?? 0;
      if ((dataStateOf(world, userId).userPoints ?? 0) < price) {
        throw new Problem(400, 'You do not have enough points.');
      }
      addPoints(world, userId, -price);
    }
    // The shop asked for everything beforehand, so nothing is left to claim.
    const prize = award(world, clock, userId, item.prize ?? {}, UserPrizeSourceLocal.Redemption);
    prize.isClaimed = true;
    return prize;
  },
};
