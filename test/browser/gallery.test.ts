/*
 * Tries the gallery's widgets with input close to that of a real finger or mouse, and measures the
 * music as the browser decodes it. Touches that move, and mouse events with times of their own, go
 * through Chromium's debugging protocol, because Playwright's touchscreen only taps and its mouse
 * takes no timestamps. The tests share one world without resetting it; each opens a page in a
 * profile of its own.
 */
import type { Page } from 'playwright-core';
import { startWorld } from './harness';

let world: Awaited<ReturnType<typeof startWorld>>;
beforeAll(async () => {
  world = await startWorld();
});
afterAll(() => world.stop());

/**
 * Ten equal moves, 16 ms apart, about one frame each. From 320 to 80 a move is -24, giving 296,
 * 272 and so on down to 80. The end is sent without points, as the protocol demands.
 */
async function swipe(page: Page, from: number, to: number, y: number) {
  const touch = await page.context().newCDPSession(page);
  const send = (type: 'touchStart' | 'touchMove' | 'touchEnd', x?: number) =>
    touch.send('Input.dispatchTouchEvent', { type, touchPoints: x === undefined ? [] : [{ x, y }] });
  await send('touchStart', from);
  for (let step = 1; step <= 10; step++) {
    await send('touchMove', from + ((to - from) * step) / 10);
    await page.waitForTimeout(16);
  }
  await send('touchEnd');
}

/** 50 points in 50 ms by the events' own clock, however slowly they are sent. */
async function flickUp(page: Page, x: number, y: number) {
  const mouse = await page.context().newCDPSession(page);
  // The protocol counts in seconds, so each step is 0.01 s and 10 points: the fifth is stamped
  // 0.05 s after the press and lies 50 points higher. A slow machine therefore cannot turn the
  // flick into a slow drag.
  const began = Date.now() / 1000;
  const send = (type: 'mousePressed' | 'mouseMoved' | 'mouseReleased', step: number) =>
    mouse.send('Input.dispatchMouseEvent', {
      type,
      x,
      y: y - 10 * step,
      button: 'left',
      buttons: type === 'mouseReleased' ? 0 : 1,
      clickCount: 1,
      timestamp: began + step / 100,
    });
  await send('mousePressed', 0);
  for (let step = 1; step <= 5; step++) await send('mouseMoved', step);
  await send('mouseReleased', 5);
}

test('a pager reports each page once: opened, header pressed, swiped by finger, dragged by mouse', async () => {
  const page = await world.open('/gallery/Pagers');
  // The whole list must match, so a page reported twice or out of turn makes a different text and
  // the wait fails.
  const reported = (names: string) => page.getByText(`Reported: ${names}`, { exact: true }).waitFor();
  await reported('prizes');
  await page.getByRole('tab', { name: 'Leaders' }).click();
  await reported('prizes, leaders');
  // The header's page must have come to rest before a finger can take it on.
  await page.waitForFunction(() => {
    // Climbs from the middle of the screen to the first element whose content is wider than
    // itself, which is the pager. The second page rests where the scroll offset equals one page
    // width, to within a pixel.
    let pages = document.elementFromPoint(195, 230);
    while (pages && pages.scrollWidth <= pages.clientWidth) pages = pages.parentElement;
    return pages && Math.abs(pages.scrollLeft - pages.clientWidth) < 1;
  });
  await swipe(page, 320, 80, 250);
  await reported('prizes, leaders, win');
  await page.mouse.move(100, 250);
  await page.mouse.down();
  // Dragging to the right goes back a page, so the leaders are reported a second time.
  await page.mouse.move(300, 250, { steps: 8 });
  await page.mouse.up();
  await reported('prizes, leaders, win, leaders');
});

