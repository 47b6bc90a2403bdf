import { serverTextDictAtom } from '@/domain/atoms/app';
import { appStore } from '@/domain/atoms/appStore';
import { isStillPlayer } from '@/domain/atoms/isStillPlayer';
import { purchaseTransactionErrorAtom, successfulPurchaseAtom } from '@/domain/atoms/store';
import { signedInUserIdAtom, userIdAtom } from '@/domain/atoms/user';
import { ProductTransactionTypeEnum, ProductTypeLocal } from '@/domain/LocalEnums';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { ZbqLogger } from '@/domain/ZbqLogger';
import type { StoreProduct, StorePurchase } from '@/platform/deviceTypes';
import { purchases, type StoreError } from '@/platform/purchases';
import { AnalyticEventName } from '@/services/AnalyticEventName';
import { errorRecord } from '@/services/errorRecord';
import { inTime } from '@/services/inTime';
import { beginChange } from '@/services/justTold';
import { PendingProductsAPI } from '@/services/PendingProductsAPI';
import { ProductsAPI } from '@/services/ProductsAPI';
import { HttpError } from '@/services/rest';
import { storePlatform } from '@/services/storePlatform';
import { followBalance } from '@/services/useGetUserDataState';
import { trackEvent } from '@/services/useTrackAnalyticEvent';
import { buyers } from './buyers';

const log = new ZbqLogger('IAPContext');
/** The player has paid and waits; finishing and refreshing may also end later. */
const AFTERCARE_MS = 10_000;

type PurchaseOutcome =
  /** Also published in `successfulPurchaseAtom`. */
  | { status: 'credited' }
  | { status: 'cancelled' }
  /** The phone's shop sold nothing. */
  | { status: 'refused'; message: string }
  /** Bought, but not credited yet. The shop keeps the purchase for another try. */
  | { status: 'unverified'; message: string };

type Order = { productId: string; settle: (outcome: PurchaseOutcome) => void };

// A phone shows one sheet of its shop at a time, and the shop's errors name no product.
let order: Order | undefined;
const knownProducts = new Map<string, StoreProduct>();
// Purchases by their keys. The shop may report one more than once.
const underWay = new Set<string>();
const accepted = new Set<string>();
/** They wait for a sign-in, for any at all or their buyer's, or for another try. */
const waiting = new Map<string, StorePurchase>();
let connection: Promise<boolean> | undefined;

const textOf = (key: ServerTextKey) => appStore.get(serverTextDictAtom)[key];

function settleOrder(outcome: PurchaseOutcome) {
  const settled = order;
  order = undefined;
  settled?.settle(outcome);
}

const orderFor = (productId: string) => (order?.productId === productId ? order : undefined);

/** What nobody waits for ends without a word; after a failure it is tried again later. */
function end(productId: string, outcome: PurchaseOutcome) {
  if (!orderFor(productId)) return;
  if (outcome.status === 'unverified') appStore.set(purchaseTransactionErrorAtom, outcome.message);
  settleOrder(outcome);
}

class OtherPlayer extends Error {}

/** Answers with the product once the backend has taken over the purchase. */
async function handOver(
  { productId, transactionId = '' }: StorePurchase,
  transactionReceipt: string,
  buyer: string,
) {
  const { data: product } = await inTime(ProductsAPI.getProductByPlatformAndAppStoreProductId(productId));
  if (!product) throw new Error('The backend does not know the product');
  const {
    localizedPrice = '',
    currency = '',
    price,
  }: Partial<StoreProduct> = knownProducts.get(productId) ?? {};
  const sale = {
    appStoreProductId: product.appStoreProductId ?? productId,
    currency,
    price: Number.isFinite(price) ? price : undefined,
  };

  const isBuyerHere = () => appStore.get(signedInUserIdAtom) === buyer;
  if (!isBuyerHere()) throw new OtherPlayer();
  const { status } = await inTime(
    PendingProductsAPI.sendPendingTransaction(
      {
        ...sale,
        productId: product.id,
        transactionReceipt,
        transactionId,
        transactionPlatform: storePlatform(),
        transactionType: ProductTransactionTypeEnum.InAppPurchase,
        localizedPrice,
      },
      { mayRepeat: isBuyerHere, keepsAnswer: true },
    ),
  );
  if (status !== 200) throw new Error(`The backend answered ${status}`);

  void trackEvent(AnalyticEventName.InAppPurchase_CompleteTransaction, {
    appStoreProductId: sale.appStoreProductId,
    currency,
    productName: product.name,
    productPrice: sale.price,
    productLocalizedPrice: localizedPrice,
    quantity: product.quantity,
    isPromo: product.isPromo,
  });
  return product;
}

/** The purchase is the player's by now, whatever fails here. */
async function takeCare(what: string, work: Promise<unknown>) {
  try {
    await inTime(work, AFTERCARE_MS);
  } catch (error) {
    log.error(what, errorRecord(error));
  }
}

/** Until it is finished, an iPhone sells the product to nobody. */
async function finish(purchase: StorePurchase) {
  waiting.delete(purchase.key);
  const tryAgainLater = (error: unknown) => {
    waiting.set(purchase.key, purchase);
    throw error;
  };
  await takeCare('a purchase was not finished', purchases.finish(purchase).catch(tryAgainLater));
}

