import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { appStore } from '@/domain/atoms/appStore';
import { setUser } from '@/domain/atoms/player';
import { purchasablePrizesAtom } from '@/domain/atoms/prizes';
import { gone } from '../../test/gone';
import { signInAs, startLiveBackend } from '../../test/liveBackend';
import { openScreen } from '../../test/openScreen';
import { until } from '../../test/until';
import { PrizeShopScreen } from './PrizeShopScreen';

let live: Awaited<ReturnType<typeof startLiveBackend>>;
const patience = { timeout: 20_000 };
const press = async (name: string | RegExp) => {
  // Not to be returned: the handler's own promise would be waited for.
  fireEvent.press(await screen.findByRole('button', { name }, patience));
};
const asked = (path: RegExp) =>
  live.backend.log.since(0).flatMap((one) => (one.kind === 'rest' && path.test(one.path) ? [one.path] : []));

beforeAll(async () => {
  live = await startLiveBackend();
});
beforeEach(() => {
  jest.spyOn(console, 'error').mockImplementation(() => {}); // refused requests are logged
  live.backend.reset();
});
afterEach(() => {
  act(() => setUser(undefined));
  jest.restoreAllMocks();
});
afterAll(() => live.stop());

const open = () => openScreen('PrizeShop', PrizeShopScreen, ['PrizeProfile', 'UnclaimedPrizes']);

async function chooseCountry(country: RegExp) {
  await press('Select Country');
  fireEvent.press(await screen.findByText(country, undefined, patience));
  await press('Submit');
}

test('a player without a country chooses one on the way to a prize', async () => {
  await signInAs(live, { hasSelectedCountry: false, countryCode: '' });
  // What follows the saved country may fail.
  live.backend.rules.add({ method: 'POST', path: '^/auth', status: 500 });
  const { here } = await open();
  await press(/Golf Shop Voucher/);
  await press('Submit');
  await screen.findByText('Please select your country', undefined, patience);
  expect(here()?.name).toBe('PrizeShop');

  live.backend.rules.add({ method: 'PUT', path: 'countrycode', status: 500, times: 1 });
  await chooseCountry(/Canada/);
  await screen.findByText(/error in updating your country/, undefined, patience);
  await press('Submit');
  await waitFor(() => expect(here()?.name).toBe('PrizeProfile'), patience);
  expect(here()?.params).toMatchObject({ prize: { prize: { name: 'Golf Shop Voucher' } } });
  expect(asked(/^\/purchasable/)).toEqual([
    '/purchasable-prizes?countryCodesCsv=',
    '/purchasable-prizes?countryCodesCsv=CA',
  ]);
});

test('once the dialog is closed, the saved country changes the list but opens nothing', async () => {
  await signInAs(live, { hasSelectedCountry: false, countryCode: '' });
  const { here } = await open();
  await press(/Golf Shop Voucher/);
  live.backend.rules.add({ id: 'slow', method: 'PUT', path: 'countrycode', hold: true });
  await chooseCountry(/Canada/);
  await until(() => asked(/countrycode/).length, 'the country is sent');
  await press('Close');
  await until(() => live.backend.rules.release('slow').released, 'the answer is let go');
  await until(() => asked(/Csv=CA/).length, 'the prizes of the country are asked for');
  await screen.findByText('10,000 Points', undefined, patience);
  expect(here()?.name).toBe('PrizeShop');
});

test('what was won while the player looked on can be claimed', async () => {
  const { userPrizes, prizes } = live.backend.world;
  const [prizeAwarded] = Object.values(prizes);
  await signInAs(live);
  const { here, go, back } = await open();
  go('PrizeProfile');
  userPrizes.won = { id: 'won', userId: live.userId, prizeAwarded, isClaimed: false };
  back();
  await press(/Claim Now/);
  expect(here()?.name).toBe('UnclaimedPrizes');
});

test('a list that does not come can be asked for again; countries that never come hold nothing up', async () => {
  await signInAs(live);
  live.backend.rules.add({ method: 'GET', path: '^/purchasable', status: 500, times: 1 });
  live.backend.rules.add({ method: 'GET', path: '^/countries', hold: true });
  await open();
  await press(/try again/i);
  await screen.findByText('10,000 Points', undefined, patience);
  await gone(() => screen.queryByText(/try again/i));
  expect(appStore.get(purchasablePrizesAtom)).not.toHaveLength(0);
});
