import type { PendingProductTransaction } from '@/domain/records/product';
import { type RestOptions, rest } from './rest';

export const PendingProductsAPI = {
  /** Status 200 means that the backend took over the purchase. */
  sendPendingTransaction: (transaction: PendingProductTransaction, options?: RestOptions) =>
    rest.once.post<unknown>('/pending-products', transaction, options),
};
