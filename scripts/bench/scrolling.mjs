import { createRequire } from 'node:module';
import { median } from './median.mjs';

const RUNS = 5;
const COURSES = 200;
const FLINGS = 8;

/** Frames a second while 200 courses are flung past, in the client and in a plain list with the same pictures. */
export async function benchScrolling(world, plainListUrl) {
  const require = createRequire(import.meta.url);
  const { signedInAs } = require('../../test/browser/harness.ts');
  const { fillFirstTab } = require('../../test/browser/manyCourses.ts');
  await fillFirstTab(world, COURSES);
  const player = await world.player();

  const rates = { courses: [], plainList: [] };
  // Taken in turns, so that the machine's other work slows both alike; the first round only warms up.
  for (let run = 0; run <= RUNS; run++) {
    const client = await world.open('/', signedInAs(player));
    await client.getByRole('button', { name: 'PLAY SOLO' }).click();
    await client.getByRole('button', { name: 'Green 1', exact: true }).waitFor();
    const courses = await fling(client);

    const plain = await world.open('/_standin/connections');
    await plain.goto(`${plainListUrl}/?pictures=${world.url}`);
    await plain.locator('img').first().waitFor({ state: 'attached' });
    const plainList = await fling(plain);

    await world.closePages();
    if (!run) continue;
    rates.courses.push(courses);
    rates.plainList.push(plainList);
  }
  await world.control('reset', {});
  return { courses: median(rates.courses), plainList: median(rates.plainList), runs: rates };
}

async function fling(page) {
  await page.waitForTimeout(1_500);
  await page.evaluate(() => {
    window.drawn = [];
    const note = (now) => {
      window.drawn.push(now);
      requestAnimationFrame(note);
    };
    requestAnimationFrame(note);
  });
  // Touches go in through Chromium's DevTools protocol, so this part needs a Chromium browser.
  const devtools = await page.context().newCDPSession(page);
  const touch = (type, ...touchPoints) => devtools.send('Input.dispatchTouchEvent', { type, touchPoints });
  for (let i = 0; i < FLINGS; i++) {
    await touch('touchStart', { x: 190, y: 640 });
    // After the start at 640 come twelve moves of 40 pixels, down to y = 160.
    for (let y = 600; y >= 160; y -= 40) await touch('touchMove', { x: 190, y });
    await touch('touchEnd');
    await page.waitForTimeout(400);
  }
  const drawn = await page.evaluate(() => window.drawn);
  // Frames are the gaps between time stamps: 121 stamps over 2,000 ms make 120 gaps, thus 60 a
  // second.
  return Math.round(((drawn.length - 1) * 1000) / (drawn.at(-1) - drawn[0]));
}
