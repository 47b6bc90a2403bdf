/*
 * Checks the arithmetic behind the score card and the leaders' list on plain data, with nothing
 * rendered.
 */
import { firstRowFor } from './firstRowFor';
import { firstCount, holeScores, nextCount } from './scoreCount';

const holes = ['a', 'b', 'c'].map((id) => ({ id, userInstantWins: [], nextAvailableAbsUtc: null }));

// Hole b has no result and brings 0, so the step stays 1. The last hole would make 40 + 95 = 135,
// but the given 140 wins, with a step of 3 from 95 / 45 rounded up.
test('the score card adds up hole by hole, each once, to what the backend counts', () => {
  const results = [
    { holeId: 'c', scoreValue: 90, timeBonus: 5 },
    { holeId: 'a', scoreValue: 40 },
  ];
  const scores = holeScores(holes, { results });
  expect(scores).toEqual([40, 0, 95]);
  const counts = [firstCount(scores)];
  // A row reports its end, and once more when its count-up is taken away.
  for (const report of [1, 1, 2, 2, 3]) {
    const last = counts.at(-1);
    if (last) counts.push(nextCount(last, report, scores, 140));
  }
  expect(counts.map(({ total, step }) => [total, step])).toEqual([
    [40, 1],
    [40, 1],
    [40, 1],
    [140, 3],
    [140, 3],
    [140, 3],
  ]);
});

// For 18 of 20 the first row would be 16, past the limit of 15, so the last row, 19, is taken.
test.each([
  [-1, 20, 0],
  [1, 20, 0],
  [10, 20, 8],
  [18, 20, 19],
  [0, 0, 0],
])('with the player at %s of %s, the leaders begin at %s', (own, count, first) => {
  expect(firstRowFor(own, count)).toBe(first);
});
