import { buildSettings } from './buildSettings';
import type { StoreProduct, StorePurchase } from './deviceTypes';
import type { Purchases, StoreListeners } from './purchases';
import { simulated } from './simulatedDevice';

let listeners: StoreListeners | undefined;

const errors = {
  cancelled: { code: 'user-cancelled', message: 'The player closed the shop', cancelled: true },
  failed: { code: 'purchase-error', message: 'The shop refused the purchase', cancelled: false },
  deferred: { code: 'deferred-payment', message: 'The payment takes a while', cancelled: false },
};

/** The larger the number in its name, the dearer the product. */
function madeUpProduct(id: string): StoreProduct {
  const size = Number(/\d+/.exec(id)?.[0] ?? 50);
  const price = Math.max(1, Math.round(size / 40)) - 0.01;
  return { id, localizedPrice: `$${price.toFixed(2)}`, currency: 'USD', price };
}

function newPurchase(productId: string, state: StorePurchase['state']): StorePurchase {
  const key = `web-${Date.now()}-${Math.random().toString(36).slice(2, 8)}`;
  const transactionId = state === 'pending' ? undefined : key;
  return { key, productId, transactionId, receipt: `receipt-${key}`, state, acknowledged: false };
}

const isIphone = () => simulated.facts().os === 'ios';

simulated.on('purchase', (purchase) => listeners?.onPurchase(purchase));

export const purchases: Purchases = {
  async connect(newListeners) {
    listeners = newListeners;
    await simulated.call('purchases.connect');
    return buildSettings.standin;
  },
  async disconnect() {
    listeners = undefined;
    await simulated.call('purchases.disconnect');
  },
  async products(ids) {
    await simulated.call('purchases.products', ids);
    if (!buildSettings.standin) return [];
    return simulated.products()?.filter(({ id }) => ids.includes(id)) ?? ids.map(madeUpProduct);
  },
  async buy(productId) {
    await simulated.call('purchases.buy', productId);
    if (!buildSettings.standin) return;
    const outcome = simulated.nextStoreOutcome();
    if (outcome === 'cancelled' || outcome === 'failed') {
      listeners?.onError(errors[outcome]);
      return;
    }
    const purchase = newPurchase(productId, outcome);
    simulated.setPurchases([...simulated.purchases(), purchase]);
    if (outcome === 'pending' && isIphone()) listeners?.onError(errors.deferred);
    else listeners?.onPurchase(purchase);
  },
  async unfinished() {
    await simulated.call('purchases.unfinished');
    // An iPhone knows nothing of a payment that still waits for consent.
    return simulated.purchases().filter(({ state }) => state === 'purchased' || !isIphone());
  },
  async finish(purchase) {
    await simulated.call('purchases.finish', purchase);
    simulated.setPurchases(simulated.purchases().filter(({ key }) => key !== purchase.key));
  },
};
