import type { Page } from 'playwright-core';
import { bea, button, firstCourseId, screen, startEachTestAfresh, world } from './freshWorld';
import { signedInAs } from './harness';

startEachTestAfresh();

const paramsOf = async (page: Page, name: string) =>
  JSON.parse((await page.getByTestId(`params-${name}`).textContent()) ?? '');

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
    courseId = await firstCourseId();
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
    courseId = await firstCourseId();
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
    ['param=showIAP', 'IAPScreen', {}],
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
