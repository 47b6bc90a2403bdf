import { PrizeTypeLocal } from '@/domain/LocalEnums';
import type { Prize, UserPrizeBox } from '@/domain/records/prize';
import { showcasePrizes, summaryOf } from './showcasePrizes';

const { Badge, CourseTicket, Currency, Physical, Points, PrizeBox } = PrizeTypeLocal;
const boxes = (...contents: Prize[][]): UserPrizeBox[] =>
  contents.map((awardedPrizes) => ({ awardedPrizes }));
const points = (amount?: number, more?: Prize): Prize => ({
  prizeType: Points,
  name: `${amount} Points`,
  relatedName: 'Point',
  amount,
  ...more,
});
const ticket = (relatedId: string, amount = 1): Prize => ({
  prizeType: CourseTicket,
  name: relatedId,
  relatedId,
  amount,
});
const names = (prizes: readonly Prize[]) => prizes.map(({ name }) => name);

test.each<[string, UserPrizeBox[], Prize[], (string | undefined)[]]>([
  [
    'like prizes of all boxes are one, points first',
    boxes([ticket('A'), points(50)], [points(25)]),
    [],
    ['75 Points', 'A'],
  ],
  ['one of something is no plural', boxes([points(1), points(undefined)]), [], ['1 Point']],
  [
    'a missing name is left out, the amount of the first is not repeated',
    boxes(
      [points(5, { relatedName: undefined }), points(6)],
      [
        { prizeType: Currency, amount: 1 },
        { prizeType: Currency, amount: 2 },
      ],
    ),
    [],
    ['11 Points', '3'],
  ],
  ['tickets of two courses stay two', boxes([ticket('A'), ticket('B')]), [], ['A', 'B']],
  [
    'other prizes join, boxes among them do not',
    boxes([points(5)], []),
    [points(5), { prizeType: PrizeBox, name: 'Box' }],
    ['10 Points'],
  ],
  ['without boxes nothing is merged', [], [points(5), points(5)], ['5 Points', '5 Points']],
  ['a box without contents adds nothing', [{}], [points(5)], ['5 Points']],
])('%s', (_case, prizeBoxes, prizes, shown) => {
  expect(names(showcasePrizes(prizeBoxes, prizes))).toEqual(shown);
});

test('a long list counts its free rounds, a short one names them', () => {
  const others = Array.from(
    { length: 8 },
    (_, at): Prize => ({ prizeType: at ? Physical : Badge, name: `Prize ${at}` }),
  );
  const tickets = [ticket('A', 1), ticket('B', 2), ticket('C', 2)];
  expect(summaryOf([...tickets, ...others])).toEqual({ names: names(others), bonusPlays: 5 });
  expect(summaryOf([...tickets, ...others.slice(1)])).toMatchObject({
    bonusPlays: 0,
    names: expect.arrayContaining(['A', 'B', 'C']),
  });
});
