import { act, fireEvent, screen, within } from '@testing-library/react-native';
import { disableHeaderAtom } from '@/domain/atoms/app';
import { appStore } from '@/domain/atoms/appStore';
import { setUser } from '@/domain/atoms/player';
import { inventoryAtom } from '@/domain/atoms/prizes';
import type { WinScreenParams } from '@/domain/NavScreenKeys';
import { simulatedDevice } from '@/platform/simulatedDevice';
import { StorageHelper } from '@/services/storage';
import { getInventory } from '@/services/useInventory';
import { entriesIn } from '@/shell/evidence';
import { lookUpPayments } from '@/shell/payments';
import { GOLD_TICKET, TICKET } from '../../standin/world/prizes';
import { gone } from '../../test/gone';
import { layOut } from '../../test/layOut';
import { startLiveBackend } from '../../test/liveBackend';
import { openScreen } from '../../test/openScreen';
import { takesTaps } from '../../test/takesTaps';
import { until } from '../../test/until';
import { WinScreen } from './WinScreen';

const patience = { timeout: 20_000 };
let live: Awaited<ReturnType<typeof startLiveBackend>>;
beforeAll(async () => {
  live = await startLiveBackend();
});
afterAll(() => live.stop());
beforeEach(() => {
  jest.spyOn(console, 'error').mockImplementation(); // refused requests are logged
  live.backend.reset('demo');
  setUser(undefined);
  setUser(live.backend.world.users[live.userId]);
  StorageHelper.setPrizeDrawNotificationPrompted(true);
});
afterEach(() => jest.restoreAllMocks());

const rules = () => live.backend.rules;
const open = (params?: WinScreenParams) =>
  openScreen('WinScreen', WinScreen, ['TournamentDetails', 'CourseDetail'], params);
const drawNamed = (name: string) => {
  const draw = Object.values(live.backend.world.prizeDraws).find((one) => one.name === name);
  if (!draw) throw new Error(`There is no ${name}`);
  return draw;
};
const requests = (path: string) =>
  live.backend.log.since(0).filter((entry) => entry.kind === 'rest' && entry.path.includes(path)).length;
const entries = () => requests('redeem-ticket');
const find = (text: string | RegExp) => screen.findByText(text, undefined, patience);
/** A dialog's button comes after those of the screen behind it. */
const button = (name: string) =>
  takesTaps(() => screen.getAllByRole('button', { name }).at(-1) ?? screen.root);
const press = async (name: string) => fireEvent.press(await button(name));
const headerWorks = () => !appStore.get(disableHeaderAtom);

async function openDraw(name: string) {
  await open();
  await press(name);
  await find(/^Draws (In|On)/);
}

