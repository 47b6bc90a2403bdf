import { atom } from 'jotai';
import type { ProductType } from '../BackendEnums';
import type { IAAReward } from '../records/reward';
import type { FreePlayReplenishStatus } from '../records/user';
import { perPlayerAtom } from './perPlayerAtom';

export type SuccessfulPurchase = {
  /** The shop's id of the product. */
  productId: string;
  quantity: number;
  productName: string;
  productType: ProductType;
};

/** The last purchase that the backend accepted, until a screen has acted on it. */
export const successfulPurchaseAtom = perPlayerAtom<SuccessfulPurchase | undefined>(undefined);

/** What went wrong with the last purchase; empty after a success. */
export const purchaseTransactionErrorAtom = perPlayerAtom('');

export const rewardedAdLoadedAtom = atom(false);

/** Rewards for watching an advertisement that hold a free play. */
export const availableIAAFreePlayRewardsAtom = perPlayerAtom<IAAReward[] | undefined>(undefined);

export const freePlayReplenishStatusAtom = perPlayerAtom<FreePlayReplenishStatus | undefined>(undefined);
