import type { Page } from 'playwright-core';
import { lostDialogs, startWorld, type TestUser } from './harness';

export let world: Awaited<ReturnType<typeof startWorld>>;
export let bea: TestUser;

/** One stand-in for the test file; each test begins with its world as new, in which Bea has played before. */
export function startEachTestAfresh() {
  beforeAll(async () => {
    world = await startWorld();
  });
  afterAll(() => world.stop());
  beforeEach(async () => {
    await world.closePages();
    await world.control('reset', {});
    bea = await world.player();
  });
  afterEach(() => expect(lostDialogs.splice(0)).toEqual([]));
}

export async function firstCourseId() {
  const { courses } = await world.control<{ courses: Record<string, unknown> }>('state');
  return Object.keys(courses)[0] ?? '';
}

/** Switches the robot of a course off, or on again. Off, nobody plays there. */
export async function switchRobot(courseId: string, auto: boolean) {
  type State = { courses: Record<string, { watchCameras: { robotId: string }[] }> };
  const { courses } = await world.control<State>('state');
  await world.control('robots', { robotId: courses[courseId]?.watchCameras[0]?.robotId, auto });
}

export const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
export const screen = (page: Page, name: string) =>
  page.getByTestId(`screen-${name}`).filter({ visible: true });

export const signIns = () => world.requests('POST', '/auth/v2');
/** The backend turns sign-ins down. */
export const refuse = (errorCode: string, times?: number) =>
  world.rule({ method: 'POST', path: '/auth/v2', times, status: 400, body: { errorCode, message: 'No.' } });

/** With what a screen was opened that is still to come. */
export const paramsOf = async (page: Page, name: string) =>
  JSON.parse((await page.getByTestId(`params-${name}`).textContent()) ?? '');
