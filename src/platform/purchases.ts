import {
  ErrorCode,
  endConnection,
  fetchProducts,
  finishTransaction,
  getAvailablePurchases,
  getPendingTransactionsIOS,
  getReceiptDataIOS,
  initConnection,
  type Purchase,
  purchaseErrorListener,
  purchaseUpdatedListener,
  requestPurchase,
  requestReceiptRefreshIOS,
} from 'expo-iap';
import { device } from './device';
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
  /** Opens the shop's sheet. A purchase comes to the listeners, an error to them or from here. */
  buy(productId: string): Promise<void>;
  /** Bought but not finished. */
  unfinished(): Promise<StorePurchase[]>;
  /** Uses the purchase up, so that the product can be bought again. */
  finish(purchase: StorePurchase): Promise<void>;
};

const RECEIPT_PATIENCE_MS = 10_000;
const RECEIPT_PAUSE_MS = 500;

let stopListening = () => {};
/** The shop's library waits for the end of a purchase. */
let isBuying = false;
/** It is told to wait no longer, and calls that an error. */
let isGivingUp = false;
// Finishing wants the shop's own record back.
const originals = new Map<string, Purchase>();

/** What the player has paid for just now. For nothing else the phone may ask for the password. */
const justPaid = new Set<string>();
/** A purchase is told of more than once, also while that question is open. */
const receipts = new Map<string, Promise<string>>();

/** An iPhone tells of a purchase before its receipt names it; in an older one the backend finds nothing. */
async function findReceipt(id: string) {
  const givesUpAt = Date.now() + RECEIPT_PATIENCE_MS;
  for (;;) {
    const receipt = (await getReceiptDataIOS().catch(() => null)) ?? '';
    // It is signed, not encrypted.
    if (atob(receipt).includes(id)) return receipt;
    // Read first: the phone may have slept.
    if (Date.now() < givesUpAt) await new Promise((resolve) => setTimeout(resolve, RECEIPT_PAUSE_MS));
    else if (justPaid.delete(id)) await requestReceiptRefreshIOS().catch(() => {});
    else return receipt;
  }
}

function receiptOf(id: string) {
  const receipt = receipts.get(id) ?? findReceipt(id).finally(() => receipts.delete(id));
  receipts.set(id, receipt);
  return receipt;
}

async function readPurchase(purchase: Purchase): Promise<StorePurchase> {
  const { id, productId, purchaseToken, purchaseState } = purchase;
  // Android's id changes when a slow payment goes through, an iPhone's token whenever it is read: that is only a
  // signature, and the receipt is one for all purchases.
  const [key, receipt] =
    'dataAndroid' in purchase
      ? [purchaseToken ?? id, purchase.dataAndroid]
      : [id, (await receiptOf(id)) || purchaseToken];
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

// Android loses its connection without a word, for instance when its shop is updated, so what asks the shop connects
// first. A connection that stands is kept.
export const purchases: Purchases = {
  async connect({ onPurchase, onError }) {
    stopListening();
    const subscriptions = [
      // Who buys a product that is bought but not finished gets the old purchase again, and waits to hear of it.
      purchaseUpdatedListener(async (purchase) => onPurchase(await readPurchase(purchase)), {
        dedupeTransactionIOS: false,
      }),
      purchaseErrorListener(({ code = ErrorCode.Unknown, message }) => {
        // An iPhone's library also tells what ends no purchase. A purchase's own errors come with its promise.
        if (!isGivingUp && device.os !== 'ios')
          onError({ code, message, cancelled: code === ErrorCode.UserCancelled });
      }),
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
    await initConnection();
    const found = (await fetchProducts({ skus: [...ids], type: 'in-app' })) ?? [];
    // Android names what it doesn't sell, too, without a price.
    const sold = found.filter(({ displayPrice }) => displayPrice);
    return sold.map(({ id, displayPrice, currency, price }) => ({
      id,
      localizedPrice: displayPrice,
      currency,
      price: price ?? undefined,
    }));
  },
  async buy(productId) {
    // Where the phone's clock is fast, Android's library takes what was sold for an older purchase. It would go on
    // waiting, and refuse the next one.
    if (isBuying && device.os === 'android') {
      isGivingUp = true;
      await endConnection().finally(() => {
        isGivingUp = false;
      });
    }
    await initConnection();
    isBuying = true;
    const sold = await requestPurchase({
      type: 'in-app',
      request: {
        apple: { sku: productId, andDangerouslyFinishTransactionAutomatically: false },
        google: { skus: [productId] },
      },
    }).finally(() => {
      isBuying = false;
    });
    for (const { id } of [sold ?? []].flat()) justPaid.add(id);
  },
  async unfinished() {
    await initConnection();
    // What an iPhone sold before this start it tells once, before anybody listens. Its other list lacks what is used up.
    const list = device.os === 'ios' ? getPendingTransactionsIOS() : getAvailablePurchases();
    return Promise.all((await list).map(readPurchase));
  },
  async finish(purchase) {
    const original = originals.get(purchase.key);
    if (!original) throw new Error(`The shop never told of purchase ${purchase.transactionId}`);
    await finishTransaction({ purchase: original, isConsumable: true });
    originals.delete(purchase.key);
    justPaid.delete(purchase.key);
  },
};
