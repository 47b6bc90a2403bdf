import type { PendingProductTransaction } from '@/domain/records/product';
import { type RestOptions, rest } from './rest';

export const PendingProductsAPI = {
  /** Status 200 means that the backend took over the purchase, now or before: the phone's shop repeats itself, too. */
  sendPendingTransaction: (transaction: PendingProductTransaction, options?: RestOptions) =>
    rest.repeatable.post<unknown>('/pending-products', transaction, options),
};
