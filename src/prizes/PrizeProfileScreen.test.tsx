import { addTokens } from '@standin/world/wallet';
import { act, fireEvent, screen } from '@testing-library/react-native';
import { appStore } from '@/domain/atoms/appStore';
import { setUser } from '@/domain/atoms/player';
import { purchasablePrizesAtom } from '@/domain/atoms/prizes';
import { defaultServerText } from '@/domain/defaultServerText';
import { UserPrizeSourceLocal } from '@/domain/LocalEnums';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { lookUpPayments } from '@/shell/payments';
import { gone } from '../../test/gone';
import { signInAs, startLiveBackend } from '../../test/liveBackend';
import { openScreen } from '../../test/openScreen';
import { until } from '../../test/until';
import { PrizeProfileScreen } from './PrizeProfileScreen';
import { fetchPrizes } from './shop/useGetPrizes';

let live: Awaited<ReturnType<typeof startLiveBackend>>;
const patience = { timeout: 20_000 };
const press = async (name: string | RegExp) => {
  // Not to be returned: the handler's own promise would be waited for.
  fireEvent.press(await screen.findByRole('button', { name }, patience));
};
const purchases = () =>
  live.backend.log.since(0).filter((one) => one.kind === 'rest' && one.path.includes('/purchase/'));
const support = defaultServerText[ServerTextKey.UNABLE_REDEEM_PRIZE_CONTACT_SUPPORT];
const unconfirmed = /trouble verifying your purchase/;

beforeAll(async () => {
  live = await startLiveBackend();
});
beforeEach(async () => {
  jest.spyOn(console, 'error').mockImplementation(() => {}); // refused requests are logged
  live.backend.reset();
  await signInAs(live);
  await act(() => fetchPrizes());
});
afterEach(() => {
  act(() => setUser(undefined));
  jest.restoreAllMocks();
});
afterAll(() => live.stop());

async function open(name: string) {
  const prize = appStore.get(purchasablePrizesAtom).find((item) => item.prize?.name === name);
  return openScreen('PrizeProfile', PrizeProfileScreen, ['IAPScreen'], { prize, allCountries: [] });
}
const loseAnswer = (keepEffect: boolean) =>
  live.backend.rules.add({ method: 'POST', path: '/purchase/', status: 500, keepEffect });

test.each(['Golf Shop Voucher', 'Pink Gradient'])(
  '%s, bought although the answer was lost, is said to be bought',
  async (name) => {
    loseAnswer(true);
    await open(name);
    // A reward that this phone has not heard of yet.
    addTokens(live.backend.world, live.userId, 500);
    await press(/^Redeem With/);
    await press('Redeem');
    await screen.findByText('Complete', undefined, patience);
    await press('Back To Prizes');
    expect(screen.queryByText(support)).toBeNull();
    expect(purchases()).toHaveLength(1);
    // One may have several vouchers, but a look only once.
    expect(screen.queryByRole('button', { name: /^Redeem With/ }) === null).toBe(name === 'Pink Gradient');
  },
);

test('what nobody can confirm is no success until it turns out to be one, and what the list locks by then is locked here', async () => {
  loseAnswer(false);
  await open('Trophy Shield');
  await press('Redeem With Tokens');
  const item = Object.values(live.backend.world.purchasablePrizes).find(
    ({ prize }) => prize?.name === 'Trophy Shield',
  );
  if (item) item.isLockedForUser = true;
  await press('Redeem');
  await screen.findByText(unconfirmed, undefined, { timeout: 40_000 });
  expect(screen.queryByText('Complete')).toBeNull();
  await gone(() => screen.queryByRole('button', { name: 'Redeem With Tokens' }));

  const { userId } = live;
  const source = UserPrizeSourceLocal.Redemption;
  live.backend.world.userPrizes.late = { id: 'late', userId, source };
  await act(() => lookUpPayments());
  expect(screen.queryByText(unconfirmed)).toBeNull();
});

test('while the purchase runs, the profile is covered and buys once', async () => {
  live.backend.rules.add({ id: 'slow', method: 'POST', path: '/purchase/', hold: true });
  await open('Trophy Shield');
  await press('Redeem With Tokens');
  const redeem = await screen.findByRole('button', { name: 'Redeem' }, patience);
  fireEvent.press(redeem);
  fireEvent.press(redeem);
  await screen.findByText('Redeeming...', undefined, patience);
  await until(() => purchases().length, 'the purchase is sent');
  await until(() => live.backend.rules.release('slow').released, 'the answer is let go');
  await screen.findByText('Complete', undefined, patience);
  expect(purchases()).toHaveLength(1);
});

test('who lacks the tokens is told how many on the way to the token shop', async () => {
  live.backend.world.dataStates[live.userId] = { userPoints: 0, userCurrency: { currentTotal: 14 } };
  await signInAs(live);
  const { here } = await open('Trophy Shield');
  await press('Redeem With Tokens');
  await until(() => here()?.name === 'IAPScreen', 'the shop is open');
  expect(here()).toMatchObject({
    params: { extraText: 'Not enough tokens, you need 1 more Token to purchase!' },
  });
});
