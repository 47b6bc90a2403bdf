import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { appStore } from '@/domain/atoms/appStore';
import { setUser } from '@/domain/atoms/player';
import { unclaimedPrizesAtom } from '@/domain/atoms/prizes';
import { userTokensAtom } from '@/domain/atoms/user';
import { getUnclaimedPrizes } from '@/services/useGetUnclaimedPrizes';
import { openModalsAtom } from '@/shell/modalStack';
import { gone } from '../../test/gone';
import { signInAs, startLiveBackend } from '../../test/liveBackend';
import { openScreen } from '../../test/openScreen';
import { until } from '../../test/until';
import { InventoryModal } from './InventoryModal';
import { UnclaimedPrizesScreen } from './UnclaimedPrizesScreen';

let live: Awaited<ReturnType<typeof startLiveBackend>>;
const patience = { timeout: 20_000 };
const press = async (name: string | RegExp) => {
  // Not to be returned: the handler's own promise would be waited for.
  fireEvent.press(await screen.findByRole('button', { name }, patience));
};
const sent = (path: string) =>
  live.backend.log.since(0).filter((one) => one.kind === 'rest' && one.path.startsWith(path));
const shownBoxes = () => appStore.get(openModalsAtom);

beforeAll(async () => {
  live = await startLiveBackend();
});
beforeEach(async () => {
  jest.spyOn(console, 'error').mockImplementation(() => {}); // refused requests are logged
  live.backend.reset();
  await signInAs(live);
});
afterEach(() => {
  act(() => {
    setUser(undefined);
    appStore.set(openModalsAtom, []);
  });
  jest.restoreAllMocks();
});
afterAll(() => live.stop());

describe('claiming all', () => {
  const open = async () => {
    await act(() => getUnclaimedPrizes());
    return openScreen('UnclaimedPrizes', UnclaimedPrizesScreen, ['PrizeShop']);
  };

  test('opens the boxes, and offers nothing again though the list does not come', async () => {
    await open();
    live.backend.rules.add({ method: 'GET', path: '/unclaimed/', status: 500 });
    const tokens = appStore.get(userTokensAtom);
    await press('Claim All');
    await waitFor(() => expect(shownBoxes()).toMatchObject([{ key: 'PrizeBoxModal' }]), patience);
    expect(appStore.get(unclaimedPrizesAtom)).toEqual([]);
    await until(() => appStore.get(userTokensAtom) > tokens, 'the tokens of the box are counted');
  });

  test('leaves boxes closed for a player who has gone elsewhere', async () => {
    live.backend.rules.add({ id: 'slow', method: 'POST', path: 'claim-by-ids', hold: true });
    const { go } = await open();
    await press('Claim All');
    await until(() => sent('/user-prizes/claim').length, 'the claim is sent');
    go('PrizeShop');
    await until(() => live.backend.rules.release('slow').released, 'the answer is let go');
    await until(() => sent('/user-prizes/v2/unclaimed').length > 1, 'what changed is fetched');
    expect(sent('/user-prize-boxes')).toEqual([]);
    expect(live.backend.world.inventories[live.userId]?.prizeBoxes).toHaveLength(1);
  });
});

describe('the inventory', () => {
  const open = () => openScreen('InventoryModal', InventoryModal, ['MultiplayerOptionsScreen']);

  test('that does not come is not empty, and can be asked for again', async () => {
    live.backend.rules.add({ method: 'GET', path: '^/inventory', status: 500, times: 1 });
    await open();
    await screen.findByText('Error fetching inventory, please try again!', undefined, patience);
    await press(/try again/i);
    await screen.findByText('POWER UPS', undefined, patience);
  });

  test.each([
    ['opened, though the answer was lost', { status: 502 }, true],
    ['opened, though the answer was to a repeat by the network', { status: 200, body: [] }, true],
    ['not opened', { status: 502 }, false],
  ])('tells of boxes that were %s', async (_case, answer, keepEffect) => {
    await open();
    const tokens = appStore.get(userTokensAtom);
    live.backend.rules.add({ method: 'POST', path: '/user-prize-boxes', ...answer, times: 1, keepEffect });
    await press('Open all');
    if (keepEffect) {
      await gone(() => screen.queryByText('PRIZE BOXES'));
      await until(() => appStore.get(userTokensAtom) > tokens, 'the tokens of the box are counted');
    } else {
      await screen.findByText('Unable to open prize box, please try again!', undefined, patience);
      screen.getByText('PRIZE BOXES');
    }
    expect(shownBoxes()).toEqual([]);
  });

  test('does not reveal boxes over another screen', async () => {
    const { go } = await open();
    live.backend.rules.add({ id: 'slow', method: 'POST', path: '/user-prize-boxes', hold: true });
    await press('Open all');
    await until(() => sent('/user-prize-boxes').length, 'the box is to be opened');
    go('MultiplayerOptionsScreen');
    await until(() => live.backend.rules.release('slow').released, 'the answer is let go');
    await until(() => sent('/inventory').length > 1, 'the inventory is fetched again');
    expect(shownBoxes()).toEqual([]);
  });
});
