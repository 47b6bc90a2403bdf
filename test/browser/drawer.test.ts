import type { Page } from 'playwright-core';
import { bea, button, startEachTestAfresh, world } from './freshWorld';
import { signedInAs } from './harness';

startEachTestAfresh();

const leftOf = async (page: Page, name: string) => (await button(page, name).boundingBox())?.x;
const openHome = () => world.open('/', signedInAs(bea));

test('the drawer slides in from the right and leaves the screen where it was', async () => {
  const page = await openHome();
  const tab = page.getByText('PLAY', { exact: true });
  const before = await tab.boundingBox();
  await button(page, 'Menu').click();
  await button(page, 'INVENTORY').click({ trial: true }); // waits until it has come to rest
  expect(await leftOf(page, 'INVENTORY')).toBeGreaterThan(50);
  expect(await tab.boundingBox()).toEqual(before);

  await button(page, 'Close').click();
  await button(page, 'INVENTORY').waitFor({ state: 'detached' });
});

test('the focus may go to the closed drawer without moving the page', async () => {
  const page = await openHome();
  const tab = page.getByText('PLAY', { exact: true });
  const before = await tab.boundingBox();
  await page
    .getByText('INVENTORY', { exact: true })
    .evaluate((label) => label.closest<HTMLElement>('[tabindex], button')?.focus());
  expect(await page.evaluate(() => document.activeElement?.textContent)).toContain('INVENTORY');
  expect(await tab.boundingBox()).toEqual(before);
});

test('a press on the avatar waits for the progress, whose first answer may get lost', async () => {
  const progress = { method: 'GET', path: '/user-progressions' };
  await world.rule({ ...progress, id: 'progress', hold: true });
  await world.rule({ ...progress, abort: true, times: 1 });
  const page = await openHome();
  await button(page, 'Menu').click();
  await button(page, 'Next level prizes').click();
  const title = page.getByText(/next level/i);
  expect(await title.count()).toBe(0);
  await world.control('release', { id: 'progress' });
  await title.first().waitFor();
});

test("an invitation carries the player's link, closes once, and asks again for a link that got lost", async () => {
  await world.rule({ method: 'GET', path: '/user-referrals', abort: true, times: 1 });
  const page = await openHome();
  await button(page, 'Menu').click();
  await button(page, 'INVITE & EARN').click();
  await page.getByText(/^\d+ TOKENS$/).waitFor();
  await page.getByText('INVITE', { exact: true }).click();
  const shared = () => page.evaluate(() => window.simulatedDevice.calls('share.open')[0]?.args[0]);
  expect(await shared()).toMatchObject({ message: expect.stringContaining(`referralCode=${bea.id}`) });

  await page.getByText('Close', { exact: true }).dblclick();
  await page.getByText('INVITE', { exact: true }).waitFor({ state: 'detached' });
  await button(page, 'Menu').click({ trial: true });
});

test('drawings that have gone are forgotten', async () => {
  const page = await openHome();
  await button(page, 'Menu').click();
  await button(page, 'YOUR STANDINGS').click();
  await page.getByText('LEAGUES').last().waitFor();
  await page.evaluate(() => window.simulatedDevice.back());
  await button(page, 'Menu').click({ trial: true });
  await page.waitForFunction(() => {
    const { SkiaViewApi } = globalThis as unknown as { SkiaViewApi: { views: object } };
    return Object.keys(SkiaViewApi.views).length === document.querySelectorAll('canvas').length;
  });
});