describe('an entry', () => {
  const REDEEM = { method: 'POST', path: 'redeem-ticket', times: 1 };

  test('is made once however often the button is pressed, and does not wait for its news for ever', async () => {
    await openDraw('Cap Draw');
    rules().add({ id: 'news', method: 'GET', path: '/inventory/', hold: true });
    rules().add({ method: 'GET', path: '/aggregate/', status: 500 });
    const enter = await button('ENTER');
    fireEvent.press(enter);
    fireEvent.press(enter);
    await find(/successfully been entered/);
    expect(entries()).toBe(1);
    expect(screen.queryByRole('alert')).toBeNull();
    live.backend.rules.release('news');
  });

  test('whose answer got lost succeeded, if the player is in the draw', async () => {
    await openDraw('Cap Draw');
    rules().add({ ...REDEEM, abort: true, keepEffect: true });
    await press('ENTER');
    await find(/successfully been entered/);
    expect(entries()).toBe(1);
  });

  test.each([
    ['refused', { status: 400 }, /Error entering prize draw/],
    ['ended by a fault', { status: 500 }, /trouble verifying/],
  ])('that was %s is no success, and may be tried again', async (_case, fault, said) => {
    await openDraw('Cap Draw');
    rules().add({ ...REDEEM, ...fault });
    await press('ENTER');
    await screen.findByText(said, undefined, { timeout: 40_000 });
    await press('ENTER');
    await find(/successfully been entered/);
    expect(screen.queryByText(said)).toBeNull();
    expect(drawNamed('Cap Draw').entries?.[live.userId]).toBe(1);
  });

  test.each([
    ['keeps its draw open; the same amount is the same one', 3, 0, 1],
    ['keeps its draw open; another amount is a new one', 1, 1, 2],
  ])('that went through unseen %s', async (_case, tickets, more, sent) => {
    const addTickets = async (count: number) => {
      for (let added = 0; added < count; added += 1) await press('+');
    };
    await openDraw('Cap Draw');
    rules().add({ ...REDEEM, status: 502, keepEffect: true });
    for (const path of ['/aggregate/', '/inventory/']) rules().add({ method: 'GET', path, status: 500 });
    await addTickets(tickets - 1);
    await press('ENTER');
    await find(/^Entering prize draw/);
    await press('Close');
    await screen.findByText(/trouble verifying/, undefined, { timeout: 40_000 });
    rules().clear();
    await addTickets(more);
    await press('ENTER');
    await find(/successfully been entered/);
    expect([drawNamed('Cap Draw').entries?.[live.userId], entries()]).toEqual([3, sent]);
  });

  test('that turns out to have gone through takes back what was said of it', async () => {
    await openDraw('Cap Draw');
    rules().add({ ...REDEEM, status: 400 });
    await press('ENTER');
    await find(/Error entering prize draw/);
    const draw = drawNamed('Cap Draw');
    draw.entries = { [live.userId]: 1 };
    const { userId } = live;
    const what = `1 in ${draw.id}`;
    StorageHelper.setOpenPayments([
      { userId, what, success: 'Entered', evidence: entriesIn(draw.id).name, count: 1 },
    ]);
    await act(() => lookUpPayments());
    expect(screen.queryByRole('alert')).toBeNull();
    await find('You have 1 entry in this draw');
  });

  test('goes on with the chosen kind of ticket when news of the tickets come', async () => {
    await openDraw('Open Draw');
    const kind = (name: string) => screen.findByRole('radio', { name: new RegExp(name) });
    await kind(GOLD_TICKET.name);
    fireEvent.press(await kind(TICKET.name));
    await act(() => getInventory({ onlyPrizeDrawTickets: true }));
    await press('ENTER');
    await find(/successfully been entered/);
    const held = live.backend.world.inventories[live.userId]?.userPrizeDrawTickets ?? [];
    expect(held.map(({ quantity }) => quantity)).toEqual([2, 2]); // green, gold
  });
});

test('an amount that another kind of ticket does not cover is refused, and stays to be seen', async () => {
  await openDraw('Open Draw');
  const choose = async (name: string) =>
    fireEvent.press(await screen.findByRole('radio', { name: new RegExp(name) }));
  await choose(TICKET.name);
  await press('+');
  await press('+');
  await choose(GOLD_TICKET.name);
  await press('ENTER');
  await find(/not have enough tickets/);
  expect(screen.getByDisplayValue('3')).toBeTruthy();
  expect(screen.queryByText(/-1/)).toBeNull();
  expect(entries()).toBe(0);
});

describe('a first ticket', () => {
  const first = { firstPrizeDrawTicketId: TICKET.id };
  beforeEach(() => {
    appStore.set(disableHeaderAtom, true);
    layOut();
  });

  async function openTutorial() {
    await open(first);
    await find('Weekend Draw');
    await press('NEXT');
  }
  async function enterFirst() {
    await find(/^Draws In/);
    await press('NEXT');
    await press('ENTER');
  }

  test('leads into a draw; the header works again after that', async () => {
    await openTutorial();
    expect(headerWorks()).toBe(false);
    await enterFirst();
    await find(/You just entered your first draw/);
    await press('DONE');
    await gone(() => screen.queryByText(/You just entered/));
    expect(headerWorks()).toBe(true);
    expect(entries()).toBe(1);
    expect(requests('analytics')).toBeGreaterThan(0);
  });

  test.each<[string, () => void]>([
    ['that nobody holds', () => rules().add({ method: 'GET', path: '/inventory/', status: 200, body: {} })],
    ['while the inventory fails', () => rules().add({ method: 'GET', path: '/inventory/', status: 500 })],
    ['while the list fails', () => rules().add({ method: 'GET', path: '/active$', status: 500 })],
    [
      'for draws that are about to end',
      () => {
        const soon = new Date(Date.now() + 240_000).toISOString();
        for (const draw of Object.values(live.backend.world.prizeDraws)) draw.endDate = soon;
      },
    ],
  ])('%s starts no tutorial', async (_case, prepare) => {
    prepare();
    await open(first);
    await until(headerWorks, 'the header works');
    await find(/Weekend Draw|No prize draws available/);
    expect(screen.queryByRole('button', { name: 'NEXT' })).toBeNull();
  });

  test('whose entry is refused shows the error, not a success', async () => {
    await openTutorial();
    rules().add({ method: 'POST', path: 'redeem-ticket', status: 400 });
    await enterFirst();
    await find(/Error entering prize draw/);
    expect(headerWorks()).toBe(true);
    expect(screen.queryByText(/You just entered|automatically entered/)).toBeNull();
  });

  test.each([
    ['completed', { status: 200, body: { id: 'x', isCompleted: true } }, /Prize Draw Winner/],
    ['missing', { status: 200, body: null }, /No prize draw found/],
    ['out of reach', { status: 500 }, /en error getting prize draws/],
  ])('whose draw is %s ends the tutorial', async (_case, reply, said) => {
    rules().add({ method: 'GET', path: '/aggregate/', ...reply });
    await openTutorial();
    await find(said);
    await until(headerWorks, 'the header works');
  });

  test('is entered by the clock when the draw is about to end, once', async () => {
    const { entries: _entries, ...draw } = drawNamed('Weekend Draw');
    const endDate = new Date(Date.now() + 120_000).toISOString();
    rules().add({ method: 'GET', path: '/aggregate/', status: 200, body: { ...draw, endDate } });
    await openTutorial();
    await find(/^Draws In/);
    // The player looks away until the last seconds, so that a busy machine has all the time before them.
    act(() => simulatedDevice.appState('background'));
    const now = Date.now;
    jest.spyOn(Date, 'now').mockImplementation(() => now() + 112_000);
    act(() => simulatedDevice.appState('active'));
    await find(/automatically entered you in/);
    expect(entries()).toBe(1);
    expect(headerWorks()).toBe(false);
    await press('DONE');
    await until(headerWorks, 'the header works');
  });

  test('leaves the header to a Win screen that opened since', async () => {
    await open(first);
    await find('Weekend Draw');
    expect(headerWorks()).toBe(false);
    screen.unmount();
    expect(headerWorks()).toBe(true);
  });
});

