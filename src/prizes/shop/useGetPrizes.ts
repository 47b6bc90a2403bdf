import { appStore } from '@/domain/atoms/appStore';
import { isStillPlayer } from '@/domain/atoms/isStillPlayer';
import { purchasablePrizesAtom } from '@/domain/atoms/prizes';
import { userCountryCodeAtom, userIdAtom } from '@/domain/atoms/user';
import type { PurchasablePrize } from '@/domain/records/prize';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { errorRecord } from '@/services/errorRecord';
import { inTime } from '@/services/inTime';
import { PurchasablePrizesAPI } from '@/services/PurchasablePrizesAPI';

const log = new ZbqLogger('GetPrizes');
let newest = 0;

/** Without a country the backend offers what there is anywhere. */
function countriesOfPlayer() {
  const code = appStore.get(userCountryCodeAtom);
  return code ? [code] : [];
}

/** Never rejects; without an answer it gives nothing, and what the shop offered stays. */
export async function fetchPrizes(
  countryCodes = countriesOfPlayer(),
): Promise<PurchasablePrize[] | undefined> {
  newest += 1;
  const mine = newest;
  const userId = appStore.get(userIdAtom);
  try {
    const { data } = await inTime(PurchasablePrizesAPI.getAllPurchasablePrizes(countryCodes));
    // The list for a former country may come last.
    if (data && mine === newest && isStillPlayer(userId)) appStore.set(purchasablePrizesAtom, data);
    return data ?? undefined;
  } catch (error) {
    log.error(errorRecord(error));
    return undefined;
  }
}

const loader = { fetchPrizes };
export const useGetPrizes = () => loader;
