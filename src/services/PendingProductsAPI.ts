import type { PendingProductTransaction } from '@/domain/records/product';
import { rest } from './rest';

export const PendingProductsAPI = {
  /** Status 200 means that the backend took over the purchase. */
  sendPendingTransaction: (transaction: PendingProductTransaction) =>
    rest.post<unknown>('/pending-products', transaction),
};
