import type { Page } from 'playwright-core';
import type { startWorld } from './harness';

const patience = { timeout: 60_000 };

type World = Awaited<ReturnType<typeof startWorld>>;
type State = { courses: Record<string, { id: string; displayName: string }> };

export async function profileOf(world: World, course: string) {
  const { courses } = await world.control<State>('state');
  const id = Object.values(courses).find(({ displayName }) => displayName === course)?.id;
  return `/?screen=CourseDetail&param=${id}`;
}

/** From a course's profile through the dialogs before a round, of which a slow machine adds one. */
export async function startRound(page: Page) {
  await page.getByTestId('screen-CourseDetail').getByRole('button', { name: /^PLAY/ }).tap();
  const pay = page.getByRole('button', { name: /^\d+ Tokens$/ }).last();
  const insist = page.getByRole('button', { name: 'Start My Round!' });
  await pay.or(insist).last().waitFor();
  if (await insist.isVisible()) await insist.tap();
  await pay.tap();
  await page.getByTestId('screen-GameScreenV3').waitFor();
}

async function holdPower(page: Page) {
  const more = page.getByRole('button', { name: '+ POWER', exact: true });
  await more.waitFor(patience);
  const box = await more.boundingBox();
  if (!box) throw new Error('There is no power to set');
  const devtools = await page.context().newCDPSession(page);
  const touch = (type: 'touchStart' | 'touchEnd', ...touchPoints: { x: number; y: number }[]) =>
    devtools.send('Input.dispatchTouchEvent', { type, touchPoints });
  await touch('touchStart', { x: box.x + box.width / 2, y: box.y + box.height / 2 });
  await page.getByRole('button', { name: /Tap Ball|Too Much/ }).waitFor();
  await touch('touchEnd');
}

/** As hard as it happens to be. */
export async function putt(page: Page) {
  await holdPower(page);
  await page.getByRole('button', { name: /Tap Ball|Too Much/ }).tap();
}
