/*
 * Renders the countdowns and the upward count, and reads their text from the screen while a faked
 * clock runs. Each test starts at the same moment with the app reported active, then moves time
 * on, either second by second in the app or in two halves away from it. Both ways move
 * `Date.now()` along with the timers, so ticks and end times can be compared exactly.
 */
import { act, render, screen } from '@testing-library/react-native';
import { simulatedDevice } from '@/platform/simulatedDevice';
import { AnimatedCount } from './AnimatedCount';
import { EndsIn } from './EndsIn';
import { MultiFormatTimer } from './MultiFormatTimer';
import { MyTimeCounter } from './MyTimeCounter';
import { TextTimeCounter } from './TextTimeCounter';

beforeEach(() => {
  // Fakes `Date` as well as the timers, so advancing one advances both.
  jest.useFakeTimers({ now: Date.UTC(2030, 0, 1) });
  simulatedDevice.appState('active');
});
afterEach(() => jest.useRealTimers());

// One second at a time: the next tick is set up only after the last one was drawn.
const pass = (seconds: number) => {
  for (let second = 0; second < seconds; second++) act(() => jest.advanceTimersByTime(1000));
};
const report = (state: 'active' | 'inactive' | 'background') => act(() => simulatedDevice.appState(state));
/**
 * Half the time passes as inactive and half in the background: `away(2.7)` is 1350 ms of each.
 */
const away = (seconds: number) => {
  report('inactive');
  act(() => jest.advanceTimersByTime(seconds * 500));
  report('background');
  act(() => jest.advanceTimersByTime(seconds * 500));
  report('active');
};

// Hours do not wrap into days, so 360,000 seconds read 100 hours, and a negative time reads as
// zeros. The short form drops only leading units that are zero.
test.each([
  [3661, false, '01:01:01'],
  [3661, true, '01:01:01'],
  [65, true, '01:05'],
  [5, true, '05'],
  [-3, false, '00:00:00'],
  [360_000, false, '100:00:00'],
])('%s seconds, short form %s: %s', (until, removeZeroTimeValue, text) => {
  render(<TextTimeCounter until={until} removeZeroTimeValue={removeZeroTimeValue} />);
  expect(screen.getByText(text)).toBeTruthy();
});

test.each([
  [300, ['05', '00']],
  [3900, ['01', '05', '00']],
])('%s seconds in minutes and seconds: no hour is lost', (until, digits) => {
  render(<MyTimeCounter until={until} timeToShow={['M', 'S']} />);
  // The pattern keeps the boxes that hold nothing but digits. 3900 seconds are 65 minutes, which
  // appear as an hour box and 05, although no hours were asked for.
  expect(screen.getAllByText(/^\d+$/).map(({ props }) => props.children)).toEqual(digits);
});

test('time away counts, from the first step away, and both countdowns end once', () => {
  const ends: string[] = [];
  render(
    <>
      <TextTimeCounter until={100} onFinish={() => ends.push('text')} />
      <MyTimeCounter until={700} timeToShow={['M', 'S']} onFinish={() => ends.push('boxes')} />
    </>,
  );
  pass(10);
  // 100 - 10 - 2.7 leaves 87.3 seconds, shown as 01:27. Counting only from the background step
  // would leave more than 88.
  away(2.7);
  expect(screen.getByText('00:01:27')).toBeTruthy();
  away(1000);
  // Both are over after the first long absence; the second would reveal an end that is told again
  // on return.
  away(1000);
  pass(3);
  expect(screen.getByText('00:00:00')).toBeTruthy();
  expect(ends.sort()).toEqual(['boxes', 'text']);
});

