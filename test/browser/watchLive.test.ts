import { bea, button, screen, startEachTestAfresh, world } from './freshWorld';
import { signedInAs } from './harness';
import { profileOf } from './startRound';

startEachTestAfresh();
const patience = { timeout: 60_000 };
jest.setTimeout(180_000);

test('a green is watched, its stream comes back, and a round started there goes on in the game', async () => {
  const link = (await profileOf(world, 'Harvest Cup')).replace('CourseDetail', 'WatchLiveScreen');
  const page = await world.open(link, signedInAs(bea));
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
