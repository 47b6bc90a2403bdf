import { createRequire } from 'node:module';
import { median } from './median.mjs';

const RUNS = 7;
const WATCH_MS = 3_000;

/**
 * The client's live video against a simulated green of the stand-in at `url`: how soon after joining a channel the
 * first frame shows, and how old a frame is when it shows.
 */
export async function benchVideo(browser, url) {
  const { becomeWatchPage } = createRequire(import.meta.url)('../../standin/hole/watch/becomeWatchPage.ts');
  const { robots } = await (await fetch(`${url}/_standin/state`)).json();
  const channel = `green-${Object.keys(robots)[0].slice(0, 8)}`;
  await fetch(`${url}/_standin/video`, {
    method: 'POST',
    headers: { 'Content-Type': 'application/json' },
    body: JSON.stringify({ channel, timeCode: true }),
  });
  const runs = [];
  // The first run only warms both sides up.
  for (let run = 0; run <= RUNS; run++) {
    const page = await browser.newPage();
    // Any answer of the stand-in lends the page its origin.
    await page.goto(`${url}/_standin/connections`);
    await becomeWatchPage(page);
    await page.evaluate((name) => window.watch(name), channel);
    await page.waitForFunction(() => window.watched.firstFrameMs !== undefined);
    await page.waitForTimeout(WATCH_MS);
    const { firstFrameMs, delaysMs, frames } = await page.evaluate(() => window.watched);
    if (run)
      runs.push({ firstFrameMs, delayMs: median(delaysMs), framesPerSecond: frames / (WATCH_MS / 1000) });
    await page.close();
  }
  return {
    firstFrameMs: median(runs.map((run) => run.firstFrameMs)),
    delayMs: median(runs.map((run) => run.delayMs)),
    framesPerSecond: median(runs.map((run) => run.framesPerSecond)),
    runs,
  };
}
