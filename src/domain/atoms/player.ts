import { atom } from 'jotai';
import { RESET } from 'jotai/utils';
import type { UserDTO } from '../records/user';
import { disableHeaderAtom } from './app';
import { appStore } from './appStore';
import { holeViewModelListAtom, roundMetaDataAtom } from './courses';
import { multiplayerRequestAtom } from './multiplayer';
import { inventoryAtom, purchasablePrizesAtom, unclaimedPrizesAtom } from './prizes';
import {
  availableIAAFreePlayRewardsAtom,
  freePlayReplenishStatusAtom,
  purchaseTransactionErrorAtom,
  successfulPurchaseAtom,
} from './store';
import {
  unreadNotificationsAtom,
  userAtom,
  userDataStateAtom,
  userIdAtom,
  userReferralDataAtom,
} from './user';

// One write, so that no screen is drawn with one player's name and another's balance.
const changeUserAtom = atom(null, (get, set, user: UserDTO | undefined) => {
  if (user?.id !== get(userIdAtom)) {
    set(userDataStateAtom, undefined);
    set(unreadNotificationsAtom, RESET);
    set(successfulPurchaseAtom, undefined);
    set(purchaseTransactionErrorAtom, '');
    set(availableIAAFreePlayRewardsAtom, undefined);
    set(freePlayReplenishStatusAtom, undefined);
    set(unclaimedPrizesAtom, []);
    set(purchasablePrizesAtom, []);
    set(inventoryAtom, undefined);
    set(roundMetaDataAtom, RESET);
    set(holeViewModelListAtom, RESET);
    set(multiplayerRequestAtom, undefined);
    set(disableHeaderAtom, false);
    // The code came with the link that opened the app and still waits to be used.
    const referralCode = get(userReferralDataAtom)?.referralCode;
    set(userReferralDataAtom, referralCode ? { referralCode } : undefined);
  }
  set(userAtom, user);
});

/** Takes over the signed-in user. A new player starts without anything of the former one. */
export const setUser = (user: UserDTO | undefined) => appStore.set(changeUserAtom, user);
