import type { Page } from 'playwright-core';
import { bea, button, screen, startEachTestAfresh, world } from './freshWorld';
import { type Request, signedInAs } from './harness';

startEachTestAfresh();

const signIns = () => world.requests('POST', '/auth/v2');
const refuse = (errorCode: string, times?: number) =>
  world.rule({ method: 'POST', path: '/auth/v2', times, status: 400, body: { errorCode, message: 'No.' } });

async function logInByEmail(page: Page, email: string) {
  await page.getByLabel('Enter Email').fill(` ${email.replace('@', ' @')} `);
  await button(page, 'Submit').click();
  await page.getByLabel('Verification Code').fill('123-4 56');
}

test('a new player learns of the robots, then plays the tutorial', async () => {
  const page = await world.open();
  await button(page, "Okay, Let's Golf!").click();
  await screen(page, 'PlayTutorialScreen').waitFor();
  const [signIn, ...others] = await signIns();
  expect(others).toEqual([]);
  expect(signIn?.body).toEqual({ appName: 'VurezoVozo', device: expect.anything() });
});

test.each([
  ['is in maintenance', { status: 200, body: '' }, 'Buffing Up the Courses', 'Retry'],
  ['fails', { status: 500, body: {} }, 'Connection Problems?', 'Retry'],
  [
    'forbids the country',
    { status: 403, body: { errorCode: 'WAF-CB-1', message: 'Not in Atlantis yet.' } },
    'Not in Atlantis yet.',
    undefined,
  ],
])('a backend that %s is not signed in to', async (_case, answer, text, retry) => {
  await world.rule({ method: 'GET', path: '/healthcheck', ...answer });
  const page = await world.open('/', signedInAs(bea));
  await page.getByText(text, { exact: true }).waitFor();
  expect(await signIns()).toEqual([]);

  if (!retry) {
    const names = await page.getByRole('button').evaluateAll((all) => all.map((one) => one.ariaLabel));
    expect(names).toEqual(['Discord', 'Instagram', 'TikTok', 'YouTube', 'Twitch']);
    return;
  }
  await world.control('rules', undefined, 'DELETE');
  await button(page, retry).click();
  await screen(page, 'ModeSelectScreen').waitFor();
});

test.each([
  ['bad-auth-01', 3, 'Sorry About That!', 'Contact Support'],
  ['bad-auth-02', 1, 'Login', "Don't have an account?"],
  ['bad-auth-03', 2, 'Login', 'Cancel'],
  ['bad-auth-04', 1, 'Login', 'Cancel'],
  ['bad-auth-05', 1, 'Login', 'Cancel'],
  ['bad-auth-08', 2, 'Login', 'Cancel'],
  ['bad-auth-09', 1, 'Login', 'Cancel'],
  ['bad-auth-10', 2, 'Login', 'Cancel'],
  ['bad-auth-13', 1, "We're Sorry!", 'Contact Support'],
  ['bad-auth-14', 2, 'Login', 'Cancel'],
  ['bad-auth-16', 1, "We're Sorry!", 'Contact Support'],
  ['bad-auth-99', 1, 'Login', 'Cancel'],
])('refused with %s, the device asks %d times, then shows "%s"', async (code, times, title, way) => {
  await refuse(code);
  const page = await world.open('/', signedInAs(bea));
  await page.getByRole('heading', { name: title, exact: true }).waitFor();
  await page.getByRole('button', { name: way }).waitFor();
  expect(await signIns()).toHaveLength(times);
  expect(await page.getByRole('button', { name: 'Cancel' }).count()).toBe(way === 'Cancel' ? 1 : 0);
});

test.each([
  ['keeps the account after an error of the server', { status: 500, body: {} }, true],
  ['keeps it after a refusal for a server error', { status: 400, body: { errorCode: 'bad-auth-08' } }, true],
  ['keeps it after a refusal without a code', { status: 400, body: {} }, true],
  ['gives it up once it was turned down', { status: 400, body: { errorCode: 'bad-auth-09' } }, false],
])('Cancel in the login dialog %s', async (_case, answer, isKept) => {
  await world.rule({ method: 'POST', path: '/auth/v2', ...answer });
  const page = await world.open('/', signedInAs(bea));
  await button(page, 'Cancel').waitFor();
  await world.control('rules', undefined, 'DELETE');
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

  test('to the sign-in leads to the login dialog, and counts if it is only late', async () => {
    await world.rule({ id: 'late', method: 'POST', path: '/auth/v2', hold: true });
    const page = await openWithClock();
    await isAsked('POST', '/auth/v2');
    await page.clock.fastForward(31_000);
    await button(page, 'Cancel').waitFor();
    await world.control('release', { id: 'late' });
    await screen(page, 'ModeSelectScreen').waitFor();
    expect(await signIns()).toHaveLength(1);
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

test('a session that ran out is renewed by the sign-in alone', async () => {
  const page = await world.open('/?screen=WinScreen', async (fresh) => {
    await signedInAs(bea)(fresh);
    await fresh.addInitScript(() => {
      localStorage.setItem('app\\token', 'old');
      localStorage.setItem('app\\token-expiry-local', '1');
    });
  });
  await screen(page, 'WinScreen').waitFor();
  expect(await signIns()).toHaveLength(1);
});

test('impatient taps on Retry make one account', async () => {
  await world.rule({ method: 'GET', path: '/healthcheck', times: 1, status: 500, body: {} });
  const page = await world.open();
  const retry = button(page, 'Retry');
  await retry.waitFor();
  await world.rule({ method: 'GET', path: '/healthcheck', delayMs: 500 });
  await retry.evaluate((element: HTMLElement) => {
    element.click();
    element.click();
  });
  await button(page, "Okay, Let's Golf!").waitFor();
  expect(await signIns()).toHaveLength(1);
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

test('on iOS nothing is sent before the player knows why tracking is asked for', async () => {
  await world.control('state', { appConfig: { requestTrackingPermission: true } }, 'PATCH');
  const page = await world.open('/', (fresh) =>
    fresh.addInitScript(() =>
      sessionStorage.setItem('simulated-device', JSON.stringify({ facts: { os: 'ios' } })),
    ),
  );
  await page.getByText('Please Allow Tracking').waitFor();
  expect(await signIns()).toEqual([]);
  const opened = () => page.evaluate(() => window.simulatedDevice.calls('links.open').length);
  await page.getByText('Privacy Policy').click();
  expect(await opened()).toBe(1);
  expect(await page.getByText('Please Allow Tracking').count()).toBe(1);
  await button(page, 'Continue').click();
  await button(page, "Okay, Let's Golf!").waitFor();
  expect(await opened()).toBe(1);
  expect(await page.evaluate(() => window.simulatedDevice.calls('permissions.request'))).toHaveLength(1);
});
