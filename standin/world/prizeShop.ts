import { CosmeticTypeLocal, PrizeFulfillmentTypeLocal, PrizeTypeLocal } from '@/domain/LocalEnums';
import type { Prize } from '@/domain/records/prize';
import type { Tools } from './buildWorld';
import { guid } from './guid';
import { boostId } from './leagues';
import { prizeId } from './prizes';
import type { World } from './World';

/** Name, price in points, price in tokens. */
type Option = [name: string, pointPrice?: number, tokenPrice?: number];

function sell(world: World, prize: Prize, options: Option[], maxAmountPerUser = 5) {
  const id = guid(`shop:${prize.name}`);
  const pricingOptions = options.map(([name, pointPrice, tokenPrice]) => ({
    id: guid(`option:${name}`),
    name,
    ...(pointPrice && { pointPrice }),
    ...(tokenPrice && { tokenPrice }),
  }));
  world.purchasablePrizes[id] = {
    id,
    prize,
    pricingOptions,
    pricingOptionDisplays: pricingOptions,
    isLockedForUser: false,
    maxAmountPerUser,
  };
}

export function buildPrizeShop(world: World, { picture }: Tools) {
  const everywhere = Object.keys(world.countries);
  for (const [name, ...prices] of [
    ['$10 Gift Card', 10_000],
    ['$50 Gift Card', 50_000],
    ['Golf Cap', 25_000],
    ['Classic Putter', 120_000],
  ] as const) {
    sell(world, world.prizes[prizeId(name)] ?? {}, [[name, ...prices]]);
  }
  const headphones = world.prizes[prizeId('Wireless Headphones')];
  const northAmerica = { ...headphones, availableCountries: ['US', 'CA'] };
  sell(world, northAmerica, [['Wireless Headphones', 80_000, 350]], 1);
  const voucher: Prize = {
    id: guid('prize:Golf Shop Voucher'),
    name: 'Golf Shop Voucher',
    prizeType: PrizeTypeLocal.GiftCard,
    imageUrl: picture('prize', 'giftcard'),
    description: 'For balls, gloves and everything else that a round away from the screen asks for.',
    fulfillmentType: PrizeFulfillmentTypeLocal.Email,
    availableCountries: ['GB', 'US', 'CA', 'DE'],
  };
  sell(world, voucher, [
    ['$25 Golf Shop Voucher', 24_000],
    ['$5 Golf Shop Voucher', 5000],
    ['$2 Golf Shop Voucher', undefined, 90],
  ]);

  const automatic = {
    fulfillmentType: PrizeFulfillmentTypeLocal.Automatic,
    availableCountries: everywhere,
    amount: 1,
  };
  const shield: Prize = {
    ...automatic,
    id: guid('prize:Trophy Shield'),
    name: 'Trophy Shield',
    prizeType: PrizeTypeLocal.Boost,
    imageUrl: picture('boost', 'trophy-shield'),
    description: 'Lose a match, keep your trophies.',
    relatedId: boostId('Trophy Shield'),
    relatedName: 'Trophy Shield',
  };
  sell(world, shield, [['Trophy Shield', undefined, 15]]);

  for (const { id: relatedId, displayName, cosmeticType, data } of Object.values(world.cosmetics)) {
    const isAvatar = cosmeticType === CosmeticTypeLocal.AvatarImage;
    const cosmetic: Prize = {
      ...automatic,
      id: guid(`prize:${displayName}`),
      name: displayName,
      prizeType: PrizeTypeLocal.Cosmetic,
      imageUrl: isAvatar ? data : picture('prize', 'effect'),
      relatedId,
      relatedObject: {
        cosmeticType,
        cosmeticData: isAvatar ? { imageUrl: data } : { textEffectType: data },
      },
    };
    sell(world, cosmetic, [[displayName ?? '', undefined, 30]], 1);
  }
}
