import { appStore } from '@/domain/atoms/appStore';
import { purchasablePrizesAtom } from '@/domain/atoms/prizes';
import { userPointsAtom, userTokensAtom } from '@/domain/atoms/user';
import { PrizeTypeLocal } from '@/domain/LocalEnums';
import type { PricingOptionDisplay, PurchasablePrize } from '@/domain/records/prize';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { errorRecord } from '@/services/errorRecord';
import { inTime } from '@/services/inTime';
import { getUserDataState } from '@/services/useGetUserDataState';
import { getInventory } from '@/services/useInventory';
import { fetchPrizes } from '../shop/useGetPrizes';

const log = new ZbqLogger('PrizeVerificationBottomModal');

/** Who owns a cosmetic can't buy it again; other prizes are locked for other reasons, too. */
const isOwned = (item?: PurchasablePrize) =>
  item?.prize?.prizeType === PrizeTypeLocal.Cosmetic && !!item.isLockedForUser;

/**
 * To be called before a purchase. Gives a function that fetches what a purchase changes, and answers whether it went
 * through: if its answer was lost, a second try would be paid, too.
 */
export function watchPurchase(itemId: string, price: PricingOptionDisplay | undefined) {
  const points = appStore.get(userPointsAtom);
  const tokens = appStore.get(userTokensAtom);
  const find = (items?: PurchasablePrize[]) => items?.find(({ id }) => id === itemId);
  const wasOwned = isOwned(find(appStore.get(purchasablePrizesAtom)));

  return async () => {
    const [state, items] = await Promise.all([
      inTime(getUserDataState()).catch((error) => log.error('refreshing failed', errorRecord(error))),
      fetchPrizes(),
      getInventory(),
    ]);
    const hasPaid = (before: number, now?: number | null, amount?: number | null) =>
      !!amount && now != null && before - now === amount;
    return (
      hasPaid(points, state?.userPoints, price?.pointPrice) ||
      hasPaid(tokens, state?.userCurrency?.currentTotal, price?.tokenPrice) ||
      (!wasOwned && isOwned(find(items)))
    );
  };
}
