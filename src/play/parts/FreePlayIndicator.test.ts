/*
 * Checks the short note beside the free plays against a fixed time: the time left until the next
 * award, the surplus over the capacity, or nothing.
 */
import { freePlayNote } from './FreePlayIndicator';

const NOW = Date.UTC(2026, 4, 1);
const inSeconds = (seconds: number) => new Date(NOW + seconds * 1000).toISOString();
const MINUTE = 60;

// A coming award goes before a surplus: 7 of 5 gives '+2 FP' just when none is due.
test.each([
  ['an hour and five minutes', 3, true, inSeconds(65 * MINUTE + 40), '1H 5M'],
  ['forty seconds', 3, true, inSeconds(40), '<1M'],
  ['an award that is late', 3, true, inSeconds(-5 * MINUTE), '<1M'],
  ['more than the capacity', 7, false, null, '+2 FP'],
  ['more than the capacity, and another to come', 7, true, inSeconds(45 * MINUTE), '0H 45M'],
  ['all there can be', 5, false, null, undefined],
])('%s', (_case, currentFreePlaysCount, isEligibleForNextBonus, nextAwardDate, note) => {
  const status = { currentFreePlaysCount, freeplayCapacity: 5, isEligibleForNextBonus, nextAwardDate };
  expect(freePlayNote(status, NOW)).toBe(note);
});
