import { inTime } from '@/services/inTime';
import { UserPrizeBoxesAPI } from '@/services/UserPrizeBoxesAPI';
import { openModal } from '@/shell/modalStack';

/**
 * Opens those of the prizes that are closed boxes and shows what was in them, unless the player has gone elsewhere by
 * then. Gives the boxes, which hold their prizes now; rejects when the backend did not open them.
 */
export async function openPrizeBoxes(userPrizeIds: string[], isWanted: () => boolean) {
  const { data } = await inTime(UserPrizeBoxesAPI.openPrizeBoxByUserPrizeId(userPrizeIds));
  const prizeBoxes = data ?? [];
  if (prizeBoxes.length && isWanted()) openModal('PrizeBoxModal', { prizes: [], prizeBoxes });
  return prizeBoxes;
}
