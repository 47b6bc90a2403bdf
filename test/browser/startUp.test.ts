import type { Page } from 'playwright-core';
import { signedInAs, startWorld, type TestUser } from './harness';

let world: Awaited<ReturnType<typeof startWorld>>;
let bea: TestUser;
beforeAll(async () => {
  world = await startWorld();
});
afterAll(() => world.stop());
beforeEach(async () => {
  await world.closePages();
  await world.control('reset', {});
  bea = await world.player();
});

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });
const screen = (page: Page, name: string) => page.getByTestId(`screen-${name}`);
const paramsOf = async (page: Page, name: string) =>
  JSON.parse((await page.getByTestId(`params-${name}`).textContent()) ?? '');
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
    await page.getByRole('link', { name: 'Discord' }).waitFor();
    expect(await page.getByRole('button').count()).toBe(0);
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

describe('an active round', () => {
  const SOLO = 1;
  const MATCH = 2;
  let courseId: string;
  const playRound = (round: object, state: object = {}) =>
    world.rule({
      id: 'round',
      method: 'GET',
      path: '/round-aggregates',
      body: {
        id: 'r',
        round: { id: 'r', courseId, appName: 'VurezoVozo', roundType: SOLO, ...round },
        ...state,
      },
    });
  beforeEach(async () => {
    const { courses } = await world.control<{ courses: Record<string, unknown> }>('state');
    courseId = Object.keys(courses)[0] ?? '';
  });

  test.each([
    [
      'on the robot',
      { robotPlayer: { isReady: true }, holeQueue: { estimatedQueuePosition: 3 } },
      'GameScreenV3',
    ],
    ['next in the queue', { holeQueue: { estimatedQueuePosition: 1 } }, 'GameScreenV3'],
    ['further back', { holeQueue: { estimatedQueuePosition: 2 } }, 'WatchLiveScreen'],
  ])('alone, %s', async (_case, state, name) => {
    await playRound({}, state);
    const page = await world.open('/', signedInAs(bea));
    await screen(page, name).waitFor();
    expect(await paramsOf(page, name)).toMatchObject(
      name === 'GameScreenV3'
        ? { isResumingRound: true, courses: [{ id: courseId }], matchHoleMetaData: expect.any(Array) }
        : { isInGame: true, courseAggregateView: { course: { id: courseId } }, roundAggregate: { id: 'r' } },
    );
    expect(await page.getByRole('tablist').count()).toBe(0);
  });

  const players = () => [{ id: bea.id }, { id: 'rival' }, { id: 'novice' }];
  test.each([
    ['waits for an opponent', 1, [], 'MatchmakingScreen'],
    ['is played', 4, [{ id: 'h' }], 'GameScreenV3'],
    ['has no holes', 4, [], 'ModeSelectScreen'],
    ['is over', 5, [{ id: 'h' }], 'ModeSelectScreen'],
  ])('with others that %s', async (_case, status, orderedHoleMetadatas, name) => {
    await playRound({ roundType: MATCH, appName: 'Quorvi' }, { robotViewers: [{ robotViewerType: 2 }] });
    await world.rule({
      method: 'GET',
      path: '/multiplayer-matches/round-id/r',
      body: {
        id: 'm',
        status,
        orderedHoleMetadatas,
        orderedUserDisplays: players(),
        userProgressionLevelNumberDict: { rival: 7 },
      },
    });
    const page = await world.open('/', signedInAs(bea));
    await screen(page, name).waitFor();
    if (name !== 'GameScreenV3') return;
    expect((await paramsOf(page, name)).opponentPlayersIconInfo).toEqual([
      { userDisplay: { id: 'rival' }, level: 7 },
      { userDisplay: { id: 'novice' }, level: 1 },
    ]);
  });

  test('in the sibling app has to end first', async () => {
    await playRound({ appName: 'Quorvi' });
    const page = await world.open('/', signedInAs(bea));
    await button(page, 'Try again').click();
    await button(page, 'Try again').waitFor();
    await world.control('rules', undefined, 'DELETE');
    await button(page, 'Try again').click();
    await screen(page, 'ModeSelectScreen').waitFor();
  });
});

describe('a link', () => {
  let courseId: string;
  beforeEach(async () => {
    const { courses } = await world.control<{ courses: Record<string, unknown> }>('state');
    courseId = Object.keys(courses)[0] ?? '';
  });

  test('opens a course above the first screen, once', async () => {
    const link = `/?screen=CourseDetail&param2=showPlayModal&param=${courseId}`;
    const page = await world.open(link, signedInAs(bea));
    await screen(page, 'CourseDetail').waitFor();
    expect(await paramsOf(page, 'CourseDetail')).toMatchObject({
      showPlayModal: true,
      isDeepLink: true,
      isFromResultScreen: false,
      courseAggregateView: { course: { id: courseId } },
    });
    expect(await page.evaluate(() => window.simulatedDevice.back())).toBe(true);
    await screen(page, 'ModeSelectScreen').waitFor();
    expect(await screen(page, 'CourseDetail').count()).toBe(0);
  });

  test.each([
    ['screen=WinScreen&prizeDrawId=d%201', 'WinScreen', { prizeDrawId: 'd%201' }],
    ['screen=WinScreen&courseTabId=t', 'CourseSelect', { courseTabId: 't' }],
    ['param=showIAP', 'ModeSelectScreen', { showIAP: true, eventPromoId: '' }],
    ['param2=showIAP', 'ModeSelectScreen', {}],
    ['screen=UnclaimedPrizes', 'PrizeShop', { isDeepLink: true }],
    ['screen=MultiplayerOptionsScreen', 'MultiplayerOptionsScreen', {}],
    ['screen=CourseDetail&param=../../users', 'ModeSelectScreen', {}],
    ['screen=ManageAccountScreen', 'ModeSelectScreen', {}],
  ])('with "%s" leads to %s', async (query, name, params) => {
    const page = await world.open(`/?${query}`, signedInAs(bea));
    await screen(page, name).waitFor();
    expect(await paramsOf(page, name)).toEqual(params);
    if (name !== 'MultiplayerOptionsScreen') return;
    await button(page, 'Back').click();
    await screen(page, 'ModeSelectScreen').waitFor();
  });

  test('brings the inviting player a reward at the first opening only', async () => {
    const page = await world.open('/?referralCode=a/b');
    await button(page, "Okay, Let's Golf!").waitFor();
    await page.reload();
    await button(page, "Okay, Let's Golf!").waitFor();
    expect(await world.requests('POST', '/user-referrals/process-referral-code/a%2Fb')).toHaveLength(1);
  });
});
