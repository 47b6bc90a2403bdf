import type { Page } from 'playwright-core';
import { until } from '../until';
import { bea, button, startEachTestAfresh, world } from './freshWorld';
import { signedInAs } from './harness';
import { fillFirstTab } from './manyCourses';

startEachTestAfresh();

async function dragDown(page: Page, from: number, to: number) {
  const devtools = await page.context().newCDPSession(page);
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...touchPoints: { x: number; y: number }[]) =>
    devtools.send('Input.dispatchTouchEvent', { type, touchPoints });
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
