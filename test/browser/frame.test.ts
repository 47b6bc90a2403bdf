/*
 * Checks what surrounds the screens: the connection notice, the pages that block the app, the
 * restart after a long absence, and the ways between tabs. The tests steer the backend through the
 * shared world and the phone through the simulated device inside the page. Many turn on order: a
 * rule or patch counts from the moment it is set, so it stands just before the step that should
 * notice it. The world is reset before each test, so nothing set here reaches the next one.
 */
import type { Page } from 'playwright-core';
import { until } from '../until';
import { bea, button, firstCourseId, screen, signIns, startEachTestAfresh, world } from './freshWorld';
import { signedInAs } from './harness';

startEachTestAfresh();

const back = (page: Page) => page.evaluate(() => window.simulatedDevice.back());
const patch = (change: object) => world.control('state', change, 'PATCH');
/**
 * From this call on, the backend reports a round under way, and an app that starts or retries
 * afterwards opens the game instead of its usual screen.
 */
const haveRound = () =>
  world.rule({
    method: 'GET',
    path: '/round-aggregates',
    body: { id: 'r', round: { id: 'r', courseId: 'none', appName: 'VurezoVozo', roundType: 1 } },
  });
async function enter(path = '/', user = bea) {
  const page = await world.open(path, signedInAs(user));
  // The tab bar has to be there before a test presses anything in it.
  await button(page, 'PROFILE').waitFor();
  return page;
}

test('without network the app says so, but not over a game, which says it itself', async () => {
  const goOffline = () => window.simulatedDevice.network({ connected: false });
  const page = await world.open();
  // The device object may not be there yet when the page has loaded, and going offline would then
  // throw.
  await page.waitForFunction(() => window.simulatedDevice);
  await page.evaluate(goOffline);
  await page.getByText('No Connection', { exact: true }).waitFor();
  await button(page, 'Reconnect').click();
  await page.getByText('Attempting To Reconnect').waitFor();
  // The attempt fails while the device is still offline, and the button must come back so that the
  // player can try again.
  await button(page, 'Reconnect').waitFor();
  await page.evaluate(() => window.simulatedDevice.network({ connected: true }));
  await page.getByText('No Connection', { exact: true }).waitFor({ state: 'hidden' });

  await haveRound();
  const game = await world.open('/', signedInAs(bea));
  await screen(game, 'GameScreenV3').waitFor();
  await game.evaluate(goOffline);
  await game.getByText(/reconnect you to your round/).waitFor();
  // The game's own notice carries the same title. A second one laid over it by the app would make
  // the count 2.
  expect(await game.getByText('No Connection', { exact: true }).count()).toBe(1);
});

// The last column tells whether internal staff are stopped as well: maintenance lets them go on, a
// forced update does not.
test.each([
  ['maintenance', { vitalStats: { apiHealthy: false } }, 'Buffing Up the Courses', false],
  ['a forced update', { appConfig: { forceUpdateMinVersion: '2.8.0.1' } }, 'Go To Play Store', true],
])('%s takes the app down and lets it come back', async (_case, change, text, stopsStaff) => {
  // Kept so that the healthy values can be put back exactly as they were.
  const before = await world.control<Record<string, object>>('state');
  const page = await enter('/?screen=WinScreen');
  const colleague = await world.player('Putterfly');
  // The role is given before the colleague's page opens, so that the app starts with it.
  await patch({ users: { [colleague.id]: { userRoles: ['Internal'] } } });
  const staff = await enter('/', colleague);
  await patch(change);

  // The configuration is asked for once an hour, and at each start.
  const comeBack = () => {
    window.simulatedDevice.appState('background');
    window.simulatedDevice.appState('active');
  };
  // Leaving the app and coming back is enough for it to notice maintenance. The forced update is
  // part of the configuration, so that case needs a new start.
  for (const one of [page, staff]) await (stopsStaff ? one.reload() : one.evaluate(comeBack));
  await page.getByText(text, { exact: true }).waitFor();
  // The tab bar must leave the document, not just be covered, or the player could still move about
  // behind the notice.
  await page.getByRole('tablist').waitFor({ state: 'detached' });
  // A forced update has no way back within the test, so that case ends here; the rest is about
  // maintenance only.
  if (stopsStaff) return staff.getByText(text, { exact: true }).waitFor();
  await button(staff, 'PRIZES').click();
  await screen(staff, 'PrizeShop').waitFor();

  // The player's turn came meanwhile.
  await haveRound();
  // The round is reported before the backend is healthy again, so the retry already finds it and
  // leads to the game, not back to the win tab.
  await patch({ vitalStats: before.vitalStats });
  await button(page, 'Retry').click();
  await screen(page, 'GameScreenV3').waitFor();
});

