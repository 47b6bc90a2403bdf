/*
 * Covers the two rules that shape a leaderboard: which row carries a prize heading, and how a long
 * board is cut around the player.
 */
import { PrizeTypeLocal } from '@/domain/LocalEnums';
import { getLeaderboardPrizeHeaderText } from '@/prizes/getLeaderboardPrizeHeaderText';
import { type BoardEntry, withNeighbours } from './nearBy';

const { Points, PrizeBox, Currency } = PrizeTypeLocal;
/**
 * Ranks count from 1 and include both ends, while the positions tested below count from 0.
 */
const band = (
  startLeaderboardRank: number,
  endLeaderboardRank: number,
  prizeType: typeof Points | typeof PrizeBox | typeof Currency,
  name?: string,
) => ({
  startLeaderboardRank,
  endLeaderboardRank,
  prize: { prizeType, name },
});
/**
 * Two bands begin at rank 4, and the earlier one in the list gives the heading. The last has no
 * name, so position 10 gets none.
 */
const bands = [
  band(1, 1, Points, '900 Points'),
  band(2, 3, Currency, 'Gift Card'),
  band(4, 10, PrizeBox, 'Golden Box'),
  band(4, 5, Points, 'Never shown'),
  band(11, 12, Currency),
];

// Position 2 is rank 3, inside the second band but not at its start, so no heading is expected.
test.each([
  [0, 'Prize (1st) - 900 Points'],
  [1, 'Gift Card'],
  [2, undefined],
  [3, 'Prize (4th - 10th) - Golden Box'],
  [10, undefined],
])('the heading over position %s is %s', (position, heading) => {
  expect(getLeaderboardPrizeHeaderText(bands, position, 'Prize')).toBe(heading);
});

describe('a board of 200 that shows 100', () => {
  // Each id equals the row's index, so the expected lists can be read as positions.
  const rows = Array.from({ length: 200 }, (_, at) => ({ userId: `${at}` }));
  const show = (entries: BoardEntry[], headings: number[], playerId: string) =>
    withNeighbours({ entries, headings }, 100, playerId, 'Around you');
  // Headings stay as their text, which lets one list check rows and headings together.
  const ids = (entries: readonly BoardEntry[]) =>
    entries.map((entry) => (typeof entry === 'string' ? entry : entry.userId));

  // Position 102 is just within 100 + 2, so the list grows to 104 entries and ends one row after
  // the player.
  test('reaches a player who is just below', () => {
    const { entries, isFarDown } = show(rows, [], '102');
    expect([isFarDown, ...ids(entries.slice(99))]).toEqual([false, '99', '100', '101', '102', '103']);
  });

  // Two headings push player 120 to position 122, past the reach of 102. The slice from 120 to 123
  // holds 'Prize' at 121, which is filtered out. The new heading sits at 100, right after the top
  // entries.
  test('ends in the neighbours of one further down, and only headings stay on top', () => {
    const withHeadings = [...rows.slice(0, 120), 'Prize', ...rows.slice(120)];
    const { entries, headings } = show(['First', ...withHeadings], [0, 121], '120');
    expect(ids(entries.slice(99))).toEqual(['98', 'Around you', '119', '120', '121']);
    expect(headings).toEqual([0, 100]);
  });
});
