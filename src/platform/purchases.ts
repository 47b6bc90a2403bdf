import {
  ErrorCode,
  endConnection,
  fetchProducts,
  finishTransaction,
  getAvailablePurchases,
  initConnection,
  type Purchase,
  purchaseErrorListener,
  purchaseUpdatedListener,
  requestPurchase,
} from 'expo-iap';
import type { StoreProduct, StorePurchase } from './deviceTypes';

export type StoreError = { code: string; message: string; cancelled: boolean };

export type StoreListeners = {
  onPurchase(purchase: StorePurchase): void;
  onError(error: StoreError): void;
};

export type Purchases = {
  /** Listens first, then connects: purchases of an earlier run may come at once. False: no shop here. */
  connect(listeners: StoreListeners): Promise<boolean>;
  disconnect(): Promise<void>;
  products(ids: readonly string[]): Promise<StoreProduct[]>;
  /** Opens the shop's sheet; the outcome comes to the listeners. */
  buy(productId: string): Promise<void>;
  /** Bought but not finished. */
  unfinished(): Promise<StorePurchase[]>;
  /** Uses the purchase up, so that the product can be bought again. */
  finish(purchase: StorePurchase): Promise<void>;
};

let stopListening = () => {};
// Finishing wants the shop's own record back.
const originals = new Map<string, Purchase>();

function readPurchase(purchase: Purchase): StorePurchase {
  const { id, productId, purchaseToken, purchaseState } = purchase;
  // Android's id changes when a slow payment goes through, an iPhone's token whenever it is read.
  const [key, receipt] =
    'dataAndroid' in purchase ? [purchaseToken ?? id, purchase.dataAndroid] : [id, purchaseToken];
  originals.set(key, purchase);
  return {
    key,
    productId,
    transactionId: purchase.transactionId ?? undefined,
    receipt: receipt ?? undefined,
    state: purchaseState,
    acknowledged: 'isAcknowledgedAndroid' in purchase && purchase.isAcknowledgedAndroid === true,
  };
}

export const purchases: Purchases = {
  async connect({ onPurchase, onError }) {
    stopListening();
    const subscriptions = [
      // Who buys a product that is bought but not finished gets the old purchase again, and waits to hear of it.
      purchaseUpdatedListener((purchase) => onPurchase(readPurchase(purchase)), {
        dedupeTransactionIOS: false,
      }),
      purchaseErrorListener(({ code = ErrorCode.Unknown, message }) =>
        onError({ code, message, cancelled: code === ErrorCode.UserCancelled }),
      ),
    ];
    stopListening = () => {
      for (const subscription of subscriptions) subscription.remove();
    };
    return initConnection();
  },
  async disconnect() {
    stopListening();
    await endConnection();
  },
  async products(ids) {
    const found = (await fetchProducts({ skus: [...ids], type: 'in-app' })) ?? [];
    return found.map(({ id, displayPrice, currency, price }) => ({
      id,
      localizedPrice: displayPrice,
      currency,
      price: price ?? undefined,
    }));
  },
  async buy(productId) {
    await requestPurchase({
      type: 'in-app',
      request: {
        apple: { sku: productId, andDangerouslyFinishTransactionAutomatically: false },
        google: { skus: [productId] },
      },
    });
  },
  unfinished: async () => (await getAvailablePurchases()).map(readPurchase),
  async finish(purchase) {
    const original = originals.get(purchase.key);
    if (!original) throw new Error(`The shop never told of purchase ${purchase.transactionId}`);
    await finishTransaction({ purchase: original, isConsumable: true });
    originals.delete(purchase.key);
  },
};
