import { NavigationContainer } from '@react-navigation/native';
import { act, cleanup, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { appStore } from '@/domain/atoms/appStore';
import { setUser } from '@/domain/atoms/player';
import { userTokensAtom } from '@/domain/atoms/user';
import { defaultServerText } from '@/domain/defaultServerText';
import { PrizeTypeLocal } from '@/domain/LocalEnums';
import type { UserDTO } from '@/domain/records/user';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { fillText } from '@/domain/serverText';
import { simulatedDevice } from '@/platform/simulatedDevice';
import { gone } from '../../test/gone';
import { signInAs, startLiveBackend } from '../../test/liveBackend';
import { takesTaps } from '../../test/takesTaps';
import { until } from '../../test/until';
import { orderCountries } from './CountrySelect';
import type { ClaimOptions } from './claims/useClaim';
import { PrizeVerificationBottomModal } from './PrizeVerificationBottomModal';

let live: Awaited<ReturnType<typeof startLiveBackend>>;
let told: string[];
const patience = { timeout: 20_000 };
const texts = defaultServerText;

const sent = () =>
  live.backend.log
    .since(0)
    .flatMap((entry) =>
      entry.kind === 'rest' &&
      /claim-by-ids|purchasable-prizes\/|username|countrycode|verification/.test(entry.path)
        ? [entry.path.replace(/^\/|\?.*/g, '').replace(/\/[0-9a-f-]{36}/, '')]
        : [],
    );
const type = (label: string, text: string) => fireEvent.changeText(screen.getByLabelText(label), text);
const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }));
const unclaimed = () =>
  Object.values(live.backend.world.userPrizes).filter((won) => won.userId === live.userId && !won.isClaimed);

const hasArrived = () => takesTaps(() => screen.getByRole('button', { name: 'Claim' }));
const play = (fields: Partial<UserDTO>) => signInAs(live, fields);
const guest = {
  hasSelectedUsername: false,
  verified: false,
  hasSelectedCountry: false,
  username: '',
  email: '',
  countryCode: null,
};

function open(options: Partial<ClaimOptions> = {}) {
  render(
    <NavigationContainer>
      <PrizeVerificationBottomModal
        needsClaimProcess
        prizesToClaim={unclaimed()}
        claimedFrom="Results"
        onSuccess={() => told.push('success')}
        onError={(text) => told.push(text)}
        onClose={() => told.push('closed')}
        {...options}
      />
    </NavigationContainer>,
  );
}
const item = () => {
  const found = Object.values(live.backend.world.purchasablePrizes).find(
    ({ pricingOptionDisplays }) => pricingOptionDisplays?.[0]?.tokenPrice,
  );
  const selectedPricing = found?.pricingOptionDisplays?.[0];
  if (!found?.prize || !selectedPricing) throw new Error('Nothing is sold for tokens');
  return { redemption: { prizeToRedeem: found.prize, selectedPricing, purchasablePrizeId: found.id } };
};

beforeAll(async () => {
  live = await startLiveBackend();
});
beforeEach(() => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  simulatedDevice.reset();
  live.backend.reset();
  told = [];
});
afterEach(() => {
  cleanup();
  act(() => setUser(undefined));
  jest.restoreAllMocks();
});
afterAll(() => live.stop());

test('a guest names, places and proves themself, then has the prizes', async () => {
  await play(guest);
  open();
  await hasArrived();
  type('Username', 'A');
  press('Claim');
  screen.getByText(fillText(texts[ServerTextKey.USERNAME_LENGTH_ERROR], 2, 20));
  type('Username', 'NewBea');
  type('Enter Email', ' new@ example.com ');
  press('Claim');
  screen.getByText(texts[ServerTextKey.COUNTRY_SELECT_ERROR]);
  expect(sent()).toEqual([]);

  press('Select Country');
  fireEvent.changeText(screen.getByLabelText('Search...'), 'cana');
  fireEvent.press(await waitFor(() => screen.getByText(/Canada/), patience));
  press('Claim');
  await waitFor(() => press('Submit'), patience);
  screen.getByText(texts[ServerTextKey.INVALID_VERIFICATION_CODE]);
  type('Verification Code', '12 34-56');
  await until(() => told.length > 0, 'the prizes are claimed');
  expect(told).toEqual(['success']);
  expect(unclaimed()).toEqual([]);
  const offers = live.backend.log.since(0).filter((one) => one.kind === 'rest' && /prizes\?/.test(one.path));
  expect(offers).toMatchObject([{ path: '/purchasable-prizes?countryCodesCsv=CA' }]);
  expect(sent()).toEqual([
    'users/username',
    'users/countrycode',
    'email-verification/send-code',
    'email-verification/verify-code',
    'user-prizes/claim-by-ids',
  ]);
});

test('an address that is confirmed for a prize asks for no reward, and is told none', async () => {
  await play({ hasSelectedUsername: true, hasSelectedCountry: true, verified: false });
  const tokens = appStore.get(userTokensAtom);
  open({
    prizesToClaim: unclaimed().filter(
      ({ prizeAwarded }) => prizeAwarded?.prizeType !== PrizeTypeLocal.Currency,
    ),
  });
  await hasArrived();
  type('Enter Email', 'new@example.com');
  press('Claim');
  await waitFor(() => type('Verification Code', '123456'), patience);
  await until(() => told.length > 0, 'the prizes are claimed');
  const checks = live.backend.log
    .since(0)
    .flatMap((one) => (one.kind === 'rest' && one.path.endsWith('verify-code') ? [one.body] : []));
  expect(checks).toEqual([{ token: '123456', emailAddress: 'new@example.com' }]);
  expect(appStore.get(userTokensAtom)).toBe(tokens);
});

