import type { Page } from 'playwright-core';
import { bea, button, refuse, screen, signIns, startEachTestAfresh, world } from './freshWorld';
import { type Request, signedInAs } from './harness';

startEachTestAfresh();

async function logInByEmail(page: Page, email: string) {
  await page.getByLabel('Enter Email').fill(` ${email.replace('@', ' @')} `);
  await button(page, 'Submit').click();
  await page.getByLabel('Verification Code').fill('123-4 56');
}

test.each([
  ['keeps it after a refusal for a server error', { status: 400, body: { errorCode: 'bad-auth-08' } }, true],
  ['keeps it after a refusal without a code', { status: 400, body: {} }, true],
  ["keeps it after a gateway's refusal", { status: 429, body: { errorCode: 'WAF-2' } }, true],
  ['gives it up once it was turned down', { status: 400, body: { errorCode: 'bad-auth-09' } }, false],
])('Cancel in the login dialog %s', async (_case, answer, isKept) => {
  await world.rule({ method: 'POST', path: '/auth/v2', ...answer });
  const page = await world.open('/', signedInAs(bea));
  await button(page, 'Cancel').waitFor();
  await world.control('rules', undefined, 'DELETE');
  await page.evaluate(() => window.simulatedDevice.back());
  const before = (await signIns()).length;
  await button(page, 'Cancel').dblclick();
  await (isKept ? screen(page, 'ModeSelectScreen') : button(page, "Okay, Let's Golf!")).waitFor();
  const after = (await signIns()).slice(before);
  expect(after.map(({ body }) => body?.userId)).toEqual([isKept ? bea.id : undefined]);
});

test('Cancel stays in the dialog, even if the next sign-in asks for a login', async () => {
  await refuse('bad-auth-09', 1);
  const page = await world.open();
  await button(page, 'Cancel').waitFor();
  await refuse('bad-auth-02', 1);
  await button(page, 'Cancel').click();
  await button(page, 'Cancel').click();
  await button(page, "Okay, Let's Golf!").waitFor();
});

describe('an answer that never comes', () => {
  const openWithClock = (prepare = signedInAs(bea)) =>
    world.open('/', async (page) => {
      await page.clock.install();
      await prepare(page);
    });
  const isAsked = async (method: string, path: string) => {
    const isIt = (one: Request) => one.method === method && one.path?.startsWith(path);
    while (!(await world.control<Request[]>('log')).some(isIt))
      await new Promise((done) => setTimeout(done, 50));
  };

  test('to the sign-in gives the screen back, and makes no second player if it is only late', async () => {
    await world.rule({ id: 'late', method: 'POST', path: '/auth/v2', hold: true, times: 1 });
    const page = await openWithClock((fresh) => fresh.addInitScript(() => {}));
    await isAsked('POST', '/auth/v2');
    await page.clock.fastForward(31_000);
    await button(page, 'Retry').waitFor();
    await world.control('release', { id: 'late' });
    await page.waitForFunction(() => !!localStorage.getItem('app\\golfer'));
    await button(page, 'Retry').click();
    await button(page, "Okay, Let's Golf!").waitFor();
    const [first, second] = await signIns();
    expect([first?.body?.userId, typeof second?.body?.userId]).toEqual([undefined, 'string']);
  });

  test.each(['/server-text/app-version', '/round-aggregates', '/user-data-state'])(
    'from %s does not keep the player out',
    async (path) => {
      await world.rule({ method: 'GET', path, hold: true });
      const page = await openWithClock();
      await isAsked('GET', path);
      await page.clock.fastForward(31_000);
      await screen(page, 'ModeSelectScreen').waitFor();
    },
  );

  test('to a login code gives the dialog back', async () => {
    await refuse('bad-auth-09');
    await world.rule({ method: 'POST', path: '/auth/send-code', times: 1, hold: true });
    const page = await openWithClock();
    await page.getByLabel('Enter Email').fill(bea.email);
    await button(page, 'Submit').click();
    await page.getByText('Sending...').waitFor();
    await page.clock.fastForward(31_000);
    await page.getByText('Sending...').waitFor({ state: 'detached' });
    await button(page, 'Submit').click();
    await page.getByLabel('Verification Code').waitFor();
  });
});

test('a login by e-mail wins over the sign-in that Cancel began', async () => {
  await refuse('bad-auth-09', 1);
  const page = await world.open();
  await button(page, 'Cancel').waitFor();
  await world.rule({ id: 'guest', method: 'POST', path: '/auth/v2', times: 1, hold: true });
  await button(page, 'Cancel').click();
  await logInByEmail(page, bea.email);
  await screen(page, 'ModeSelectScreen').waitFor();
  await world.control('release', { id: 'guest' });
  await page.waitForTimeout(500);
  expect(await page.evaluate(() => JSON.parse(localStorage.getItem('app\\golfer') ?? '').id)).toBe(bea.id);
  expect(await world.requests('POST', '/auth/verify-code')).toHaveLength(1);
});

test('a wrong code can be mended, a wrong address is not sent', async () => {
  await refuse('bad-auth-02', 1);
  const page = await world.open();
  await page.getByLabel('Enter Email').fill('nobody');
  await button(page, 'Submit').click();
  await page.getByText('Please enter a valid email address').waitFor();
  expect(await world.requests('POST', '/auth/send-code')).toEqual([]);
  await page.getByLabel('Enter Email').fill(bea.email);
  await button(page, 'Submit').click();
  await page.getByLabel('Verification Code').fill('111111');
  await page.getByText('This code is not valid.').waitFor();
  await page.getByLabel('Verification Code').fill('123456');
  await screen(page, 'ModeSelectScreen').waitFor();
});
