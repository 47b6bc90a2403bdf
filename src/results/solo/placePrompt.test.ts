import { prizeBandOf } from './placePrompt';

const band = (startLeaderboardRank: number, endLeaderboardRank: number) => ({
  startLeaderboardRank,
  endLeaderboardRank,
});

test.each([
  ['the narrowest prize', 3, [band(1, 10), band(2, 3), band(3, 5)], band(2, 3)],
  ['of equally narrow ones the higher', 3, [band(3, 5), band(1, 3)], band(1, 3)],
  ['none below the last prize', 11, [band(1, 10)], undefined],
])('%s', (_case, place, bands, expected) => {
  expect(prizeBandOf(place, bands)).toEqual(expected);
});
