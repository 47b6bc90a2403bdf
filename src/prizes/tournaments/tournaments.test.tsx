import { act, fireEvent, screen } from '@testing-library/react-native';
import { setUser } from '@/domain/atoms/player';
import type { Tournament } from '@/domain/records/tournament';
import { TournamentDetailsScreen } from '@/prizes/TournamentDetailsScreen';
import { gone } from '../../../test/gone';
import { startLiveBackend } from '../../../test/liveBackend';
import { openScreen } from '../../../test/openScreen';
import { until } from '../../../test/until';
import { byDay } from './byDay';

test('ended tournaments stand under their days, and the given list stays as it was', () => {
  const ending = (day: number, hour: number): Tournament => ({
    id: `${day}/${hour}`,
    endDate: new Date(2030, 4, day, hour).toISOString(),
  });
  const given = [ending(3, 10), ending(5, 9), ending(3, 18), { id: 'some day' }];
  const before = [...given];
  const rows = byDay(given).map((row) => ('ended' in row ? new Date(row.ended).getDate() : row.id));
  expect(rows).toEqual([5, '5/9', 3, '3/10', '3/18', 'some day']);
  expect(given).toEqual(before);
});

describe("a tournament's leaderboard", () => {
  const patience = { timeout: 20_000 };
  const BOARD = { method: 'GET', path: '/leaderboards/tournament' };
  let live: Awaited<ReturnType<typeof startLiveBackend>>;
  beforeAll(async () => {
    live = await startLiveBackend();
  });
  afterAll(() => live.stop());
  beforeEach(() => {
    jest.spyOn(console, 'error').mockImplementation(); // refused requests are logged
    live.backend.reset('demo');
    setUser(live.backend.world.users[live.userId]);
  });
  afterEach(() => jest.restoreAllMocks());

  const open = () => {
    const tournament = Object.values(live.backend.world.tournaments).find(
      ({ course }) => course?.displayName === 'Champions Hill',
    );
    return openScreen('TournamentDetails', TournamentDetailsScreen, ['WinScreen'], { tournament });
  };
  const find = (text: string) => screen.findByText(text, undefined, patience);

  test('has its prizes between the players, and opens a player', async () => {
    await open();
    await find('Champions Hill');
    await find('1st');
    const headings = screen.getAllByRole('header').map(({ props }) => props.children);
    expect(headings).toEqual(expect.arrayContaining(['Classic Putter', '100 Tokens']));
    fireEvent.press(screen.getByRole('button', { name: /Putterfly/ }));
    await find('Multiplayer Stats');
  });

  test('says what the backend says about a refusal, until the player comes back', async () => {
    live.backend.rules.add({ ...BOARD, times: 1, status: 400, body: { message: 'Come back at noon.' } });
    const { go, back } = await open();
    await find('Come back at noon.');
    go('WinScreen');
    await act(async () => back());
    await gone(() => screen.queryByText('Come back at noon.'));
    await find('1st');
  });

  test('ignores an answer that a newer one has overtaken', async () => {
    live.backend.rules.add({ ...BOARD, id: 'old', times: 1, hold: true, status: 200, body: [] });
    const { go, back } = await open();
    go('WinScreen');
    await act(async () => back());
    await find('1st');
    await until(() => live.backend.rules.release('old').released);
    await act(() => until(() => fetch(`${live.backend.baseUrl}/vitalstats`)));
    await find('1st');
  });
});
