/*
 * Plays the app as an iPhone through moments at which dialogs open, close or replace each other.
 * Each test has a check beyond its own: the harness collects the console's messages about lost
 * dialogs, and the shared clean-up after a test fails if there are any. Hidden layers also show in
 * the taps, since Playwright waits until a button can really be hit.
 */
import type { Page } from 'playwright-core';
import { bea, button, firstCourseId, screen, startEachTestAfresh, switchRobot, world } from './freshWorld';
import { asIPhone, signedInAs } from './harness';

startEachTestAfresh();
const patience = { timeout: 60_000 };
jest.setTimeout(180_000);

const openIPhone = (user = bea) =>
  world.open('/', async (page) => {
    await asIPhone(page);
    await signedInAs(user)(page);
  });
const connect = (page: Page, connected: boolean) =>
  page.evaluate((isNow) => window.simulatedDevice.network({ connected: isNow }), connected);

/** Bea waits in line on the first course. */
async function standInLine() {
  const courseId = await firstCourseId();
  const r = {
    id: 'r',
    userId: bea.id,
    round: { id: 'r', courseId, appName: 'VurezoVozo', roundType: 1 },
    holeQueue: { estimatedQueuePosition: 2 },
  };
  // The round must be in the state before the page opens, since it is what makes the app start in
  // the line instead of at the mode selection.
  await world.control('state', { rounds: { r } }, 'PATCH');
  const page = await openIPhone();
  await screen(page, 'WatchLiveScreen').waitFor(patience);
  return page;
}

test('a player whose sign-in was refused while the connection was lost can log in', async () => {
  // Held, the refusal stays under way until its release, which leaves time to cut the connection
  // first.
  await world.rule({ id: 'sign-in', method: 'POST', path: '/auth/v2', hold: true, status: 400, body: {} });
  const page = await openIPhone();
  // Once the app has asked for the device's id it is running, so the connection is lost during its
  // start and not before.
  await page.waitForFunction(() => window.simulatedDevice?.calls('device.id').length > 0);
  await connect(page, false);
  await page.getByText('No Connection').waitFor();
  // The refusal arrives while the connection notice is up, so the login and the notice compete for
  // the screen.
  await world.control('release', { id: 'sign-in' });
  await page.getByLabel('Enter Email').fill(bea.email);
  await connect(page, true);
  await page.getByText('No Connection').waitFor({ state: 'hidden' });
  // Without this, a later sign-in would meet the same rule and be held and refused again.
  await world.control('rules', undefined, 'DELETE');
  await button(page, 'Cancel').tap();
  await screen(page, 'ModeSelectScreen').waitFor();
});

test('a connection that comes and goes leaves the app usable', async () => {
  const page = await openIPhone();
  await screen(page, 'ModeSelectScreen').waitFor();
  // The row ends with true, so the app is connected when its tabs are tried.
  for (const connected of [false, true, false, true, false, true]) {
    await connect(page, connected);
    await page.waitForTimeout(150);
  }
  // A dialog left lying over the app would take this tap, and the shop would not open.
  await button(page, 'PRIZES').tap();
  await screen(page, 'PrizeShop').waitFor();
});

test('a claim sheet that is closed takes its dialog along', async () => {
  const { id } = bea;
  await world.control('state', { users: { [id]: { verified: false, email: '' } } }, 'PATCH');
  // The player is read again because bea still holds the record from before the change, and the
  // page's stored sign-in is made from the record given to it.
  const page = await openIPhone(await world.player());
  await button(page, 'PRIZES').tap();
  await page.getByRole('button', { name: /^Golf Shop Voucher/ }).tap();
  await page.getByRole('button', { name: /^Redeem With/ }).tap();
  await button(page, 'Redeem').tap();
  await page.getByLabel('Enter Email').waitFor();
  // The position counts from the element's upper left corner; without it the click would go to the
  // element's centre.
  await page
    .getByLabel('Close')
    .last()
    .click({ position: { x: 195, y: 40 } });
  await page.getByLabel('Enter Email').waitFor({ state: 'detached' });
  await button(page, 'Close').tap();
  await screen(page, 'PrizeShop').waitFor();
});

test('two quick taps on a prize do not pay what nobody could read yet', async () => {
  const page = await openIPhone();
  await button(page, 'PRIZES').tap();
  await page.getByRole('button', { name: /^Golf Shop Voucher/ }).tap();
  const redeem = page.getByRole('button', { name: /^Redeem With/ });
  await redeem.waitFor();
  // Looked at from within the page, which misses no moment however slow the machine is.
  const takesFirst = page.evaluate(
    () =>
      new Promise<string>((tell) => {
        const appearance = new MutationObserver(() => {
          const buttons = [...document.querySelectorAll('[role="button"], button')];
          const confirm = buttons.find(({ textContent }) => textContent === 'Redeem');
          if (!confirm) return;
          appearance.disconnect();
          tell(getComputedStyle(confirm).pointerEvents);
        });
        appearance.observe(document.body, { childList: true, subtree: true });
      }),
  );
  await redeem.tap();
  expect(await takesFirst).toBe('none');
  // The button must not stay deaf: a trial click passes only once it takes input.
  await button(page, 'Redeem').click({ trial: true });
});

describe('a player who waits in line', () => {
  const notice = "Something went wrong with this round's robot.";

  test('hears over the menu that the place could not be given up, keeps it, and may try again', async () => {
    // A prediction would lie over the way out for a while.
    await switchRobot(await firstCourseId(), false);
    const page = await standInLine();
    const giveUp = async () => {
      await screen(page, 'WatchLiveScreen').getByRole('button', { name: 'Close', exact: true }).tap();
      await button(page, 'Cancel Round').tap();
    };
    // The hub refuses this method until the name is emptied again, so the first attempt fails and
    // the second one gets through.
    await world.control('hubs', { hub: 'hole', rejectMethod: 'ClientRoundCancelV2' });
    await giveUp();
    await button(page, 'OK').tap();
    await world.control('hubs', { hub: 'hole', rejectMethod: '' });
    // This needs the Close of the watching screen once more, which shows that the failed attempt
    // left the player in line.
    await giveUp();
    await screen(page, 'ResultScreen').waitFor();
  });

  test('hears over an open profile that the round has ended', async () => {
    const page = await standInLine();
    await page
      .getByText(/^Watching /)
      .first()
      .tap();
    // The profile has to be open before the message is pushed, or the notice would not have to
    // appear over it.
    await page
      .getByText(/follow/i)
      .first()
      .waitFor();
    // The last argument is the id of the round that standInLine put into the state.
    await world.control('push', {
      hub: 'hole',
      method: 'BroadcastRoundCancelledOnErrorv2',
      args: [notice, 0, 'r'],
    });
    await page.getByText(notice).waitFor();
    await button(page, 'OK').tap();
    await screen(page, 'ResultScreen').waitFor();
  });
});
