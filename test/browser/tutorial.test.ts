import type { Page } from 'playwright-core';
import { screen, startEachTestAfresh, world } from './freshWorld';
import { signedInAs } from './harness';

startEachTestAfresh();

/** A player who has never played, on the way to the first green. */
async function openTutorial() {
  const newcomer = await world.player();
  const { id } = newcomer;
  await world.control('state', { users: { [id]: { completedTutorials: [] } } }, 'PATCH');
  const page = await world.open('/', signedInAs(newcomer));
  await page.getByRole('button', { name: /let's golf/i }).click();
  return { page, id };
}

async function holder(page: Page) {
  const devtools = await page.context().newCDPSession(page);
  return {
    async press(name: string) {
      const box = await page.getByRole('button', { name }).boundingBox();
      if (!box) throw new Error(`${name} is not shown`);
      const touchPoints = [{ x: box.x + box.width / 2, y: box.y + box.height / 2 }];
      await devtools.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints });
    },
    lift: () => devtools.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] }),
  };
}
const film = (page: Page) =>
  page.evaluate(() => {
    const video = document.querySelector('video');
    return { position: video?.currentTime ?? 0, isPaused: video?.paused };
  });

test('a newcomer aims, powers up and putts; the film runs only while the control is held', async () => {
  // The first answer is lost on its way.
  await world.rule({ method: 'POST', path: 'complete-tutorial', status: 500, times: 1 });
  const { page, id } = await openTutorial();
  await page.getByText('Tap anywhere to continue').tap();
  expect(await page.getByRole('tablist').count()).toBe(0);
  const finger = await holder(page);

  const aiming = page.getByText('Press and hold to aim');
  await aiming.waitFor();
  await finger.press('AIM →');
  await aiming.waitFor({ state: 'hidden' });
  await finger.lift();
  await aiming.waitFor();
  const { position, isPaused } = await film(page);
  expect(isPaused).toBe(true);
  expect(position).toBeLessThan(1.95);

  await finger.press('AIM →');
  await page.getByText('Press and hold to power up').waitFor();
  expect(await film(page)).toMatchObject({ isPaused: true });
  await finger.lift();
  await finger.press('+ POWER');
  const ball = page.getByRole('button', { name: 'Tap Ball' });
  await ball.first().waitFor();
  await finger.lift();
  await ball.first().tap();

  await page.getByText('Awesome shot, you just earned').waitFor();
  await page.getByText('Tap anywhere to complete').tap();
  await screen(page, 'ModeSelectScreen').waitFor();
  expect(await world.requests('POST', `/users/v2/${id}/complete-tutorial`)).toHaveLength(2);
});

test('without its film the tutorial can be tried again or left, and stays uncompleted', async () => {
  await world.rule({ method: 'GET', path: '^/tutorials/', status: 404, times: 2 });
  const { page, id } = await openTutorial();
  await page.getByRole('button', { name: 'Try again' }).click();
  await page.getByRole('button', { name: 'Skip' }).click();
  await screen(page, 'ModeSelectScreen').waitFor();
  expect(await world.requests('POST', `/users/v2/${id}/complete-tutorial`)).toEqual([]);
});
