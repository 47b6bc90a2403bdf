import type { Page } from 'playwright-core';
import { bea, button, refuse, screen, signIns, startEachTestAfresh, world } from './freshWorld';
import { signedInAs } from './harness';

startEachTestAfresh();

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

const returnToNetwork = (page: Page) =>
  page.evaluate(() => {
    window.simulatedDevice.network({ connected: false });
    window.simulatedDevice.network({ connected: true });
  });

test.each([
  ['GET', '/healthcheck', 'the player may retry', (page: Page) => button(page, 'Retry').click()],
  ['POST', '/auth/v2', 'the next network retries', returnToNetwork],
])(
  'one lost answer of %s %s is asked for again; without any %s, as the same player',
  async (method, path, _way, retry) => {
    await world.rule({ method, path, abort: true, times: 1 });
    const page = await world.open('/', signedInAs(bea));
    await screen(page, 'ModeSelectScreen').waitFor();

    await world.rule({ method, path, abort: true });
    await page.reload();
    await page.getByText('Connection Problems?', { exact: true }).waitFor();
    await world.control('rules', undefined, 'DELETE');
    await retry(page);
    await screen(page, 'ModeSelectScreen').waitFor();
    expect((await signIns()).every(({ body }) => body?.userId === bea.id)).toBe(true);
  },
);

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
