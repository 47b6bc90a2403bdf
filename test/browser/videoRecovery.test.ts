import { becomeWatchPage } from '@standin/hole/watch/becomeWatchPage';
import type { Page } from 'playwright-core';
import { startWorld } from './harness';

let world: Awaited<ReturnType<typeof startWorld>>;
let page: Page;
let channel: string;

beforeAll(async () => {
  world = await startWorld();
  const { robots } = await world.control<{ robots: Record<string, unknown> }>('state');
  channel = `green-${Object.keys(robots)[0]?.slice(0, 8)}`;
  page = await world.open('/_standin/connections');
  await becomeWatchPage(page);
  await page.evaluate((name) => window.watch(name), channel);
  await moreFrames();
});
afterAll(() => world.stop());

async function moreFrames() {
  const seen = await page.evaluate(() => window.watched.frames);
  await page.waitForFunction((count) => window.watched.frames > count + 30, seen);
}

test.each<[string, () => Promise<unknown>]>([
  ['a change of screens', () => page.evaluate(() => window.changeScreen())],
  ['a new computer at the hole', () => world.control('video', { channel, replacePeer: true })],
  ['a dropped signalling hub', () => world.control('hubs', { hub: 'webrtc-signalling', drop: true })],
  [
    'a trip to the background',
    async () => {
      await page.evaluate(() => window.simulatedDevice.appState('background'));
      await page.waitForFunction(() => !document.querySelector('video'));
      await page.evaluate(() => window.simulatedDevice.appState('active'));
    },
  ],
])('the picture survives %s', async (_what, happen) => {
  await happen();
  await moreFrames();
});
