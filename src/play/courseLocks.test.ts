/*
 * Checks the locks of a course by time and by level against a fixed moment, so the results don't
 * depend on the clock.
 */
import { isFarOff, isLevelMet, opensAt } from './courseLocks';

/**
 * Months count from 0 here, so 4 is May, as in the dates below.
 */
const NOON = Date.UTC(2026, 4, 1, 12);

test.each([
  ['in two hours', '2026-05-01T14:00:00Z', NOON + 7_200_000],
  ['in two hours, the zone left out', '2026-05-01T14:00:00', NOON + 7_200_000],
  ['half a second from now', '2026-05-01T12:00:00.500Z', NOON + 500],
  ['this moment', '2026-05-01T12:00:00Z', undefined],
  ['a while ago', '2026-05-01T11:00:00Z', undefined],
  ['never locked', null, undefined],
])('a course that opens %s', (_when, lockedUntilDate, expected) => {
  expect(opensAt({ lockedUntilDate }, NOON)).toBe(expected);
});

test('a countdown starts below 100 whole hours', () => {
  // Whole hours count: one millisecond less than 100 hours is cut down to 99.
  expect(isFarOff(NOON + 100 * 3_600_000, NOON)).toBe(true);
  expect(isFarOff(NOON + 100 * 3_600_000 - 1, NOON)).toBe(false);
});

test.each([
  [12, 12, true],
  [12, 11, false],
  [null, 1, true],
])('a course from level %s for a player of level %s', (minimumLevelRequired, userLevel, expected) => {
  expect(isLevelMet({ minimumLevelRequired }, userLevel)).toBe(expected);
});
