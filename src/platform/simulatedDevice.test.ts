import type { advertisements } from './advertisements';
import type { links } from './links';
import type { permissions } from './permissions';
import type { purchases } from './purchases';
import type { SimulatedDevice } from './simulatedDevice';

type Tab = {
  page: SimulatedDevice;
  links: typeof links;
  permissions: typeof permissions;
  purchases: typeof purchases;
  advertisements: typeof advertisements;
};

/** Loads the adapters afresh, as a reload of the tab does. */
function loadTab(): Tab {
  jest.resetModules();
  return {
    page: require('./simulatedDevice').simulatedDevice,
    links: require('./links').links,
    permissions: require('./permissions').permissions,
    purchases: require('./purchases').purchases,
    advertisements: require('./advertisements').advertisements,
  };
}

beforeEach(() => {
  const items = new Map<string, string>();
  const storage: Pick<Storage, 'getItem' | 'setItem' | 'removeItem'> = {
    getItem: (key) => items.get(key) ?? null,
    setItem: (key, value) => void items.set(key, value),
    removeItem: (key) => void items.delete(key),
  };
  Object.defineProperty(globalThis, 'sessionStorage', { value: storage, configurable: true });
});
afterEach(() => Reflect.deleteProperty(globalThis, 'sessionStorage'));

test('what was scripted holds for later loads of the tab, until the reset', async () => {
  const first = loadTab();
  first.page.permission('notifications', 'blocked');
  first.page.fail('links.open', 2);
  first.page.store.products = [{ id: 'coins', localizedPrice: '2 €', currency: 'EUR', price: 2 }];
  await expect(first.links.open('mailto:a')).rejects.toThrow();

  const second = loadTab();
  expect(await second.permissions.check('notifications')).toBe('blocked');
  expect(await second.purchases.products(['coins', 'gems'])).toMatchObject([{ id: 'coins' }]);
  await expect(second.links.open('mailto:a')).rejects.toThrow();
  await second.links.open('mailto:b');
  expect(second.page.calls('links.open').map(({ args }) => args)).toEqual([['mailto:a'], ['mailto:b']]);
  second.page.reset();

  const third = loadTab();
  expect(await third.permissions.check('notifications')).toBe('denied');
  expect(third.page.calls('links.open')).toEqual([]);
});

test('a link opens the next load, and only that one', async () => {
  loadTab().page.launch({ url: 'app://x?screen=WinScreen' });
  expect(await loadTab().links.initialUrl()).toBe('app://x?screen=WinScreen');
  expect(await loadTab().links.initialUrl()).toBeNull();
});

test('an unfinished purchase is still there after a restart, a finished one is not', async () => {
  const first = loadTab();
  const onPurchase = jest.fn();
  const onError = jest.fn();
  await first.purchases.connect({ onPurchase, onError });
  first.page.store.next('cancelled');
  await first.purchases.buy('coins');
  expect(onError).toHaveBeenCalledWith(expect.objectContaining({ cancelled: true }));
  await first.purchases.buy('coins');
  expect(onPurchase).toHaveBeenCalledWith(
    expect.objectContaining({ productId: 'coins', state: 'purchased' }),
  );

  const second = loadTab();
  const [purchase] = await second.purchases.unfinished();
  if (!purchase) throw new Error('The purchase is gone');
  await second.purchases.finish(purchase);
  expect(await loadTab().purchases.unfinished()).toEqual([]);
});

test('the back button asks the newest handler first and the fallback last', () => {
  const { page } = loadTab();
  const { backButton } = require('./backButton') as typeof import('./backButton');
  const asked: string[] = [];
  const handler = (name: string, consumes: boolean) => () => {
    asked.push(name);
    return consumes;
  };
  expect(page.back()).toBe(false);
  backButton.onUnhandled(handler('fallback', true));
  const close = backButton.onPress(handler('screen', true));
  backButton.onPress(handler('newest', false));
  expect(page.back()).toBe(true);
  close();
  expect(page.back()).toBe(true);
  expect(asked).toEqual(['newest', 'screen', 'newest', 'fallback']);
});
