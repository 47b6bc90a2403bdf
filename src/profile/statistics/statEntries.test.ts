import { defaultServerText } from '@/domain/defaultServerText';
import { statEntries } from './statEntries';

const valuesOf = (...args: [Parameters<typeof statEntries>[1], Parameters<typeof statEntries>[2]]) =>
  Object.fromEntries(statEntries(defaultServerText, ...args).map(({ title, value }) => [title, value]));

test('what is not known is 0, under every heading', () => {
  const values = valuesOf(undefined, {});
  expect(Object.keys(values)).toHaveLength(24);
  expect(values).toMatchObject({ 'Win Percentage:': '0%', 'Holes-In-One:': '0' });
  const headings = Object.keys(values).filter((title) => values[title] === undefined);
  expect(headings.map((title) => title.split(' ')[0])).toEqual([
    'Multiplayer',
    'General',
    'Prediction',
    'Daily',
    'Tournament',
  ]);
});

test('numbers are grouped, shares have one decimal, the league comes first', () => {
  const stats = { multiplayerStats: { winPercentage: 66.666 }, pointStats: { lifetimePoints: 100_000 } };
  const values = valuesOf(stats, { currentLeague: 'Gold' });
  expect(values).toMatchObject({ 'Points:': '100,000', 'Win Percentage:': '66.7%' });
  expect(Object.entries(values)[1]).toEqual(['Current League:', 'Gold']);
});
