import { createRequire } from 'node:module';
import { median } from './median.mjs';

const PRESSES = 15;
const WATCH_MS = 5_000;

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

  const frames = await page.evaluate(
    (watchMs) =>
      new Promise((done) => {
        const end = performance.now() + watchMs;
        let count = 0;
        const next = (now) => {
          if (now > end) return done(count);
          count += 1;
          requestAnimationFrame(next);
        };
        requestAnimationFrame(next);
      }),
    WATCH_MS,
  );
  await page.context().close();
  return { pressToHubMs: median(pressToHubMs), framesPerSecond: frames / (WATCH_MS / 1000) };
}

async function nudgeHeardAt(world, index) {
  for (;;) {
    const nudges = (await world.control('log')).filter(({ method }) => method === 'ClientHandleAimNudge');
    if (nudges[index]) return Date.parse(nudges[index].at);
  }
}