async function credit(purchase: StorePurchase, userId: string) {
  const { key, productId } = purchase;
  // Also until it is finished: the wait for it has not ended yet.
  if (underWay.has(key)) return;
  underWay.add(key);
  const outcome = await settle(purchase, userId).finally(() => underWay.delete(key));
  end(productId, outcome);
}

async function settle(purchase: StorePurchase, userId: string): Promise<PurchaseOutcome> {
  const { key, productId, transactionId, receipt } = purchase;
  if (accepted.has(key)) {
    await finish(purchase);
    // An iPhone sells nothing new before that: who buys the product again gets the old purchase once more.
    return { status: 'cancelled' };
  }
  if (!receipt) {
    log.error('a purchase came without a receipt', productId, transactionId);
    return { status: 'unverified', message: textOf(ServerTextKey.TRANSACTION_ERROR_TXT) };
  }
  const waitForBuyer = (): PurchaseOutcome => {
    waiting.set(key, purchase);
    // Whoever buys what another player's purchase still blocks gets nothing for now.
    return { status: 'refused', message: '' };
  };
  if (buyers.of(key, productId, userId) !== userId) return waitForBuyer();

  const tellBalance = beginChange();
  let product: Awaited<ReturnType<typeof handOver>>;
  try {
    product = await handOver(purchase, receipt, userId);
    accepted.add(key);
    buyers.forget(key);
  } catch (error) {
    if (error instanceof OtherPlayer) return waitForBuyer();
    // Who leaves and comes back has it tried again.
    waiting.set(key, purchase);
    log.error('a purchase could not be handed over', productId, transactionId, errorRecord(error));
    const reason = error instanceof HttpError ? error.body.message : undefined;
    return { status: 'unverified', message: reason || textOf(ServerTextKey.TRANSACTION_ERROR_TXT) };
  }

  const { quantity, productType } = product;
  const isTokens = (productType ?? ProductTypeLocal.Currency) === ProductTypeLocal.Currency;
  // What was bought earlier may be credited since.
  if (isTokens && orderFor(productId)) tellBalance({ tokens: quantity ?? 0 });
  else followBalance();
  await finish(purchase);
  if (isStillPlayer(userId)) {
    appStore.set(successfulPurchaseAtom, {
      productId,
      quantity: quantity ?? 0,
      productName: product.name ?? '',
      productType: productType ?? ProductTypeLocal.Currency,
    });
    appStore.set(purchaseTransactionErrorAtom, '');
  }
  return { status: 'credited' };
}

/** Paid later, in cash or after a parent's consent; the shop then reports the purchase again. */
const endPending = (productId: string) =>
  end(productId, { status: 'unverified', message: textOf(ServerTextKey.LONG_PURCHASE_ERROR_TEXT) });

function take(purchase: StorePurchase) {
  const userId = appStore.get(signedInUserIdAtom);
  if (!userId) waiting.set(purchase.key, purchase);
  else if (purchase.state === 'pending') {
    buyers.of(purchase.key, purchase.productId, userId);
    endPending(purchase.productId);
  } else void credit(purchase, userId);
}

function takeWaiting() {
  const known = [...waiting.values()];
  waiting.clear();
  for (const purchase of known) take(purchase);
}

function endOrder({ code, message = '', cancelled }: Partial<StoreError>, of = order) {
  // Its end was told before, and the product may have been ordered again.
  if (of !== order) return;
  log.warn('the shop ends a purchase', of?.productId, code);
  const isCancelled = cancelled || code === 'user-cancelled';
  if (of && (code === 'deferred-payment' || code === 'pending')) {
    buyers.defer(of.productId);
    endPending(of.productId);
  } else {
    if (of) buyers.cancel(of.productId);
    settleOrder(isCancelled ? { status: 'cancelled' } : { status: 'refused', message });
  }
}

function connect() {
  return purchases.connect({ onPurchase: take, onError: (error) => endOrder(error) });
}

/** The phone's shop. Whatever it reports as bought is handed to the backend, whoever asked for it. */
export const phoneShop = {
  /** Connects unless it is connected, and takes up what earlier tries left unfinished. */
  async open() {
    try {
      connection ??= connect();
      const hasShop = await connection;
      if (!hasShop) return;
    } catch (error) {
      connection = undefined;
      log.error('no connection to the shop', errorRecord(error));
      return;
    }
    try {
      for (const purchase of await purchases.unfinished()) {
        if (purchase.state !== 'unknown' && !purchase.acknowledged) take(purchase);
      }
    } catch (error) {
      log.error('no list of unfinished purchases', errorRecord(error));
    }
  },

  async close() {
    connection = undefined;
    // The shop keeps them, and reports them to the next connection.
    waiting.clear();
    await purchases.disconnect().catch((error) => log.error(errorRecord(error)));
  },

  /** Purchases that wait for a player are handed over as soon as that one signs in. Returns its end. */
  followPlayer: () => appStore.sub(signedInUserIdAtom, takeWaiting),

  async products(ids: readonly string[]) {
    const products = await purchases.products(ids);
    for (const product of products) knownProducts.set(product.id, product);
    return products;
  },

  /** Opens the shop's sheet. A newer order ends the wait for an older one, as if that was cancelled. */
  buy: (productId: string) =>
    new Promise<PurchaseOutcome>((settle) => {
      settleOrder({ status: 'cancelled' });
      const placed = { productId, settle };
      order = placed;
      buyers.order(productId, appStore.get(userIdAtom) ?? '');
      purchases.buy(productId).catch((error) => endOrder(error, placed));
    }),
};
