import { keepPlaces } from './keepPlaces';

test.each([
  ['at first in their order', 'ABCD', '', 'A', 'ABCD'],
  ['a late first page behind the one in front', 'ABCD', 'BCD', 'B', 'BACD'],
  ['one that belongs further back in its own place', 'ABCD', 'ABD', 'A', 'ABCD'],
  ['where they were since, though the player has turned on', 'ABCD', 'BACD', 'C', 'BACD'],
  ['without those that are gone', 'BD', 'BACD', 'B', 'BD'],
])('pages are listed %s', (_case, pages, listed, inFront, expected) => {
  const placed = keepPlaces(
    [...pages].map((routeName) => ({ routeName })),
    [...listed],
    inFront,
  );
  expect(placed.map(({ routeName }) => routeName).join('')).toBe(expected);
});
