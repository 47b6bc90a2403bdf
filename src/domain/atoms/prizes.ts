/*
 * Holds the player's prize state in atoms that return to empty or undefined when the user id
 * changes.
 */
import type { InventoryDTO, PurchasablePrize, UserPrize } from '../records/prize';
import { perPlayerAtom } from './perPlayerAtom';

export const unclaimedPrizesAtom = perPlayerAtom<UserPrize[]>([]);

/** What the prize shop offers the player. */
export const purchasablePrizesAtom = perPlayerAtom<PurchasablePrize[]>([]);

export const inventoryAtom = perPlayerAtom<InventoryDTO | undefined>(undefined);
