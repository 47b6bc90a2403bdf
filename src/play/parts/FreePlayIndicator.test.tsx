/*
 * Checks the note's wording, and that the mounted indicator asks for the status again when an
 * award falls due, without repeating itself for the same date.
 */
import { act, render } from '@testing-library/react-native';
import { appStore } from '@/domain/atoms/appStore';
import { freePlayReplenishStatusAtom } from '@/domain/atoms/store';
import FreePlayIndicator, { freePlayNote } from './FreePlayIndicator';

// Without a navigator, a plain effect stands for gaining the focus.
jest.mock('@react-navigation/native', () => ({
  useFocusEffect: jest.requireActual('react').useEffect,
  useIsFocused: () => true,
}));

const NOW = Date.UTC(2026, 4, 1);
const inSeconds = (seconds: number) => new Date(NOW + seconds * 1000).toISOString();
const MINUTE = 60;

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

test('each award is asked for once while the screen stays in front, the second one, too', async () => {
  jest.useFakeTimers({ now: NOW });
  // Counted from `NOW`, not from the moment of asking. The third answer therefore repeats the date
  // of the second, and a further request for it would use up the fourth value and raise the count.
  const minutes = [5, 10, 10, 10];
  const ask = jest.fn(() => {
    const nextAwardDate = inSeconds((minutes.shift() ?? 0) * MINUTE);
    appStore.set(freePlayReplenishStatusAtom, { isEligibleForNextBonus: true, nextAwardDate });
  });
  // Fills the atom before the first render; this call is one of the three counted below.
  ask();
  render(<FreePlayIndicator getFreePlayReplenishStatus={ask} />);
  await act(() => jest.advanceTimersByTimeAsync(20 * MINUTE * 1000));
  expect(ask).toHaveBeenCalledTimes(3);
  jest.useRealTimers();
});