test('after more than an hour away the app starts anew, and not over a round', async () => {
  const page = await world.open('/?screen=WinScreen', async (fresh) => {
    // The clock is replaced before the app's own scripts run, so that its dates and timers follow
    // the simulated time from the start.
    await fresh.clock.install();
    await signedInAs(bea)(fresh);
  });
  await screen(page, 'WinScreen').waitFor();
  // The clock jumps only while the app is in the background. An hour is 3,600,000 ms: 3,500,000
  // stays 100 seconds below it, 3,700,000 goes 100 seconds beyond.
  const isAway = async (ms: number) => {
    await page.evaluate(() => window.simulatedDevice.appState('background'));
    await page.clock.fastForward(ms);
    await page.evaluate(() => window.simulatedDevice.appState('active'));
  };
  await isAway(3_500_000);
  await screen(page, 'WinScreen').waitFor();
  expect(await signIns()).toHaveLength(1);

  // What was tapped while the app ran is no link for the next start.
  await page.evaluate(() => {
    window.simulatedDevice.set({ os: 'ios' });
    // If this link were kept, the restart below would open the unclaimed prizes instead of the
    // mode selection.
    window.simulatedDevice.launch({ push: { wzrk_dl: 'golf://?screen=UnclaimedPrizes' } });
    window.simulatedDevice.set({ os: 'android' });
  });
  await isAway(3_700_000);
  await screen(page, 'ModeSelectScreen').waitFor();

  await haveRound();
  await isAway(3_700_000);
  await screen(page, 'GameScreenV3').waitFor();
  await isAway(3_700_000);
  await screen(page, 'GameScreenV3').waitFor();
  // Each start signs in once: the opening, the restart after the first long absence, and the one
  // that finds the round. The last absence is as long but falls into a round, so it must not add a
  // fourth.
  expect(await signIns()).toHaveLength(3);
});

test('tabs remember where the player was, and Back returns to the tab before', async () => {
  const page = await enter(`/?screen=CourseDetail&param=${await firstCourseId()}`);
  await screen(page, 'CourseDetail').waitFor();
  await button(page, 'PRIZES').click();
  await screen(page, 'PrizeShop').waitFor();
  await button(page, 'PROFILE').click();
  await screen(page, 'Profile').waitFor();
  // The tabs were visited in the order PLAY, PRIZES, PROFILE, so one step back is PRIZES. PLAY
  // must then still show the course it was left on.
  await back(page);
  await screen(page, 'PrizeShop').waitFor();
  await button(page, 'PLAY').click();
  await screen(page, 'CourseDetail').waitFor();

  // On a course, the tab leads to the list of courses; there, to the first screen.
  await button(page, 'PLAY').click();
  await screen(page, 'CourseSelect').waitFor();
  // Counted without the filter for visible screens: the first screen stays in the document beneath
  // the list of courses.
  expect(await page.getByTestId('screen-ModeSelectScreen').count()).toBe(1);
  await button(page, 'PLAY').click();
  await page.getByTestId('screen-CourseSelect').waitFor({ state: 'detached' });
  await screen(page, 'ModeSelectScreen').waitFor();
});

test('once home has come to rest, tabs are drawn as soon as they open', async () => {
  const page = await world.open('/', signedInAs(bea));
  await page.waitForResponse(/CourseProfileScreen/);
  // Deliberately not awaited yet, as the observer has to be watching before the tab is pressed. It
  // takes the text at the first change in which the screen exists, so content that is filled in
  // later would be missing and fail the test.
  const firstDrawn = page.evaluate(
    () =>
      new Promise((done) => {
        new MutationObserver((_changes, observer) => {
          const shown = document.querySelector('[data-testid="screen-WinScreen"]');
          if (!shown) return;
          observer.disconnect();
          done(shown.textContent);
        }).observe(document.body, { childList: true, subtree: true });
      }),
  );
  await button(page, 'WIN').click();
  expect(await firstDrawn).toContain('Prize Draws');
});

test("the profile's lines stay where they are when the level comes", async () => {
  const page = await enter();
  // The answer is held back, so the profile is first drawn without a level and its line can be
  // measured in that state.
  await world.rule({ id: 'level', method: 'GET', path: '/user-progressions', hold: true });
  await button(page, 'PROFILE').click();
  const line = screen(page, 'Profile').getByText(/^Golfing Since/);
  const before = await line.boundingBox();
  const bar = screen(page, 'Profile').getByRole('button', { name: /Makes$/ });
  // It may be asked for more than once.
  await until(async () => {
    await world.control('release', { id: 'level' });
    return bar.count();
  });
  expect(await line.boundingBox()).toEqual(before);
});

test("the address bar's path opens nothing of the app", async () => {
  // Only the path names a screen here. Links in the other tests use the screen parameter, and
  // those do open one.
  const page = await enter('/ManageAccountScreen');
  await screen(page, 'ModeSelectScreen').waitFor();
});

test('a screen without a header has its own way back, to a course with its tabs', async () => {
  const page = await enter(`/?screen=CourseDetail&param=${await firstCourseId()}`);
  await page.getByRole('button', { name: /^Watch Live/ }).click();
  await screen(page, 'WatchLiveScreen').waitFor();
  // The tabs are gone while watching, so the screen's own Close is the way out that is tested.
  await button(page, 'PRIZES').waitFor({ state: 'detached' });
  await screen(page, 'WatchLiveScreen').getByRole('button', { name: 'Close', exact: true }).click();
  await screen(page, 'CourseDetail').waitFor();
  await button(page, 'PRIZES').waitFor();
});
