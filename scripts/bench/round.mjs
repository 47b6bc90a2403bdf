import { createRequire } from 'node:module';
import { framesPerSecond } from './framesPerSecond.mjs';
import { median } from './median.mjs';

const PRESSES = 15;

/**
 * A hole being played, with live picture, aim guide and running time: how soon the backend hears a press on a control,
 * and how many frames a second the browser draws.
 */
export async function benchRound(world) {
  const { signedInAs } = createRequire(import.meta.url)('../../test/browser/harness.ts');
  const { profileOf, startRound } = createRequire(import.meta.url)('../../test/browser/startRound.ts');
  const page = await world.open(await profileOf(world, 'Bonsai Garden'), signedInAs(await world.player()));
  await startRound(page);
  const arrow = page.getByRole('button', { name: 'AIM →' });
  await arrow.waitFor({ timeout: 60_000 });

  const pressToHubMs = [];
  // The first press only warms up.
  for (let press = 0; press <= PRESSES; press++) {
    const pressedAt = page.evaluate(
      () =>
        new Promise((done) =>
          addEventListener('pointerdown', () => done(Date.now()), { capture: true, once: true }),
        ),
    );
    await arrow.tap();
    const heardAt = await nudgeHeardAt(world, press);
    if (press) pressToHubMs.push(heardAt - (await pressedAt));
  }

  const drawn = await framesPerSecond(page);
  await page.context().close();
  return { pressToHubMs: median(pressToHubMs), framesPerSecond: drawn };
}

async function nudgeHeardAt(world, index) {
  for (;;) {
    const nudges = (await world.control('log')).filter(({ method }) => method === 'ClientHandleAimNudge');
    if (nudges[index]) return Date.parse(nudges[index].at);
  }
}
