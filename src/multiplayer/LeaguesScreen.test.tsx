import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { appStore } from '@/domain/atoms/appStore';
import { successfulPurchaseAtom } from '@/domain/atoms/store';
import { unreadNotificationsAtom } from '@/domain/atoms/user';
import { NotificationTypeLocal, ProductTypeLocal } from '@/domain/LocalEnums';
import { simulatedDevice } from '@/platform/simulatedDevice';
import { LeagueLeaderboardsAPI } from '@/services/LeagueLeaderboardsAPI';
import { fetchUnreadNotifications } from '@/services/useGetUnreadNotif';
import { getUserDataState } from '@/services/useGetUserDataState';
import { gone } from '../../test/gone';
import { signInAs, startLiveBackend } from '../../test/liveBackend';
import { openScreen } from '../../test/openScreen';
import { takesTaps } from '../../test/takesTaps';
import { LeaguesScreen } from './LeaguesScreen';

const patience = { timeout: 20_000 };
const LEAGUE = { method: 'GET', path: '^/league-leaderboards' };
const ADVANCE = { method: 'POST', path: '^/league-leaderboards/early-advance' };
const READ = { method: 'POST', path: '^/notifications/mark-read' };

let live: Awaited<ReturnType<typeof startLiveBackend>>;
beforeAll(async () => {
  live = await startLiveBackend();
});
afterAll(() => live.stop());
beforeEach(async () => {
  jest.spyOn(console, 'error').mockImplementation(); // refused requests are logged
  live.backend.reset('demo');
  appStore.set(unreadNotificationsAtom, []);
  await signInAs(live);
});
afterEach(() => jest.restoreAllMocks());

const open = () => openScreen('Leagues', LeaguesScreen, ['LegacyLeaderboards', 'IAPScreen']);
const find = (text: string | RegExp) => screen.findByText(text, undefined, patience);
const press = async (name: string | RegExp) => {
  fireEvent.press(await takesTaps(() => screen.getAllByRole('button', { name }).at(-1) ?? screen.root));
};
const sent = (method: string, path: string) =>
  live.backend.log
    .since(0)
    .filter((one) => one.kind === 'rest' && one.method === method && one.path?.includes(path));

test('a first load that failed says so, and can be tried again', async () => {
  live.backend.rules.add({ ...LEAGUE, status: 500, body: { message: 'The league is asleep' }, times: 1 });
  await open();
  await find('The league is asleep');
  await press(/try again/i);
  await find('SILVER LEAGUE');
});

test('while a league is being calculated, nothing says that it is loading', async () => {
  live.backend.rules.add({ ...LEAGUE, status: 200, body: { leagueLeaderboard: { isActive: false } } });
  await open();
  await find(/^Calculating your league results/);
  expect(screen.queryByText(/^Loading Leagues/)).toBeNull();
});

test('a late answer to an older question does not bring back another league', async () => {
  const leagueLeaderboard = { isActive: true, league: { id: 'old', name: 'Old' } };
  const body = { leagueLeaderboard, leagueLeaderboardStandings: [{ userId: 'a', rank: 1 }] };
  live.backend.rules.add({ ...LEAGUE, id: 'late', hold: true, status: 200, body, times: 1 });
  const { go, back } = await open();
  await waitFor(() => expect(sent('GET', '/league-leaderboards')).toHaveLength(1), patience);
  go('LegacyLeaderboards');
  back();
  await find('SILVER LEAGUE');
  live.backend.rules.release('late');
  await act(() => getUserDataState());
  expect(screen.queryByText('OLD LEAGUE')).toBeNull();
});

test.each([
  ['by itself, though its answers are late', -60_000, () => {}],
  [
    'when the player is back in the app',
    60_000,
    () => {
      act(() => simulatedDevice.appState('background'));
      act(() => simulatedDevice.appState('active'));
    },
  ],
])('another season shows %s', async (_how, endsInMs, comeBack) => {
  const endDate = live.backend.clock.iso(endsInMs);
  const leagueLeaderboard = { isActive: true, endDate, league: { id: 'old', name: 'Old' } };
  const body = { leagueLeaderboard, leagueLeaderboardStandings: [{ userId: 'a', rank: 1 }] };
  live.backend.rules.add({ ...LEAGUE, status: 200, body, times: 1 });
  await open();
  await find('OLD LEAGUE');
  comeBack();
  await screen.findByText('SILVER LEAGUE', undefined, { timeout: 40_000 });
});

