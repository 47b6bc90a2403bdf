import { appStore } from '@/domain/atoms/appStore';
import { purchasablePrizesAtom } from '@/domain/atoms/prizes';
import { PrizeTypeLocal } from '@/domain/LocalEnums';
import type { PricingOptionDisplay, PurchasablePrize } from '@/domain/records/prize';
import { watchPayment } from '@/services/accountChanges';
import { getInventory } from '@/services/useInventory';
import { fetchPrizes } from '../shop/useGetPrizes';

/** Who owns a cosmetic can't buy it again; other prizes are locked for other reasons, too. */
const isOwned = (item?: PurchasablePrize) =>
  item?.prize?.prizeType === PrizeTypeLocal.Cosmetic && !!item.isLockedForUser;

/**
 * To be called before a purchase. Gives a function that fetches what a purchase changes, and answers whether it went
 * through: if its answer was lost, a second try would be paid, too.
 */
export async function watchPurchase(itemId: string, price: PricingOptionDisplay | undefined) {
  const hasPaid = await watchPayment(price ?? {});
  const find = (items?: PurchasablePrize[]) => items?.find(({ id }) => id === itemId);
  const wasOwned = isOwned(find(appStore.get(purchasablePrizesAtom)));

  return async () => {
    const [isPaid, items] = await Promise.all([hasPaid(), fetchPrizes(), getInventory()]);
    return isPaid || (!wasOwned && isOwned(find(items)));
  };
}