describe("a draw's dialog", () => {
  const INVENTORY = { method: 'GET', path: '/inventory/' };

  test('knows tickets that the Win tab could not get, or that were won since', async () => {
    rules().add({ ...INVENTORY, status: 500, times: 1 });
    await open();
    await find(/Error fetching inventory/);
    await press('Cap Draw');
    expect(await find(/You will have/)).toBeTruthy();
  });

  test('that ends while the player looks shows its winners once they are drawn', async () => {
    const draw = drawNamed('Cap Draw');
    draw.endDate = new Date(Date.now() + 3000).toISOString();
    await openDraw('Cap Draw');
    await find(/selection in progress/);
    await new Promise((done) => setTimeout(done, 2000));
    draw.isCompleted = true;
    await find(/Prize Draw Winner/);
  });

  test('sends nobody to earn tickets while it is unknown whether they hold some', async () => {
    appStore.set(inventoryAtom, {});
    rules().add({ ...INVENTORY, status: 500, times: 2 });
    await openDraw('Cap Draw');
    const retry = await button('Try again');
    expect(screen.queryByText(/Earn eligible tickets/)).toBeNull();
    fireEvent.press(retry);
    expect(await find(/You will have/)).toBeTruthy();
  });
});

describe('the lists', () => {
  test('show what the filter says, whatever answer comes last', async () => {
    rules().add({ id: 'active', method: 'GET', path: '/active$', hold: true });
    await open();
    fireEvent.press(await screen.findByRole('tab', { name: 'Recent Winners' }));
    await find('Gift Card Draw');
    await until(() => live.backend.rules.release('active').released);
    await until(() => requests('/active') === 1);
    expect(screen.queryByText('Weekend Draw')).toBeNull();
    fireEvent.press(screen.getByRole('tab', { name: 'Active Now' }));
    await find('Weekend Draw');
    fireEvent.press(screen.getByRole('tab', { name: 'Recent Winners' }));
    await find('Gift Card Draw');
    expect([requests('/v2/active'), requests('/prize-draws/v2/search')]).toEqual([1, 1]);
  });

  test('are asked for again when the player comes back to one that failed', async () => {
    rules().add({ method: 'GET', path: '/active$', status: 500, times: 1 });
    await open();
    await find(/error getting prize draws/);
    fireEvent.press(screen.getByRole('tab', { name: 'Recent Winners' }));
    await find('Gift Card Draw');
    fireEvent.press(screen.getByRole('tab', { name: 'Active Now' }));
    await find('Weekend Draw');
    expect(screen.queryByText(/error getting/)).toBeNull();
  });

  test('open the draw that a link names', async () => {
    await open({ prizeDrawId: drawNamed('Cap Draw').id });
    expect(await find(/^Draws In/)).toBeTruthy();
    expect(within(screen.root).getAllByText('Cap Draw')).toHaveLength(2);
  });
});
