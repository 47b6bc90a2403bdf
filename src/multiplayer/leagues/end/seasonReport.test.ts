import { PrizeTypeLocal } from '@/domain/LocalEnums';
import { seasonReport } from './seasonReport';

const { PrizeBox, Currency } = PrizeTypeLocal;
const won = (prizeType: number, ...names: string[]) =>
  names.map((DisplayName) => ({ Prize: { DisplayName, PrizeType: prizeType } }));

test.each([
  ['a single prize has its picture', won(Currency, 'Gold - 50 Tokens'), undefined],
  ['a box is named', won(PrizeBox, 'Gold - Box'), 'Box'],
  ['two prizes', won(Currency, 'A', 'B'), 'A & B'],
  ['three prizes', won(Currency, 'A', 'B', 'Gold - C'), 'A, B & C'],
])('%s', (_case, PrizesWon, names) => {
  expect(seasonReport({ id: 'n', content: JSON.stringify({ PrizesWon }) }).prizeNames).toBe(names);
});

test('content that cannot be read is a report without news', () => {
  expect(seasonReport({ id: 'n', content: '{' })).toMatchObject({ isPromoted: false, isSkip: false });
});
