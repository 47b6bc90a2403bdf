import { fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { ConsecutiveDaysScreen } from '@/profile/ConsecutiveDaysScreen';
import { PointsScreen } from '@/profile/PointsScreen';
import { gone } from '../../../test/gone';
import { signInAs, startLiveBackend } from '../../../test/liveBackend';
import { arrangeBoard, type Ranking } from './Ranking';

const board = (count: number, own: Partial<Ranking> & { at: number }): Ranking[] =>
  Array.from({ length: count }, (_, i) => ({
    userId: i === own.at ? 'me' : `user ${i}`,
    name: i === own.at ? 'Me' : `Player ${i}`,
    rank: i === own.at ? (own.rank ?? i + 1) : i + 1,
    score: 1000 - i,
  }));

test.each([
  ['the top has nothing above it', board(120, { at: 1 }), '', true, { firstRow: 0, neighboursIndex: -1 }],
  [
    'the row above the own comes first',
    board(120, { at: 57 }),
    '',
    true,
    { firstRow: 56, neighboursIndex: -1 },
  ],
  [
    'far down among neighbours',
    board(120, { at: 110, rank: 150 }),
    '',
    true,
    { firstRow: 109, neighboursIndex: 100 },
  ],
  ['guests have no neighbours', board(120, { at: 110, rank: 150 }), '', false, { neighboursIndex: -1 }],
  [
    'without a place',
    board(120, { at: 119, rank: -1 }),
    '',
    true,
    { unrankedIndex: 119, neighboursIndex: -1 },
  ],
  [
    'a search that hides the own row',
    board(120, { at: 3 }),
    'player 11',
    true,
    { own: undefined, firstRow: 0, neighboursIndex: 100 },
  ],
])('%s', (_case, rankings, search, hasSelectedUsername, expected) => {
  expect(arrangeBoard(rankings, search, { userId: 'me', hasSelectedUsername })).toMatchObject(expected);
});

describe('on a board', () => {
  const patience = { timeout: 20_000 };
  let live: Awaited<ReturnType<typeof startLiveBackend>>;
  beforeAll(async () => {
    live = await startLiveBackend();
  });
  beforeEach(async () => {
    jest.spyOn(console, 'error').mockImplementation(() => {}); // refused requests are logged
    live.backend.reset('demo');
    await signInAs(live);
  });
  afterEach(() => jest.restoreAllMocks());
  afterAll(() => live.stop());
  const find = (text: string) => waitFor(() => screen.getByText(text), patience);

  test('the last choice counts, though an earlier answer comes later; a failure takes the own rank away', async () => {
    live.backend.rules.add({ id: 'slow', method: 'GET', path: 'timeFrame=2', hold: true });
    render(<PointsScreen />);
    await find('Your Rank');
    fireEvent.press(screen.getByText('Monthly'));
    fireEvent.press(screen.getByText('All Time'));
    await find('124th');
    live.backend.rules.release('slow');

    live.backend.rules.add({
      method: 'GET',
      path: 'timeFrame=1',
      status: 500,
      body: { message: 'Being counted' },
    });
    fireEvent.press(screen.getByText('Weekly'));
    await find('Being counted');
    expect(screen.queryByText('Your Rank')).toBeNull();
    fireEvent.press(screen.getByText('All Time'));
    await find('124th');
  });

  test.each([
    ['nobody', [], 'No Ranking Yet'],
    ['no list', null, 'Unable to retrieve Leaderboard at this point. Please try again later.'],
  ])('friends only, answered with %s, shows no strangers', async (_case, body, text) => {
    live.backend.rules.add({ method: 'GET', path: 'consecutive-days\\?filterType=2', status: 200, body });
    render(<ConsecutiveDaysScreen />);
    await find('Your Rank');
    fireEvent(screen.getByLabelText('Friends only'), 'valueChange', true);
    await find(text);
    await gone(() => screen.queryByText('Your Rank'));
  });
});
