import { PrizeTypeLocal } from '@/domain/LocalEnums';
import type { League } from '@/domain/records/league';
import { EMPTY_GUID } from '@/domain/utils/validation';
import { type LeagueItem, listLeague, listLeagueWithPrizes } from './standings';

const middle: League = {
  id: 'silver',
  name: 'Silver',
  promotionLeagueId: 'gold',
  maxPromotionRank: 3,
  minDemotionRank: 8,
};
const ranked = (...ranks: number[]) => ranks.map((rank, at) => ({ userId: `player-${at}`, rank }));
const ten = ranked(1, 2, 3, 4, 5, 6, 7, 8, 9, 10);

const told = (items: LeagueItem[]) => {
  expect(new Set(items.map(({ key }) => key)).size).toBe(items.length);
  return items
    .map((item) => (item.kind === 'row' ? item.row.userRank : item.kind === 'zone' ? item.zone : item.text))
    .join(' ');
};

test.each<[string, ReturnType<typeof ranked>, Partial<League>, string, string]>([
  [
    'a middle league',
    ten,
    {},
    'Header 1 2 3 Promotion 4 5 6 7 Demotion 8 9 10 Footer',
    '1 2 3 Promotion 4 5 6 7 Demotion 8 9 10',
  ],
  [
    'the highest league',
    ten,
    { promotionLeagueId: EMPTY_GUID },
    'Header 1 2 3 4 5 6 7 Demotion 8 9 10 Footer',
    '1 2 3 Promotion 4 5 6 7 Demotion 8 9 10',
  ],
  [
    'the first league',
    ten,
    { isStarterLeague: true },
    'Header 1 2 3 Promotion 4 5 6 7 8 9 10 Footer',
    '1 2 3 Promotion 4 5 6 7 8 9 10',
  ],
  ['a league in which all can rise', ranked(1, 2), {}, 'Header 1 2 Promotion Footer', '1 2'],
  [
    'a league with a player without a rank',
    ranked(1, 2, 3, 4, 0),
    {},
    'Header 1 2 3 Promotion 4 0 Footer',
    '1 2 3 Promotion 4 0',
  ],
  ['an empty league', [], {}, '', ''],
  [
    'a league without limits',
    ranked(1),
    { maxPromotionRank: null, minDemotionRank: null },
    'Header 1 Footer',
    '1',
  ],
  [
    'ties at both limits',
    ranked(1, 2, 3, 3, 5, 8, 8),
    {},
    'Header 1 2 3 Promotion 3 Promotion 5 Demotion 8 Demotion 8 Footer',
    '1 2 3 Promotion 3 Promotion 5 Demotion 8 Demotion 8',
  ],
  [
    'ties that skip both limits',
    ranked(1, 2, 2, 4, 5, 6, 7, 7, 9),
    {},
    'Header 1 2 2 Promotion 4 5 6 7 7 Demotion 9 Footer',
    '1 2 2 Promotion 4 5 6 7 7 Demotion 9',
  ],
])('zones of %s', (_league, standings, changes, onTab, afterMatch) => {
  const league = { ...middle, ...changes };
  expect(told(listLeague(standings, league))).toBe(onTab);
  expect(told(listLeagueWithPrizes(standings, league, 'Prize'))).toBe(afterMatch);
});

test('prizes head the place that they begin at', () => {
  const prizeList = [
    {
      startLeaderboardRank: 1,
      endLeaderboardRank: 1,
      prize: { prizeType: PrizeTypeLocal.Physical, displayName: 'Silver League - Putter' },
    },
    {
      startLeaderboardRank: 2,
      endLeaderboardRank: 5,
      prize: { prizeType: PrizeTypeLocal.Points, displayName: 'Silver League - 500 Points' },
    },
  ];
  const league = { id: 'silver', prizeList };
  expect(told(listLeagueWithPrizes(ranked(1, 2, 3), league, 'Prize'))).toBe(
    'Putter 1 Prize (2nd - 5th) - 500 Points 2 3',
  );
});
