import type { GestureResponderEvent } from 'react-native';
import { catchStrayTap, isStrayTap, noteChange } from './strayTap';

const stopPropagation = jest.fn();
const tap = (pageX: number) => {
  catchStrayTap({ nativeEvent: { pageX, pageY: 400 }, stopPropagation } as unknown as GestureResponderEvent);
  return isStrayTap();
};

beforeAll(() => jest.useFakeTimers());
beforeEach(() => stopPropagation.mockClear());
afterAll(() => jest.useRealTimers());

test.each([
  ['the second half of a double tap', 110, 150, true],
  ['a tap elsewhere', 200, 150, false],
  ['a tap on what has been there for a moment', 110, 400, false],
])('after a change, %s', (_case, pageX, pauseMs, isTaken) => {
  jest.advanceTimersByTime(1000);
  // As quick as can be, but nothing has changed.
  expect([tap(100), tap(100)]).toEqual([false, false]);
  noteChange();
  jest.advanceTimersByTime(pauseMs);
  expect(tap(pageX)).toBe(isTaken);
  expect(stopPropagation).toHaveBeenCalledTimes(Number(isTaken));
});
