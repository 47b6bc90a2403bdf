import { until } from '../until';
import { bea, button, paramsOf, screen, startEachTestAfresh, switchRobot, world } from './freshWorld';
import { signedInAs } from './harness';
import { profileOf } from './startRound';

startEachTestAfresh();
const patience = { timeout: 60_000 };
jest.setTimeout(180_000);

const liveViewOf = async (course: string) =>
  (await profileOf(world, course)).replace('CourseDetail', 'WatchLiveScreen');

/** Bea has begun a round on another phone. */
async function startElsewhere(courseId: string | undefined) {
  const [account] = await world.requests('GET', `/user-data-states/${bea.id}`);
  const started = await fetch(`${world.url}/rounds/start`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json', Authorization: account?.headers?.authorization ?? '' },
    body: JSON.stringify({ courseId, tournamentId: '00000000-0000-0000-0000-000000000000' }),
  });
  expect(started.status).toBe(200);
}

test('a green is watched, its stream comes back, and a round started there goes on in the game', async () => {
  const page = await world.open(await liveViewOf('Harvest Cup'), signedInAs(bea));
  const isPlaying = () =>
    page.waitForFunction(() => (document.querySelector('video')?.currentTime ?? 0) > 0, null, patience);
  await isPlaying();

  await world.control('streams', { drop: true });
  const lost = page.getByText('Waiting for an available watch camera spot..');
  await lost.waitFor(patience);
  await lost.waitFor({ state: 'hidden', ...patience });
  await isPlaying();

  await button(page, '5 Tokens').tap();
  // A slow machine is warned of its connection first.
  const insist = button(page, 'Start My Round!');
  const pay = button(page, '5 Tokens').nth(1);
  await insist.or(pay).waitFor(patience);
  if (await insist.isVisible()) await insist.tap();
  await pay.tap();
  await screen(page, 'GameScreenV3').waitFor(patience);
});

test('what has faded out takes no taps', async () => {
  const page = await world.open(await liveViewOf('Neon Nights'), signedInAs(bea));
  await button(page, 'Gifts').waitFor(patience);
  const cross = await button(page, 'Close').first().boundingBox();
  if (!cross) throw new Error('There is no way out');
  await button(page, 'Gifts').tap();
  const gift = page.getByText('Send', { exact: true });
  await gift.waitFor(patience);
  await page.touchscreen.tap(cross.x + cross.width / 2, cross.y + cross.height / 2);
  await gift.waitFor({ state: 'hidden' });
  expect(await screen(page, 'WatchLiveScreen').count()).toBe(1);
});

test('phones touch nothing outside of what it lies in, nor the chat that the keyboard lifts', async () => {
  const page = await world.open(await liveViewOf('Neon Nights'), signedInAs(bea));
  const field = page.getByPlaceholder('Type Message...');
  await field.waitFor(patience);
  await page.evaluate(() => window.simulatedDevice.keyboard(500));
  await until(async () => ((await field.boundingBox())?.y ?? 844) < 844 - 500, 'the chat is lifted');
  const isWithinAll = await field.evaluate((inner) => {
    const { top } = inner.getBoundingClientRect();
    for (let box = inner.parentElement; box; box = box.parentElement)
      if (box.getBoundingClientRect().top > top) return false;
    return true;
  });
  expect(isWithinAll).toBe(true);
});

test('a round that waits on another course is waited for there', async () => {
  const page = await world.open(await liveViewOf('Harvest Cup'), signedInAs(bea));
  await button(page, '5 Tokens').waitFor(patience);

  const stream = page.waitForRequest(/\/live\/lighthouse-cove$/, patience);
  const courseId = (await liveViewOf('Lighthouse Cove')).split('=').at(-1);
  await startElsewhere(courseId);
  await stream;
  await page.getByText('Up In:').waitFor(patience);
});

test('a turn that comes on another course leads there, with its own holes and picture', async () => {
  const page = await world.open(await liveViewOf('Harvest Cup'), signedInAs(bea));
  await button(page, '5 Tokens').waitFor(patience);

  const courseId = (await liveViewOf('Frozen Lake')).split('=').at(-1) ?? '';
  await switchRobot(courseId, false);
  await startElsewhere(courseId);
  await switchRobot(courseId, true);
  await screen(page, 'GameScreenV3').waitFor(patience);
  expect(await paramsOf(page, 'GameScreenV3')).toMatchObject({ courses: [{ id: courseId }] });
  await button(page, 'AIM →').waitFor(patience);
});
