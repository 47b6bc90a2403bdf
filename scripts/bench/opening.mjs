import { median } from './median.mjs';

const RUNS = 9;

/** Notes, frame by frame and in the page itself, when each of `selectors` first stands there. */
function watchPage(selectors) {
  window.seenMs = {};
  const look = () => {
    for (const [name, selector] of Object.entries(selectors))
      if (!(name in window.seenMs) && document.querySelector(selector))
        window.seenMs[name] = performance.now();
    if (Object.keys(selectors).some((name) => !(name in window.seenMs))) requestAnimationFrame(look);
    else window.allSeen = true;
  };
  requestAnimationFrame(look);
}

/** From opening the page, in a profile without a cache, to each of `selectors`, and to the first picture of any kind. */
async function timeTo(browser, url, selectors, prepare) {
  const context = await browser.newContext({ viewport: { width: 390, height: 844 } });
  const page = await context.newPage();
  await prepare?.(page);
  await page.addInitScript(watchPage, selectors);
  await page.goto(url, { waitUntil: 'commit' });
  await page.waitForFunction(() => window.allSeen, undefined, { timeout: 60_000 });
  const times = await page.evaluate(() => ({
    firstPicture: performance.getEntriesByName('first-contentful-paint')[0]?.startTime,
    ...window.seenMs,
  }));
  await context.close();
  return times;
}

const SCREENS = { splash: '[aria-label="VurezoVozo"]', signedIn: '[data-testid="screen-ModeSelectScreen"]' };

export async function benchOpening({ browser, url }, emptyUrl, signIn) {
  const runs = [];
  // Taken in turns, so that the machine's other work slows all alike; the first round only warms up.
  for (let round = 0; round <= RUNS; round++) {
    const { ready: emptyApp } = await timeTo(browser, emptyUrl, { ready: '#root [dir]' });
    runs.push({ emptyApp, ...(await timeTo(browser, url, SCREENS, signIn)) });
  }
  const middle = (name) => Math.round(median(runs.slice(1).map((run) => run[name] ?? Number.NaN)));
  return Object.fromEntries(Object.keys(runs[0]).map((name) => [name, middle(name)]));
}
