/*
 * Runs getInventory against a live test backend and reads the outcome from the shared inventory
 * atom. Rules added to the backend script its answers, one request each unless said otherwise. The
 * tests follow how partial answers are merged, what a failure leaves behind and how answers that
 * arrive out of order are settled.
 */
import { appStore } from '@/domain/atoms/appStore';
import { setUser } from '@/domain/atoms/player';
import { inventoryAtom } from '@/domain/atoms/prizes';
import type { InventoryDTO } from '@/domain/records/prize';
import { startLiveBackend } from '../../test/liveBackend';
import { until } from '../../test/until';
import { getInventory } from './useInventory';

let live: Awaited<ReturnType<typeof startLiveBackend>>;
beforeAll(async () => {
  live = await startLiveBackend();
});
beforeEach(() => {
  jest.spyOn(console, 'error').mockImplementation(() => {}); // failures are logged
  live.backend.reset();
  setUser({ id: live.userId });
});
afterEach(() => {
  setUser(undefined);
  jest.restoreAllMocks();
});
afterAll(() => live.stop());

const answer = (body: InventoryDTO, more = {}) =>
  live.backend.rules.add({ method: 'GET', path: '^/inventory', times: 1, status: 200, body, ...more });
const stored = () => appStore.get(inventoryAtom);
const ticket = (id: string, quantity: number) => ({ id, quantity });

test('a part replaces its own lists only, without used-up tickets', async () => {
  // Ticket b has none left and c names no quantity, which counts as 0, so both are filtered out.
  answer({ userPrizeDrawTickets: [ticket('a', 2), ticket('b', 0), { id: 'c' }] });
  await getInventory({ onlyPrizeDrawTickets: true });
  expect(stored()).toEqual({ userPrizeDrawTickets: [ticket('a', 2)] });

  const play = { courseId: 'course' };
  answer({ courseTickets: [play], multiplayerPlays: [play], prizeBoxes: [], badges: [], boosts: [] });
  await getInventory();
  // This answer says more than was asked: its badges and its empty multiplayer plays must both be
  // ignored, because only requested lists are written.
  answer({
    courseTickets: [],
    multiplayerPlays: [],
    boosts: [{ remainingUses: 1 }],
    badges: ['none asked for'],
  });
  await getInventory({ onlyCourseTickets: true, onlyBoosts: true });
  expect(stored()).toMatchObject({
    courseTickets: [],
    multiplayerPlays: [play],
    boosts: [{ remainingUses: 1 }],
    badges: [],
  });
});

test('a failure is answered, never thrown, and leaves what is stored', async () => {
  answer({ boosts: [] });
  await getInventory({ onlyBoosts: true });
  live.backend.rules.add({ method: 'GET', path: '^/inventory', status: 503 });
  expect(await getInventory()).toBeInstanceOf(Error);
  expect(stored()).toEqual({ boosts: [] });
});

test('an older answer that comes last replaces nothing newer, list by list', async () => {
  answer({ boosts: [], prizeBoxes: [{ id: 'box' }] }, { id: 'old', hold: true });
  const older = getInventory();
  // The held rule has to be used up by the first request before the next rule is added, or the two
  // answers could be swapped.
  await until(() => live.backend.log.since(0).some(({ kind }) => kind === 'rest'), 'the first one is asked');
  answer({ boosts: [{ remainingUses: 5 }] });
  await getInventory({ onlyBoosts: true });
  await until(() => live.backend.rules.release('old').released, 'the answer is let go');
  await older;
  // Boosts keep the newer 5 uses, but the boxes were requested by the older call alone, so its
  // late answer still counts for them.
  expect(stored()).toMatchObject({ boosts: [{ remainingUses: 5 }], prizeBoxes: [{ id: 'box' }] });
});