test('a toast stands above a dialog, survives it and can be flicked away', async () => {
  const page = await world.open('/gallery/Toasts');
  await page.getByText('Above a dialog').click();
  await page.getByText('Raise a toast').click();
  const toast = page.getByRole('alert');
  await toast.click({ trial: true }); // nothing covers it
  await page.getByText('Close', { exact: true }).click();
  // The dialog must have left the document before the toast is counted, or the count would not
  // show that it survived.
  await page.getByText('Raise a toast').waitFor({ state: 'detached' });
  expect(await toast.count()).toBe(1);

  await page.getByText('Error, long text').click();
  const error = toast.filter({ hasText: 'could not be completed' });
  await error.click({ trial: true });
  await flickUp(page, 195, 60);
  // The toast may still be in the document after the flick, so its place is checked: its lower
  // edge has to be above the top of the window.
  await page.waitForFunction(() =>
    [...document.querySelectorAll('[role=alert]')].some(
      (alert) => alert.textContent?.includes('could not') && alert.getBoundingClientRect().bottom <= 0,
    ),
  );
});

test('a sheet that closes by itself goes, though a finger drags it', async () => {
  const page = await world.open('/gallery/Recharge');
  await page.getByText('Recharge tokens', { exact: true }).tap();
  const pack = page.getByRole('button', { name: /^\d+ TOKENS/ }).first();
  // A trial click waits until the button stands still and can be hit, which means that the sheet
  // has finished opening.
  await pack.click({ trial: true });
  // Must be set before the tap, as it decides how the next purchase ends.
  await page.evaluate(() => window.simulatedDevice.store.next('failed'));
  await pack.tap();
  const refusal = page.getByText('The shop refused the purchase');
  await refusal.waitFor();
  const finger = await page.context().newCDPSession(page);
  const touch = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...touchPoints: { x: number; y: number }[]) =>
    finger.send('Input.dispatchTouchEvent', { type, touchPoints });
  const box = await refusal.boundingBox();
  if (!box) throw new Error('The sheet is not there');
  await touch('touchStart', { x: box.x, y: box.y });
  const closed = page.getByText('dismissed');
  let after = 0;
  // The finger wavers between 30 and 31 points below its start, so that moves keep coming without
  // pulling the sheet further. Five more follow once the sheet has reported its closing, so the
  // drag outlasts it. If that never came, the test's limit of 60 seconds would end the loop.
  for (let step = 0; after < 5; step++) {
    await touch('touchMove', { x: box.x, y: box.y + 30 + (step % 2) });
    await page.waitForTimeout(16);
    if (await closed.count()) after++;
  }
  await touch('touchEnd');
  await refusal.waitFor({ state: 'detached' });
}, 60_000);

test('music joins its own beginning without a gap', async () => {
  const page = await world.open('/gallery/Sounds');
  // Listening starts before the press, or a quick answer could be missed.
  const loaded = page.waitForResponse(/in_game_music/);
  await page.getByText('InGameMusic', { exact: true }).click();
  const address = (await loaded).url();
  const ends = await page.evaluate(async (url) => {
    const bytes = await (await fetch(url)).arrayBuffer();
    // Decoding converts the sound to the context's rate, so the 1000 samples measured at either
    // end are about 23 ms whatever the file's own rate.
    const sound = await new AudioContext({ sampleRate: 44100 }).decodeAudioData(bytes);
    const samples = sound.getChannelData(0);
    const loudness = (part: Float32Array) => Math.sqrt(part.reduce((sum, v) => sum + v * v, 0) / part.length);
    // For the first sample, at(-1) gives the last one, so steps[0] is the jump from the end of the
    // loop to its beginning.
    const steps = samples.map((value, at) => Math.abs(value - (samples.at(at - 1) ?? 0)));
    return {
      quietest: Math.min(loudness(samples.subarray(0, 1000)), loudness(samples.subarray(-1000))),
      join: steps[0] ?? 1,
      largest: steps.subarray(1).reduce((most, step) => Math.max(most, step), 0),
    };
  }, address);
  // Silence at either end would be heard as a gap, so the quieter end must still have some
  // loudness.
  expect(ends.quietest).toBeGreaterThan(0.005);
  // A jump at the join would click. If the largest step within the music is 0.2, the join has to
  // stay below 0.1.
  expect(ends.join).toBeLessThan(ends.largest / 2);
});
