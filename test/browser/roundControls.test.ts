import { startWorld } from './harness';

let world: Awaited<ReturnType<typeof startWorld>>;
beforeAll(async () => {
  world = await startWorld();
});
afterAll(() => world.stop());

test('thumbs: a short press is one step, a hold lasts until the finger leaves', async () => {
  const page = await world.open('/gallery/RoundControls');
  const devtools = await page.context().newCDPSession(page);
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...touchPoints: { x: number; y: number }[]) =>
    devtools.send('Input.dispatchTouchEvent', { type, touchPoints });
  const heard = (text: string | RegExp) => page.getByText(text).waitFor();
  async function hold(name: string, until: string | RegExp) {
    const button = page.getByRole('button', { name }).first();
    await button.scrollIntoViewIfNeeded();
    const box = await button.boundingBox();
    if (!box) throw new Error(`${name} is not shown`);
    const x = box.x + box.width / 2;
    await touch('touchStart', { x, y: box.y + box.height / 2 });
    // Thumbs slide off what they don't see.
    await touch('touchMove', { x, y: box.y - 10 });
    await heard(until);
    await touch('touchEnd');
  }
  const tap = (name: string) => page.getByRole('button', { name }).first().tap();

  await tap('AIM ←');
  await heard('nudge1');
  await tap('AIM →');
  await heard('nudge1 nudge-1');
  await hold('AIM ←', 'nudge1 nudge-1 turn85');
  await hold('AIM →', 'nudge1 nudge-1 turn85 stop turn-85');
  await heard(/turn-85 stop$/);
  await tap('+ POWER');
  await heard(/stop force1$/);
  await hold('+ POWER', /force1 force\d+ force\d\d/);
  await tap('Tap Ball');
  await heard(/force\d+ putt$/);
});
