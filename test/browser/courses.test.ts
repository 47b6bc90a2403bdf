import type { Page } from 'playwright-core';
import { until } from '../until';
import { bea, button, startEachTestAfresh, world } from './freshWorld';
import { signedInAs } from './harness';
import { fillFirstTab } from './manyCourses';
import { profileOf } from './startRound';

startEachTestAfresh();

async function fingersOn(page: Page) {
  const devtools = await page.context().newCDPSession(page);
  return (
    type: 'touchStart' | 'touchMove' | 'touchEnd',
    ...touchPoints: { x: number; y: number; id?: number }[]
  ) => devtools.send('Input.dispatchTouchEvent', { type, touchPoints });
}

async function dragDown(page: Page, from: number, to: number) {
  const touch = await fingersOn(page);
  await touch('touchStart', { x: 190, y: from });
  for (let y = from; y <= to; y += 10) await touch('touchMove', { x: 190, y });
  await touch('touchEnd');
}

test('a long list of courses is scrolled to its end, pulled anew and left for a course', async () => {
  await fillFirstTab(world, 90);
  const page = await world.open('/', signedInAs(bea));
  await button(page, 'PLAY SOLO').click();
  await button(page, 'Green 1').waitFor();

  await page.mouse.move(190, 500);
  await until(async () => {
    await page.mouse.wheel(0, 3000);
    return button(page, 'Green 90').isVisible();
  }, 'the last course');
  await until(async () => {
    await page.mouse.wheel(0, -9000);
    return button(page, 'Green 1').isVisible();
  }, 'the first course');

  const pages = () => world.requests('GET', '/courses-aggregate/v3/by-tab-id');
  const before = (await pages()).length;
  await until(async () => {
    await dragDown(page, 300, 480);
    return (await pages()).length > before;
  }, 'the list is asked for anew');
  expect((await pages()).at(-1)?.path).toMatch(/startIndex=0&numCourses=1[02]0$/);

  await button(page, 'Green 2').click();
  await page.getByTestId('screen-CourseDetail').waitFor();
});

test('the slopes of a hole stay under the finger when a second one joins it', async () => {
  const page = await world.open(await profileOf(world, 'Ticket Trail'), signedInAs(bea));
  await button(page, 'Hole Info').tap();
  await button(page, 'View Slopes').first().tap();
  await button(page, 'Close').tap({ trial: true });
  const picture = page.locator('[aria-modal="true"] img');
  const place = async () => (await picture.boundingBox()) ?? { x: 0, width: 0 };
  const start = await place();

  const touch = await fingersOn(page);
  await touch('touchStart', { x: 200, y: 400, id: 0 });
  for (const x of [220, 240, 280]) await touch('touchMove', { x, y: 400, id: 0 });
  await until(async () => (await place()).x > start.x + 30, 'it follows');
  const moved = await place();
  const spread = (apart: number) => [
    { x: 280 + apart, y: 400, id: 0 },
    { x: 100 - apart, y: 500, id: 1 },
  ];
  await touch('touchStart', ...spread(0));
  let apart = 0;
  await until(async () => {
    apart += 2;
    await touch('touchMove', ...spread(apart));
    return (await place()).width > start.width;
  }, 'it grows');
  expect(Math.abs((await place()).x - moved.x)).toBeLessThan(20);
});
