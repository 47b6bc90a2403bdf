import type { Page } from 'playwright-core';
import { until } from '../until';
import { bea, button, screen, startEachTestAfresh, world } from './freshWorld';
import { signedInAs } from './harness';

startEachTestAfresh();

async function openShop() {
  const page = await world.open('/', signedInAs(bea));
  await page.getByRole('button', { name: /^Tokens/ }).click();
  await page.getByRole('button', { name: /^50 Tokens/ }).waitFor();
  return page;
}
const openPurchases = (page: Page) => page.evaluate(() => window.simulatedDevice.store.purchases.length);

async function tokens() {
  type State = { dataStates: Record<string, { userCurrency: { currentTotal: number } }> };
  const { dataStates } = await world.control<State>('state');
  return dataStates[bea.id]?.userCurrency.currentTotal ?? 0;
}

test('what was paid while the backend was away is credited after the next start, once', async () => {
  const page = await openShop();
  const before = await tokens();
  await world.rule({ method: 'POST', path: '^/pending-products', abort: true });
  await page.getByRole('button', { name: /^50 Tokens/ }).click();
  await page.getByText(/transaction error/).waitFor();
  expect([await tokens(), await openPurchases(page)]).toEqual([before, 1]);

  await world.control('rules', undefined, 'DELETE');
  for (let start = 0; start < 2; start++) {
    await page.reload();
    await page.getByRole('button', { name: /^Tokens/ }).waitFor();
    await until(async () => (await openPurchases(page)) === 0, 'the purchase is finished');
  }
  expect(await tokens()).toBe(before + 50);
});

test('the back button leaves the shop as its Close button does', async () => {
  const page = await openShop();
  expect(await page.evaluate(() => window.simulatedDevice.back())).toBe(true);
  await screen(page, 'IAPScreen').waitFor({ state: 'detached' });
  await button(page, 'Menu').click({ trial: true });
});

test('who ends the app while a prize is being paid for is told after the next start, and has paid once', async () => {
  const page = await world.open('/', signedInAs(bea));
  await button(page, 'PRIZES').click();
  await page.getByText('Trophy Shield').first().click();
  const before = await tokens();
  await world.rule({ method: 'POST', path: '/purchase/', hold: true, keepEffect: true });
  await button(page, 'Redeem With Tokens').click();
  await button(page, 'Redeem').click();
  await until(async () => (await tokens()) === before - 15, 'it is paid for');
  await page.reload();
  await page.getByText('Yay! You successfully redeemed Trophy Shield.').waitFor();
  await page.getByRole('button', { name: `Tokens: ${before - 15}` }).waitFor();
});
