import { PrizeTypeLocal } from '@/domain/LocalEnums';
import { holeResultsOf, prizesToList, totalOf } from './summary';

test.each([
  ['all holes', [50, 25], 75],
  ['some of them', [0, undefined], 0],
  ['none', [undefined, undefined], undefined],
])('the total of a player who played %s', (_case, scores, total) => {
  expect(totalOf(scores)).toBe(total);
});

test('each score stands on its player’s side of its hole', () => {
  const summary = {
    userIds: ['rival', 'me'],
    holes: [{ id: 'b', displayName: 'Pier' }, { id: 'a' }],
    holeResults: [
      { userId: 'me', holeId: 'a', score: 0 },
      { userId: 'rival', holeId: 'b', score: 70 },
    ],
  };
  expect(holeResultsOf(summary, 'me')).toEqual([
    { displayName: 'Pier', userScore: undefined, opponentScore: 70 },
    { displayName: undefined, userScore: 0, opponentScore: undefined },
  ]);
});

test('a lost or single trophy is no prize to list', () => {
  const trophies = (amount: number) => ({ id: String(amount), prizeType: PrizeTypeLocal.Trophies, amount });
  const cap = { id: 'cap' };
  expect(prizesToList([trophies(-3), trophies(1), trophies(2), cap])).toEqual([trophies(2), cap]);
});
