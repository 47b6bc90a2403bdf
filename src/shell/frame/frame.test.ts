/*
 * Checks how a balance is written, when a banner is due and which network reports count as a
 * change. The moment and the former phase are passed in, so these tests set no clock and need no
 * device.
 */
import type { NetworkState } from '@/platform/deviceTypes';
import { formatBalance } from './formatBalance';
import { isBannerDue } from './isBannerDue';
import { firstPhase, nextNetworkPhase } from './networkPhase';

// The rows sit at the limits. 1,099,999 gives 10 whole tenths of a million, so it still reads
// 1.0M, and 10 ** 15 stays in the last unit because there is none above it.
test.each([
  [0, '0'],
  [999_999, '999,999'],
  [1_000_000, '1.0M'],
  [1_099_999, '1.0M'],
  [1_999_999, '1.9M'],
  [8_200_000, '8.2M'],
  [999_999_999, '999.9M'],
  [1_000_000_000, '1.0B'],
  [10 ** 12, '1.0T'],
  [10 ** 15, '1000.0T'],
])('a balance of %d reads %s', (balance, text) => expect(formatBalance(balance)).toBe(text));

describe('the banner', () => {
  const start = '2026-05-01T10:00:00Z';
  const end = '2026-05-01T12:00:00Z';
  const at = Date.parse;
  // Both limits belong to the time on show, and one millisecond outside is enough to end it. An
  // unreadable start parses to NaN, with which every comparison is false, so that message is not
  // due.
  test.each([
    ['has no message', { messageStartDate: start }, at(start), false],
    ['just begins', { message: 'Hi', messageStartDate: start, messageEndDate: end }, at(start), true],
    ['is not due yet', { message: 'Hi', messageStartDate: start, messageEndDate: end }, at(start) - 1, false],
    ['just ends', { message: 'Hi', messageStartDate: start, messageEndDate: end }, at(end), true],
    ['is over', { message: 'Hi', messageStartDate: start, messageEndDate: end }, at(end) + 1, false],
    ['has only an end', { message: 'Hi', messageEndDate: end }, at(end) + 1, true],
    ['has an unreadable start', { message: 'Hi', messageStartDate: 'soon' }, at(end), false],
  ])('that %s', (_case, stats, now, isDue) => expect(isBannerDue(stats, now)).toBe(isDue));
});

test('live connections begin again after each return and each change of network, never at first', () => {
  const wifi: NetworkState = { connected: true, reachable: true, type: 'wifi' };
  const unknown = { ...wifi, reachable: null, type: 'unknown' };
  const cellular = { ...wifi, type: 'cellular' };
  const offline = { connected: false, reachable: false, type: 'none' };
  const unreachable = { ...wifi, reachable: false };

  let last: Parameters<typeof nextNetworkPhase>[0] = firstPhase;
  const changes = [unknown, wifi, wifi, cellular, offline, offline, wifi, unreachable, wifi, wifi].map(
    (state) => {
      const { next, hasChanged } = nextNetworkPhase(last, state);
      last = next;
      return hasChanged;
    },
  );
  // The three changes are wifi to cellular, offline to wifi, and unreachable to wifi, where the
  // type stayed the same. Going offline counts as none, nor does learning the type after
  // `unknown`.
  expect(changes).toEqual([false, false, false, true, false, false, true, false, true, false]);
});
