import type { Locator } from 'playwright-core';
import { PrizeTypeLocal, UserPrizeSourceLocal, UserTutorialEnumLocal } from '@/domain/LocalEnums';
import { until } from '../until';
import { bea, button, screen, startEachTestAfresh, world } from './freshWorld';
import { signedInAs } from './harness';
import { profileOf, putt, startRound } from './startRound';

startEachTestAfresh();
jest.setTimeout(180_000);
/**
 * For the waits that depend on play; the others keep Playwright's default of 30 seconds.
 */
const patience = { timeout: 60_000 };

test("a guest's first ticket leads from the round into a draw, and back to a working header and tab bar", async () => {
  const player = { completedTutorials: [UserTutorialEnumLocal.Gameplay], hasSelectedUsername: false };
  await world.control('state', { users: { [bea.id]: player } }, 'PATCH');
  const { inventories } = await world.control<{
    inventories: Record<string, { userPrizeDrawTickets: { prizeDrawTicketId: string }[] }>;
  }>('state');
  // The prize has to point to a ticket that is in the player's inventory, because the draw at the
  // end redeems a ticket by id.
  const relatedId = inventories[bea.id]?.userPrizeDrawTickets[0]?.prizeDrawTicketId;
  const prizeAwarded = { prizeType: PrizeTypeLocal.PrizeDrawTicket, name: 'Green Ticket', relatedId };
  const won = { id: 'won', isClaimed: true, source: UserPrizeSourceLocal.InstantWinPrize, prizeAwarded };
  await world.rule({ method: 'GET', path: '/user-prizes/v2/instant-win', status: 200, body: [won] });

  const page = await world.open(await profileOf(world, 'Ticket Trail'), signedInAs(bea));
  await startRound(page);
  for (const hole of ['Turnstile', 'Hole 2']) {
    await page.getByText(hole, { exact: true }).waitFor(patience);
    await putt(page);
  }
  await screen(page, 'ResultScreen').waitFor(patience);
  // One tap is enough, though the page may be swiped only from then on.
  const loseRank = page.getByText('Lose My Rank', { exact: true });
  await loseRank.tap();
  // A page that has been swiped away lies left of the window, so its x is negative. A missing box
  // counts as -1 and passes too.
  await until(async () => ((await loseRank.boundingBox())?.x ?? -1) < 0, 'the page turns');
  const winTab = screen(page, 'WinScreen');
  const onward = page.getByRole('button', { name: /^(Continue|Done|NEXT|Lose My Rank)/ }).last();
  // How many pages come before the win tab is not fixed. Waiting for either the button or the tab
  // ends the wait when the tab opens without another button, and the second look avoids a needless
  // tap. A tap that fails within 2 seconds is dropped, and the loop looks again.
  while (!(await winTab.isVisible())) {
    await onward.or(winTab).last().waitFor(patience);
    if (!(await winTab.isVisible())) await onward.tap({ timeout: 2000 }).catch(() => {}); // a page may turn meanwhile
  }
  const tabs = page.getByText('LEAGUES', { exact: true });
  await page.getByText(/Here is a draw/).waitFor();
  await tabs.waitFor({ state: 'hidden' });
  const next = button(page, 'NEXT').last();
  await next.tap();
  await page.getByText(/select the amount/).waitFor();
  // A locator is looked up anew at each use, so this taps the NEXT that is last in the page by
  // now, not the one tapped before.
  await next.tap();
  // The tutorial's own button lies over the dialog's, though the description has got its "See More" since.
  const centreOf = async (which: Locator) => {
    const { x, y, width, height } = (await which.boundingBox()) ?? { x: 0, y: 0, width: 0, height: 0 };
    return { x: Math.round(x + width / 2), y: Math.round(y + height / 2) };
  };
  const enter = button(page, 'ENTER');
  // The last ENTER in the document is compared with the one before it. Both centres are rounded to
  // whole points, so that tiny fractions of layout rarely matter.
  expect(await centreOf(enter.last())).toEqual(await centreOf(enter.nth(-2)));
  await enter.last().tap();
  await button(page, 'DONE').tap();
  await button(page, 'Close').first().tap();
  await tabs.waitFor();
  await page.getByRole('button', { name: /^Tokens/ }).tap();
  await screen(page, 'IAPScreen').waitFor();
  expect(await world.requests('POST', '/user-prize-draw-entries/redeem-ticket')).toHaveLength(1);
});