describe('an early advance', () => {
  const advance = async () => {
    await open();
    await press(/^Advance To Gold/);
    await press(/^Advance \(25 Tokens\)/);
  };

  test('is paid once, whatever its news do, and its offer is gone', async () => {
    const { data: old } = await LeagueLeaderboardsAPI.getCurrentLeagueData(live.userId);
    live.backend.rules.add({ ...ADVANCE, id: 'slow', hold: true });
    await advance();
    // While it runs, nothing closes the dialog and nothing pays again.
    await waitFor(() => expect(sent('POST', 'early-advance')).toHaveLength(1), patience);
    expect(screen.queryByRole('button', { name: 'Close' })).toBeNull();
    live.backend.rules.add({ ...LEAGUE, id: 'news', hold: true, status: 200, body: old, times: 1 });
    live.backend.rules.add({ method: 'GET', path: '^/user-data-states', status: 500 });
    live.backend.rules.release('slow');
    await gone(() => screen.queryByText(/^Advance To/));
    expect(screen.getByText('SILVER LEAGUE')).toBeOnTheScreen();
    // The first answer still names the old league. Its offer does not come back, and the new one is looked for.
    const offers: unknown[] = [];
    live.backend.rules.release('news');
    await waitFor(
      () => {
        offers.push(...screen.queryAllByText(/^Advance To Gold/));
        screen.getByText('GOLD LEAGUE');
      },
      { timeout: 40_000 },
    );
    expect(offers).toEqual([]);
    expect(sent('POST', 'early-advance')).toHaveLength(1);
  });

  test.each([
    ['answer got lost', { abort: true }],
    ['repeat by the network was refused', { status: 400 }],
  ])('whose %s succeeded, if the player is in another league', async (_case, fault) => {
    live.backend.rules.add({ ...ADVANCE, ...fault, keepEffect: true });
    await advance();
    await find('GOLD LEAGUE');
  });

  test.each([
    ['refused', { status: 400 }],
    ['lost on its way', { abort: true }],
  ])('that was %s is said to have failed, and can be tried again', async (_case, fault) => {
    live.backend.rules.add({ ...ADVANCE, ...fault, times: 1 });
    await advance();
    await find(/error occurred while advancing/);
    await press(/^Advance \(25 Tokens\)/);
    await find('GOLD LEAGUE');
  });

  test('is not offered on to another league when the season ends meanwhile', async () => {
    const standing = live.backend.world.leagueStandings[live.userId];
    if (standing) standing.score = 260;
    const { go, back } = await open();
    await press(/^Advance To Gold/);
    await find(/you qualify for an instant promotion/);
    const past = live.backend.clock.iso(-1);
    live.backend.world.leagueSeason = { endDate: past, settlesAt: past };
    go('LegacyLeaderboards');
    back();
    await find('GOLD LEAGUE');
    expect(screen.queryByText(/you qualify for an instant promotion/)).toBeNull();
  });

  test('to no named league is none', async () => {
    const availableEarlyAdvance = { isAvailable: true, skipConfig: { minimumTrophies: 1, tokenFee: 25 } };
    const leagueLeaderboard = { isActive: true, league: { id: 'top', name: 'Top' } };
    const leagueLeaderboardStandings = [{ userId: live.userId, rank: 1, score: 9 }];
    const body = { leagueLeaderboard, leagueLeaderboardStandings, availableEarlyAdvance };
    live.backend.rules.add({ ...LEAGUE, status: 200, body });
    await open();
    await find('TOP LEAGUE');
    expect(screen.queryByText(/^Advance To/)).toBeNull();
  });

  test('without the tokens leads to the shop, and back to the question after a purchase', async () => {
    const state = live.backend.world.dataStates[live.userId];
    if (state) state.userCurrency = { currentTotal: 24 };
    await act(() => getUserDataState());
    const { here, back } = await openAndAsk();
    await waitFor(() => expect(here()?.name).toBe('IAPScreen'), patience);
    expect(here()?.params).toEqual({
      extraText: 'Not enough tokens, you need 1 more token to play!',
      tokenFee: 25,
    });
    const bought = { productId: 'p', quantity: 1, productName: '50', productType: ProductTypeLocal.Currency };
    act(() => appStore.set(successfulPurchaseAtom, bought));
    if (state) state.userCurrency = { currentTotal: 74 };
    await act(() => getUserDataState());
    back();
    // A tap that was meant for the shop pays for nothing.
    const button = () => screen.getByRole('button', { name: /^Advance \(25 Tokens\)/ });
    await waitFor(() => fireEvent.press(button()), patience);
    await takesTaps(button);
    expect(sent('POST', 'early-advance')).toHaveLength(0);
  });

  const openAndAsk = async () => {
    const opened = await open();
    await press(/^Advance To Gold/);
    await press(/^Advance \(25 Tokens\)/);
    return opened;
  };
});

describe('the report of a season', () => {
  const end = () => {
    const past = live.backend.clock.iso(-1);
    live.backend.world.leagueSeason = { endDate: past, settlesAt: past };
  };
  const isOpen = () => screen.queryByRole('button', { name: 'CONTINUE' }) !== null;
  const reports = () =>
    appStore
      .get(unreadNotificationsAtom)
      .filter((one) => one.notificationType === NotificationTypeLocal.LeagueEnd);

  test('closes for good, though the list of unread ones is late', async () => {
    end();
    await open();
    live.backend.rules.add({ ...READ, id: 'marking', hold: true });
    await screen.findByRole('button', { name: 'CONTINUE' }, patience);
    const late = reports();
    const looks = sent('GET', '/user-data-states').length;
    await press('CONTINUE');
    // The season's reward is in the balance.
    await waitFor(() => expect(sent('GET', '/user-data-states').length).toBeGreaterThan(looks), patience);
    await gone(() => screen.queryByRole('button', { name: 'CONTINUE' }));
    act(() => appStore.set(unreadNotificationsAtom, [...late]));
    // Longer than a report takes to open.
    await act(() => new Promise((resolve) => setTimeout(resolve, 700)));
    expect(isOpen()).toBe(false);
    live.backend.rules.release('marking');
    await waitFor(() => expect(reports()).toHaveLength(0), patience);
    expect(isOpen()).toBe(false);
  });

  test('opens again if it could not be marked read, but not before there is news', async () => {
    end();
    await open();
    live.backend.rules.add({ ...READ, status: 500, times: 1 });
    await press('CONTINUE');
    await waitFor(() => expect(sent('POST', 'mark-read')[0]).toMatchObject({ status: 500 }), patience);
    await act(() => new Promise((resolve) => setTimeout(resolve, 700)));
    expect(isOpen()).toBe(false);
    await act(async () => void (await fetchUnreadNotifications()));
    await press('CONTINUE');
    await waitFor(() => expect(reports()).toHaveLength(0), patience);
  });
});
