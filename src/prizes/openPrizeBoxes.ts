import type { UserPrizeBox } from '@/domain/records/prize';
import { beginChange } from '@/services/justTold';
import { UserPrizeBoxesAPI } from '@/services/UserPrizeBoxesAPI';
import { followBalance } from '@/services/useGetUserDataState';
import { getInventory, tellOpened } from '@/services/useInventory';
import { openModal } from '@/shell/modalStack';
import { balanceOf } from './prizeRules';

/**
 * Nobody can tell any more what was in a box whose answer was lost, but it no longer waits in the inventory.
 */
async function lookForOpened(userPrizeIds: string[]): Promise<UserPrizeBox[] | undefined> {
  const inventory = await getInventory();
  if (inventory instanceof Error) throw inventory;
  const isClosed = ({ userPrizeId, opened }: UserPrizeBox) =>
    !opened && userPrizeIds.includes(userPrizeId ?? '');
  return inventory.prizeBoxes?.some(isClosed) ? undefined : [];
}

/**
 * Opens those of the prizes that are closed boxes and shows what was in them, unless the player has gone elsewhere by
 * then. Gives the boxes, which hold their prizes now; rejects when the backend did not open them.
 */
export async function openPrizeBoxes(userPrizeIds: string[], isWanted: () => boolean) {
  const tellBalance = beginChange();
  const prizeBoxes =
    (await UserPrizeBoxesAPI.openPrizeBoxByUserPrizeId(userPrizeIds).settle(() =>
      lookForOpened(userPrizeIds),
    )) ?? [];
  tellOpened(userPrizeIds);
  if (prizeBoxes.length)
    tellBalance(balanceOf(prizeBoxes.flatMap(({ awardedPrizes }) => awardedPrizes ?? [])));
  else followBalance();
  if (prizeBoxes.length && isWanted()) openModal('PrizeBoxModal', { prizes: [], prizeBoxes });
  return prizeBoxes;
}
