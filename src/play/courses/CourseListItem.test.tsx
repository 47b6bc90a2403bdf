/*
 * Renders single course tiles and reads their texts as a player would, then calls courseRibbon
 * directly for the corner's text. The tile cases run through show, which wraps the tile in the
 * navigation container that its hook needs. The ribbon cases pass a fixed time instead, so their
 * results don't depend on the clock.
 */
import { NavigationContainer } from '@react-navigation/native';
import { render, screen } from '@testing-library/react-native';
import { appStore } from '@/domain/atoms/appStore';
import { coursesLiveStatusAtom } from '@/domain/atoms/courses';
import { defaultServerText } from '@/domain/defaultServerText';
import { CourseAttributesLocal } from '@/domain/LocalEnums';
import type { CourseAggregate, CourseAggregateView } from '@/domain/records/course';
import { until } from '../../../test/until';
import CourseListItem from './CourseListItem';
import { courseRibbon } from './courseRibbon';

const price = { coursePricingDisplayText: '5 Tokens', currencyTypeToBeConsumed: 1 } as const;
/**
 * Overrides are spread last, so a case can replace even the default price, as the one with a null
 * coursePricingDTO does.
 */
const aCourse = (course: Partial<CourseAggregate>): CourseAggregateView => ({
  course: { id: 'green', displayName: 'Green', coursePricingDTO: price, ...course },
});
/**
 * Returns the mock it passed in, so that a test can look at the calls that the tile made.
 */
function show(course: Partial<CourseAggregate>, refreshCourses = jest.fn()) {
  render(
    <NavigationContainer>
      <CourseListItem courseAggregateView={aCourse(course)} tabId="tab" refreshCourses={refreshCourses} />
    </NavigationContainer>,
  );
  return refreshCourses;
}

test('a lock that ends in the middle of a second opens before the player’s eyes, and the tab is loaded anew', async () => {
  // 1600 ms lies between two whole seconds, so a countdown that rounded down to seconds would open
  // too early and fail the check below.
  const opensAt = Date.now() + 1600;
  const refreshCourses = show({ lockedUntilDate: new Date(opensAt).toISOString() });
  expect(screen.getByText('Unlocks In')).toBeTruthy();
  await until(() => screen.queryByText('PLAY NOW'), 'it opens');
  expect(Date.now()).toBeGreaterThanOrEqual(opensAt);
  // Exactly one call is expected, with track false.
  expect(refreshCourses.mock.calls).toEqual([['tab', false]]);
});

test.each([
  ['a level too high', { minimumLevelRequired: 2 }, ['Unlock At LVL 2'], ['5 Tokens', 'Per Play']],
  ['the player’s level', { minimumLevelRequired: 1 }, ['5 Tokens', 'Per Play'], []],
  [
    'a sale',
    { coursePricingDTO: { ...price, nonSalePricingDisplayText: '9 Tokens' } },
    ['9 Tokens', '5 Tokens'],
    ['Per Play'],
  ],
  ['no price', { coursePricingDTO: null }, ['PLAY NOW'], ['Per Play']],
])('%s', (_case, course, shown, hidden) => {
  show(course);
  for (const text of shown) expect(screen.getByText(text)).toBeTruthy();
  for (const text of hidden) expect(screen.queryByText(text)).toBeNull();
});

test.each([
  ['3', '3 Playing'],
  ['MaX', 'Max'],
  ['0', null],
])('%s players', (count, label) => {
  // Written before the tile is rendered, under 'green', the id that aCourse gives by default.
  appStore.set(coursesLiveStatusAtom, { green: count });
  show({});
  // A null label stands for no pill at all, so neither word may be found.
  expect(screen.queryAllByText(/Playing|Max/).length).toBe(label ? 1 : 0);
  if (label) expect(screen.getByText(label)).toBeTruthy();
});

const NOW = Date.UTC(2026, 4, 1);
const at = (minutes: number) => new Date(NOW + minutes * 60_000).toISOString();
/**
 * With whole minutes counted, 60.9 becomes 60 and is still soon, while 61 is not.
 */
const tournament = (endsIn: number, isCompleted = false) => ({
  isCompleted,
  details: { id: 't', endDate: at(endsIn) },
});
const { Tournament, BallBonusEvent } = CourseAttributesLocal;

test.each([
  [
    'a bonus ball before a stream',
    { courseAttributes: [BallBonusEvent], hasLiveStream: true, liveStreamUrl: 'x' },
    undefined,
    'Bonus Ball',
  ],
  ['a host without a name', { hasLiveHost: true }, undefined, 'Live Host'],
  ['a host with a name', { hasLiveHost: true, hostDisplayName: 'Robin' }, undefined, undefined],
  ['60 minutes and a bit left', { courseAttributes: [Tournament] }, tournament(60.9), 'Ends Soon'],
  ['61 minutes left', { courseAttributes: [Tournament] }, tournament(61), undefined],
  ['over, but not closed', { courseAttributes: [Tournament] }, tournament(-5), 'Ends Soon'],
  ['closed', { courseAttributes: [Tournament] }, tournament(5, true), undefined],
  ['changed lately', { freshChangeStartDate: at(-5), freshChangeEndDate: at(5) }, undefined, 'Updated'],
])('the corner of a course: %s', (_case, course, ofTournament, text) => {
  const view = { ...aCourse(course), tournament: ofTournament };
  // Undefined in the table means that the course has no ribbon.
  expect(courseRibbon(view, defaultServerText, NOW)?.text).toBe(text);
});
