import { bea, button, firstCourseId, paramsOf, screen, startEachTestAfresh, world } from './freshWorld';
import { signedInAs } from './harness';

startEachTestAfresh();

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

  test('to the Win tab ends there: Back from the match options leads home', async () => {
    const page = await world.open('/?screen=WinScreen', signedInAs(bea));
    await screen(page, 'WinScreen').getByRole('button', { name: /Draw/ }).first().waitFor();
    await button(page, 'PLAY').click();
    await screen(page, 'ModeSelectScreen')
      .getByRole('button', { name: /1 VS 1/ })
      .click();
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