test('a name and a code whose answers were lost are not given twice', async () => {
  // Guests may keep the name that they were given.
  await play({ ...guest, username: 'Guest12', hasSelectedCountry: true, countryCode: 'CA' });
  live.backend.rules.add({ method: 'PUT', path: '/username$', abort: true, keepEffect: true });
  live.backend.rules.add({ method: 'POST', path: 'verify-code$', status: 502, keepEffect: true });
  open();
  await hasArrived();
  type('Enter Email', 'new@example.com');
  press('Claim');
  await waitFor(() => type('Verification Code', '123456'), patience);
  await until(() => told.length > 0, 'the prizes are claimed');
  expect(told).toEqual(['success']);
  expect(sent()).toHaveLength(4);
});

test('what was accepted is not asked for again, and the button is free after an error', async () => {
  await play({ ...guest, verified: true });
  live.backend.rules.add({ method: 'PUT', path: 'countrycode', status: 500, times: 1 });
  open();
  await hasArrived();
  type('Username', 'NewBea');
  press('Select Country');
  fireEvent.press(await waitFor(() => screen.getByText(/Canada/), patience));
  press('Claim');
  await waitFor(
    () => screen.getByText(fillText(texts[ServerTextKey.PRIZE_ERROR_TRY_AGAIN], 'claiming')),
    patience,
  );
  await gone(() => screen.queryByLabelText('Username'));
  await waitFor(() => press('Claim'), patience);
  await until(() => told.length > 0, 'the prizes are claimed');
  expect(told).toEqual(['success']);
});

const complete = { hasSelectedUsername: true, verified: true, hasSelectedCountry: true, countryCode: 'CA' };

test('a refresh that fails after the purchase does not undo it; it is bought once', async () => {
  await play(complete);
  live.backend.rules.add({ method: 'GET', path: '^/user-data-states', status: 500 });
  open({ ...item(), needsClaimProcess: false });
  await until(() => told.length > 0, 'it is bought');
  expect(told).toEqual(['success']);
  expect(sent()).toEqual(['purchasable-prizes/purchase']);
});

test.each<[string, Partial<UserDTO>, Partial<ClaimOptions>, string[], string[]]>([
  ['nothing to claim is a success without a request', {}, { prizesToClaim: [] }, ['success'], []],
  [
    'a refused claim is told, then the unseen sheet closes',
    { verified: false },
    {},
    [fillText(texts[ServerTextKey.ERROR_GETTING_PRIZE_TRY_AGAIN_TXT], 'claiming'), 'closed'],
    ['user-prizes/claim-by-ids'],
  ],
])('%s', async (_case, fields, options, expected, requests) => {
  await play({ ...complete, ...fields });
  open({ needsClaimProcess: false, ...options });
  await until(() => told.length === expected.length, 'it has ended');
  expect(told).toEqual(expected);
  expect(sent()).toEqual(requests);
});

test('a prize of other countries is not bought', async () => {
  await play({ ...complete, countryCode: 'ZZ' });
  open({ ...item(), needsClaimProcess: false });
  await until(() => told.length === 2, 'it has ended');
  expect(told).toEqual([texts[ServerTextKey.SORRY_PRIZE_NOT_AVAILABLE_TXT], 'closed']);
  expect(sent()).toEqual([]);
});

test('a claim whose answer was lost is looked up', async () => {
  await play({});
  live.backend.rules.add({ method: 'POST', path: 'claim-by-ids', status: 502, keepEffect: true });
  open({ needsClaimProcess: false });
  await until(() => told.length > 0, 'an outcome');
  expect(told).toEqual(['success']);
});

test('a running claim is neither started twice nor closed', async () => {
  await play({ ...complete, verified: true, hasSelectedCountry: true });
  live.backend.rules.add({ id: 'slow', method: 'POST', path: 'claim-by-ids', hold: true });
  open();
  const button = await hasArrived();
  fireEvent.press(button);
  fireEvent.press(button);
  fireEvent.press(screen.getByLabelText('Close'));
  await until(() => sent().length > 0, 'the claim is sent');
  live.backend.rules.release('slow');
  await until(() => told.length > 0, 'it is claimed');
  expect(told).toEqual(['success']);
  expect(sent()).toHaveLength(1);
});

test.each([
  ['FR', ['DE', 'US', 'FR', 'GB'], 'FR US DE GB'],
  ['US', ['DE', 'US', 'FR'], 'US DE FR'],
  ['JP', ['DE', 'FR'], 'DE FR'],
])('on a phone from %s its country leads the list', (region, codes, expected) => {
  const countries = codes.map((countryCode) => ({ countryCode }));
  expect(
    orderCountries(countries, region)
      .map(({ countryCode }) => countryCode)
      .join(' '),
  ).toBe(expected);
});
