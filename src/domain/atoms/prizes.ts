import { atom } from 'jotai';
import type { InventoryDTO, PurchasablePrize, UserPrize } from '../records/prize';

export const unclaimedPrizesAtom = atom<UserPrize[]>([]);

/** What the prize shop offers the player. */
export const purchasablePrizesAtom = atom<PurchasablePrize[]>([]);

export const inventoryAtom = atom<InventoryDTO | undefined>(undefined);
