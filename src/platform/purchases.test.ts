import * as shop from 'expo-iap';
import { device } from './device';
import type { StorePurchase } from './deviceTypes';
import { simulatedDevice } from './simulatedDevice';

const mockShop = {
  isConnected: false,
  /** Android's library compares the phone's time with that of the sale. */
  isClockFast: false,
  endPurchase: undefined as ((error: Error) => void) | undefined,
  tellError: (_error: object) => {},
  os: () => device.os,
  receipt: '',
  sold: [] as unknown[],
  bought: null as unknown,
  /** Before the next question the connection is lost without a word. */
  async answer<T>(value: T) {
    if (!mockShop.isConnected) throw new Error('not-prepared');
    mockShop.isConnected = false;
    return value;
  },
};
jest.mock('expo-iap', () => ({
  ErrorCode: {},
  async initConnection() {
    mockShop.isConnected = true;
    return true;
  },
  async endConnection() {
    const error = Object.assign(new Error('closed'), { code: 'service-disconnected' });
    mockShop.tellError(error);
    mockShop.endPurchase?.(error);
    mockShop.endPurchase = undefined;
    mockShop.isConnected = false;
    return true;
  },
  purchaseErrorListener(tell: typeof mockShop.tellError) {
    mockShop.tellError = tell;
    return { remove() {} };
  },
  purchaseUpdatedListener: jest.fn(() => ({ remove() {} })),
  finishTransaction: jest.fn(),
  requestPurchase() {
    if (mockShop.endPurchase) throw new Error('Another purchase is already in progress');
    return mockShop.isClockFast
      ? new Promise((_, reject) => {
          mockShop.endPurchase = reject;
        })
      : mockShop.answer(mockShop.bought);
  },
  fetchProducts: () =>
    mockShop.answer([
      { id: 'tokens_50', displayPrice: '$1.00', currency: 'USD', price: 1 },
      { id: 'tokens_60', displayPrice: '', currency: '', price: null },
    ]),
  /** An iPhone's list has no goods that are used up. */
  getAvailablePurchases: () => mockShop.answer(mockShop.os() === 'ios' ? [] : mockShop.sold),
  async getPendingTransactionsIOS() {
    if (mockShop.os() !== 'ios') throw new Error('only available on iOS');
    return mockShop.answer(mockShop.sold);
  },
  async getReceiptDataIOS() {
    if (!mockShop.receipt) throw new Error('receipt-failed');
    return mockShop.receipt;
  },
  requestReceiptRefreshIOS: jest.fn(),
}));
const { purchases } = jest.requireActual<typeof import('./purchases')>('./purchases');

const common = { productId: 'tokens_50', purchaseState: 'purchased' };
const android = { ...common, dataAndroid: '{}', purchaseToken: 'token' };
const iphone = { ...common, id: '7', transactionId: '7' };
const [oldReceipt, receipt] = [btoa('sold: 6'), btoa('sold: 6, 7')];

/** What is told of purchases, in order, and the shop's way to tell. */
async function listen() {
  const reports: StorePurchase[] = [];
  await purchases.connect({ onPurchase: (purchase) => reports.push(purchase), onError: () => {} });
  const report = jest.mocked(shop.purchaseUpdatedListener).mock.lastCall?.[0];
  return { reports, report: (purchase: object) => report?.(purchase as never) };
}

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test.each([
  [
    'a slow payment on Android, which gets its number in the end',
    { ...android, id: 'token', transactionId: null, purchaseState: 'pending' },
    { ...android, id: 'GPA.1', transactionId: 'GPA.1' },
    '',
    '{}',
  ],
  [
    'a purchase that an iPhone signs anew',
    { ...iphone, purchaseToken: 'signed once' },
    { ...iphone, purchaseToken: 'signed twice' },
    receipt,
    receipt,
  ],
  [
    'a purchase on an iPhone that has no receipt yet',
    { ...iphone, purchaseToken: 'signed once' },
    { ...iphone, purchaseToken: 'signed twice' },
    '',
    'signed twice',
  ],
])('%s is known by one key, and finished as last reported', async (_case, first, last, found, sent) => {
  mockShop.receipt = found;
  const { reports, report } = await listen();
  for (const purchase of [first, last]) {
    void report(purchase);
    await jest.advanceTimersByTimeAsync(11_000);
  }
  const [before, after] = reports as [StorePurchase, StorePurchase];
  expect(after).toMatchObject({ key: before.key, receipt: sent });
  await purchases.finish(after);
  expect(shop.finishTransaction).toHaveBeenLastCalledWith({ purchase: last, isConsumable: true });
});

test('an iPhone’s receipt is waited for until it names the purchase', async () => {
  mockShop.receipt = oldReceipt;
  const { reports, report } = await listen();
  void report(iphone);
  await jest.advanceTimersByTimeAsync(8000);
  expect(reports).toEqual([]);
  mockShop.receipt = receipt;
  await jest.advanceTimersByTimeAsync(1000);
  expect(reports).toMatchObject([{ receipt }]);
});

test('who has just paid is asked for the password once, and what came meanwhile counts without it', async () => {
  jest.mocked(shop.requestReceiptRefreshIOS).mockImplementationOnce(async () => {
    mockShop.receipt = receipt;
    throw new Error('user-cancelled');
  });
  simulatedDevice.set({ os: 'ios' });
  Object.assign(mockShop, { receipt: oldReceipt, bought: iphone, sold: [iphone] });
  const { reports, report } = await listen();
  await purchases.buy('tokens_50');
  void report(iphone);
  await jest.advanceTimersByTimeAsync(5000);
  // Back in the app, it asks what is left to finish.
  const unfinished = purchases.unfinished();
  await jest.advanceTimersByTimeAsync(6000);
  expect([...reports, ...(await unfinished)]).toMatchObject([{ receipt }, { receipt }]);

  mockShop.receipt = oldReceipt;
  void report(iphone);
  await jest.advanceTimersByTimeAsync(11_000);
  expect(reports[1]).toMatchObject({ receipt: oldReceipt });
  expect(shop.requestReceiptRefreshIOS).toHaveBeenCalledTimes(1);
});

test.each([
  ['android', { ...android, id: 'GPA.1', transactionId: 'GPA.1' }],
  ['ios', iphone],
] as const)(
  'on %s the shop sells, and tells what it sold, after each loss of its connection',
  async (os, sold) => {
    simulatedDevice.set({ os });
    mockShop.receipt = receipt;
    mockShop.sold = [sold];
    expect(await purchases.unfinished()).toMatchObject([{ transactionId: sold.transactionId }]);
    expect(await purchases.products(['tokens_50', 'tokens_60'])).toMatchObject([{ id: 'tokens_50' }]);
    await purchases.buy('tokens_50');
    jest.restoreAllMocks();
  },
);

test('where the phone’s clock is fast, the next purchase is not refused for the one before', async () => {
  simulatedDevice.set({ os: 'android' });
  const onError = jest.fn();
  await purchases.connect({ onPurchase: () => {}, onError });
  mockShop.isClockFast = true;
  const first = purchases.buy('tokens_50');
  await Promise.resolve();
  mockShop.isClockFast = false;
  const next = purchases.buy('tokens_50');
  await expect(first).rejects.toThrow('closed');
  await next;
  expect(onError).not.toHaveBeenCalled();

  // Of a connection that broke by itself the purchase's own answer may say nothing.
  mockShop.tellError({ code: 'service-disconnected' });
  expect(onError).toHaveBeenCalled();
});