// 73 hours read as 3 days, and 3 hours later as 70:00:00, in hours. The five hours have become
// two, though no return was seen before.
test('what arrives while the app is away tells the true time on the return', () => {
  const inHours = (hours: number) => Date.now() + hours * 3_600_000;
  report('background');
  render(
    <>
      <TextTimeCounter endsAt={inHours(5)} />
      <EndsIn endDate={new Date(inHours(73)).toISOString()} />
    </>,
  );
  screen.getByText('Ends In: 3 days', { exact: false });
  act(() => jest.advanceTimersByTime(3 * 3_600_000));
  report('active');
  screen.getByText('02:00:00');
  screen.getByText('70:00:00', { exact: false });
});

test('a countdown that starts at 0 never ends, not even after a trip to the background', () => {
  const onFinish = jest.fn();
  render(<TextTimeCounter until={0} onFinish={onFinish} />);
  pass(2);
  away(5);
  expect(onFinish).not.toHaveBeenCalled();
});

// `endsAt` lies half a second after `until`. With 0 the end still comes, at 500 ms, unlike a bare
// `until` of 0. The recorded time proves the exact moment, and the list that there was one call.
test.each([2, 0])('%s whole seconds and a half: the end comes at the real moment, not before', (until) => {
  const onFinish = jest.fn();
  const endsAt = Date.now() + until * 1000 + 500;
  render(<TextTimeCounter until={until} endsAt={endsAt} onFinish={() => onFinish(Date.now())} />);
  pass(until);
  expect(onFinish).not.toHaveBeenCalled();
  pass(1);
  expect(onFinish.mock.calls).toEqual([[endsAt]]);
});

// After 3 seconds 5 are left, the first call. The return with 3 left brings the second; the return
// after the end brings none.
test('a moment before the end is told when it is reached, and again on return after it', () => {
  const onSpecificTimeEvent = jest.fn();
  render(<TextTimeCounter until={8} specificTimeInSecond={5} onSpecificTimeEvent={onSpecificTimeEvent} />);
  pass(2);
  expect(onSpecificTimeEvent).toHaveBeenCalledTimes(0);
  pass(1);
  expect(onSpecificTimeEvent).toHaveBeenCalledTimes(1);
  away(2);
  expect(onSpecificTimeEvent).toHaveBeenCalledTimes(2);
  away(20);
  expect(onSpecificTimeEvent).toHaveBeenCalledTimes(2);
});

test('a new time restarts the count, but not while it is paused', () => {
  const { rerender } = render(<TextTimeCounter until={10} />);
  pass(1);
  rerender(<TextTimeCounter until={30} />);
  expect(screen.getByText('00:00:30')).toBeTruthy();
  // The 60 is given during the pause and is not taken up, even afterwards: the 30 stand still for
  // three seconds, then become 29.
  rerender(<TextTimeCounter until={60} pauseCounter />);
  pass(3);
  rerender(<TextTimeCounter until={60} />);
  pass(1);
  expect(screen.getByText('00:00:29')).toBeTruthy();
});

test('the seconds left are handed over when the countdown goes away', () => {
  const onUnmountCounter = jest.fn();
  const { unmount } = render(<TextTimeCounter until={10} onUnmountCounter={onUnmountCounter} />);
  pass(4);
  unmount();
  expect(onUnmountCounter.mock.calls).toEqual([[6]]);
});

test.each([
  [49, '2 Days Left'],
  [30, '1D 6H'],
  [10, '10:00:00'],
  [-1, '00:00:00'],
])('%s hours from now reads %s', (hours, text) => {
  render(<MultiFormatTimer date={Date.now() + hours * 3_600_000} />);
  expect(screen.getByText(text)).toBeTruthy();
});

// The first step after 15 ms shows 43. After 915 ms the count rests at its number, and the end is
// told once.
test('a count goes up to its number in steps', () => {
  const onFinish = jest.fn();
  render(<AnimatedCount number={1900} onFinish={onFinish} />);
  act(() => jest.advanceTimersByTime(15));
  expect(screen.getByText('43')).toBeTruthy();
  act(() => jest.advanceTimersByTime(15 * 60));
  expect(screen.getByText('1,900')).toBeTruthy();
  expect(onFinish).toHaveBeenCalledTimes(1);
});
