/*
 * Opens each gallery section, photographs it from top to bottom and fails on uncaught errors in
 * the page. The pictures are compared with nothing. Sections are read from the directory while the
 * file loads, because the table of tests must be known by then, so a new section is covered
 * without a change here.
 */
import { mkdirSync, readdirSync } from 'node:fs';
import { startWorld } from './harness';

/** A picture of each screenful, to look at after a change. */
const PICTURES = '.cache/gallery';
const SCREENFUL = 800;

const sections = readdirSync('standin/gallery/sections').map((file) => file.replace('.tsx', ''));

let world: Awaited<ReturnType<typeof startWorld>>;
beforeAll(async () => {
  mkdirSync(PICTURES, { recursive: true });
  world = await startWorld();
});
afterEach(() => world.closePages());
afterAll(() => world.stop());

test.each(sections)('the gallery shows %s', async (section) => {
  const errors: string[] = [];
  // The listener is attached before the page loads, so errors during the first drawing count too.
  const page = await world.open(`/gallery/${section}`, async (opened) => {
    opened.on('pageerror', (error) => errors.push(error.message));
  });
  const back = page.getByRole('link', { name: 'Gallery' });
  await back.locator('xpath=following-sibling::*').first().waitFor();
  await page.waitForLoadState('networkidle');

  // The list of widgets scrolls, not the document.
  const list = back.locator('xpath=../..');
  const height = await list.evaluate((element) => element.scrollHeight);
  // A height of 1700 gives pictures at 0, 800 and 1600; at 1640 the last 40 points get none of
  // their own. The first picture is taken however short the list is.
  for (let top = 0, picture = 1; top === 0 || top < height - 44; top += SCREENFUL, picture++) {
    await list.evaluate((element, wanted) => {
      element.scrollTop = wanted;
    }, top);
    await page.screenshot({ path: `${PICTURES}/${section}-${picture}.png` });
  }
  expect(errors).toEqual([]);
});
