import type { Page } from 'playwright-core';
import type { startWorld } from './harness';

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
