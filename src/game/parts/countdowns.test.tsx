import { act, render, screen } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';
import { CountDown } from './CountDown';
import { HoleCountDown } from './HoleCountDown';
import { RoundStartCountDownOverlay } from './RoundStartCountDownOverlay';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());
const pass = (ms: number) => act(() => jest.advanceTimersByTime(ms));

describe("a hole's clock", () => {
  const clock = (currentSeconds: number, countingDown = true, more = {}) => (
    <CountDown maxSeconds={45} currentSeconds={currentSeconds} countingDown={countingDown} {...more} />
  );
  const digits = () => screen.getByText(/^\d+$/);
  const seconds = () => Number(digits().props.children);

  test('ticks by itself and follows the server when it tells another second', () => {
    render(clock(24.9));
    pass(2000);
    expect(seconds()).toBe(22);
    screen.rerender(clock(24.2));
    expect(seconds()).toBe(22);
    screen.rerender(clock(20.4));
    expect(seconds()).toBe(20);
    pass(1000);
    expect(seconds()).toBe(19);
    pass(30_000);
    expect(seconds()).toBe(0);
  });

  test('stands from the putt on, and runs again from what the server tells', () => {
    render(clock(30));
    pass(3000);
    screen.rerender(clock(30, false));
    pass(5000);
    expect(seconds()).toBe(27);
    screen.rerender(clock(12, false));
    expect(seconds()).toBe(12);
    screen.rerender(clock(12));
    pass(1000);
    expect(seconds()).toBe(11);
  });

  test.each([
    [12, true, '#FFFFFF'],
    [11, true, '#FF6A00'],
    [6, true, '#FF6A00'],
    [5, true, '#FE0003'],
    [5, false, '#FFFFFF'],
  ])('at %d s, with colours %s, it is %s', (left, enableColorChange, color) => {
    render(clock(left, false, { enableColorChange }));
    expect(StyleSheet.flatten(digits().props.style).color).toBe(color);
  });

  test.each([
    [0.5, 1],
    [0, 0],
    [Number.NaN, 0],
  ])('with %d s left, %d clocks show', (secondsLeft, count) => {
    render(
      <HoleCountDown
        isVisible
        topGap={0}
        title="Hole 3"
        secondsLeft={secondsLeft}
        currentHoleMaxTime={45}
        isCountingDown
      />,
    );
    expect(screen.queryAllByText('Hole 3')).toHaveLength(count);
  });
});

test.each([
  ['long', false, ['', '3', '2', '1', 'GOLF'], 450],
  ['short', true, ['', 'GOLF'], 400],
])('the %s count before a hole ends once, after its last word', (_case, shortTime, words, stepMs) => {
  const onComplete = jest.fn();
  render(<RoundStartCountDownOverlay shortTime={shortTime} onComplete={onComplete} />);
  for (const word of words) {
    if (word) expect(screen.getByText(word)).toBeTruthy();
    expect(onComplete).not.toHaveBeenCalled();
    pass(stepMs);
  }
  pass(5000);
  expect(onComplete).toHaveBeenCalledTimes(1);
});

test('a count that is taken away starts no hole', () => {
  const onComplete = jest.fn();
  render(<RoundStartCountDownOverlay onComplete={onComplete} />);
  pass(2000);
  screen.unmount();
  pass(5000);
  expect(onComplete).not.toHaveBeenCalled();
});
