/*
 * Drives the number field as a player would, by pressing, typing and leaving, and checks both the
 * text shown and the counts told to the parent. Most cases are rows of one table; the last test
 * lowers the maximum between two renders.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import type { ComponentProps } from 'react';
import { NumericTickerInput } from './NumericTickerInput';

/**
 * Matches an empty value as well, so the field is still found after it was cleared.
 */
const number = () => screen.getByDisplayValue(/^\d*$/);
const minus = () => fireEvent.press(screen.getByRole('button', { name: '−' }));
const plus = () => fireEvent.press(screen.getByRole('button', { name: '+' }));
/**
 * Gives a function rather than acting at once, so that it can stand in a list of acts beside
 * `plus` and `minus`.
 */
const type = (text: string) => () => fireEvent.changeText(number(), text);
const leave = () => fireEvent(number(), 'blur');

/**
 * Title, props, acts in order, the text shown at the end, and every count told on the way.
 */
type Case = [string, ComponentProps<typeof NumericTickerInput>, (() => void)[], string, number[]];
const upTo5 = { min: 1, max: 5 };

test.each<Case>([
  ['minus goes round at the lowest', upTo5, [minus, minus], '4', [5, 4]],
  ['plus goes round at the highest', { ...upTo5, initial: 5 }, [plus], '1', [1]],
  ['one is all there is', { min: 1, max: 1 }, [minus, plus], '1', [1, 1]],
  ['too much is cut', upTo5, [type('9')], '5', [5]],
  ['too little is raised', upTo5, [type('0')], '1', [1]],
  ['an empty field counts as the lowest', upTo5, [type('')], '', [1]],
  ['and shows it in the end', upTo5, [type(''), leave], '1', [1, 1]],
  ['without a bound, minus stops at 0', { min: 1 }, [minus, minus], '0', [0]],
  ['disabled buttons do nothing, the field does', { ...upTo5, disabled: true }, [plus, type('3')], '3', [3]],
])('%s', (_case, props, acts, shown, told) => {
  const onChangeCount = jest.fn();
  render(<NumericTickerInput {...props} onChangeCount={onChangeCount} />);
  for (const act of acts) act();
  expect(number().props.value).toBe(shown);
  // Each call has one argument, so calls of [5] and [4] flatten to [5, 4].
  expect(onChangeCount.mock.calls.flat()).toEqual(told);
});

// With 5 above the new maximum of 3, plus is disabled and the 5 stays. Minus gives 4, still too
// high, and so goes round to 1.
test('more than there is now goes round, too', () => {
  const { rerender } = render(<NumericTickerInput min={1} max={5} initial={5} />);
  rerender(<NumericTickerInput min={1} max={3} initial={5} />);
  plus();
  expect(number().props.value).toBe('5');
  minus();
  expect(number().props.value).toBe('1');
});
