import * as shop from 'expo-iap';
import type { StorePurchase } from './deviceTypes';

jest.mock('expo-iap', () => ({
  ErrorCode: {},
  initConnection: async () => true,
  purchaseErrorListener: () => ({ remove() {} }),
  purchaseUpdatedListener: jest.fn(() => ({ remove() {} })),
  finishTransaction: jest.fn(),
}));
const { purchases } = jest.requireActual<typeof import('./purchases')>('./purchases');

const common = { productId: 'tokens_50', purchaseState: 'purchased' };
const android = { ...common, dataAndroid: '{}', purchaseToken: 'token' };

test.each([
  [
    'a slow payment on Android, which gets its number in the end',
    { ...android, id: 'token', transactionId: null, purchaseState: 'pending' },
    { ...android, id: 'GPA.1', transactionId: 'GPA.1' },
  ],
  [
    'a purchase that an iPhone signs anew',
    { ...common, id: '7', transactionId: '7', purchaseToken: 'signed once' },
    { ...common, id: '7', transactionId: '7', purchaseToken: 'signed twice' },
  ],
])('%s is known by one key, and finished as last reported', async (_case, first, last) => {
  const reports: StorePurchase[] = [];
  await purchases.connect({ onPurchase: (purchase) => reports.push(purchase), onError: () => {} });
  const report = jest.mocked(shop.purchaseUpdatedListener).mock.lastCall?.[0];
  for (const purchase of [first, last]) report?.(purchase as never);
  const [before, after] = reports as [StorePurchase, StorePurchase];
  expect(after.key).toBe(before.key);
  await purchases.finish(after);
  expect(shop.finishTransaction).toHaveBeenLastCalledWith({ purchase: last, isConsumable: true });
});
