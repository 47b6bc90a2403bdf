import { act, renderHook } from '@testing-library/react-native';
import { ALL_CONTROLS_DISABLED, ALL_CONTROLS_ENABLED } from '../round/gameState';
import { type ForceInputs, useForce } from './useForce';

const tapForceDispatch = jest.fn();
const onLongPressComplete = jest.fn();
const setActionVisible = jest.fn();
const onHintRangeStatusChange = jest.fn();
const sent = () => tapForceDispatch.mock.calls.flat();

function openGauge(more: Partial<ForceInputs> = {}) {
  const inputs: ForceInputs = {
    forceMinimum: 10,
    currentForceValueAfterReset: 0,
    forceControlsEnabledStatus: ALL_CONTROLS_ENABLED.forceControl,
    tapForceDispatch,
    onLongPressComplete,
    setActionVisible,
    onHintRangeStatusChange,
    ...more,
  };
  const gauge = renderHook((props: Partial<ForceInputs>) => useForce({ ...inputs, ...props }), {
    initialProps: {},
  });
  return {
    ...gauge,
    force: () => gauge.result.current.gaugeFill.get(),
    tap: (side: 'up' | 'down') => act(() => gauge.result.current.tap(side)),
    press: (side: 'up' | 'down') => act(() => gauge.result.current.press(side)),
    release: (side: 'up' | 'down') => act(() => gauge.result.current.release(side)),
    wait: (ms: number) => act(() => jest.advanceTimersByTime(ms)),
  };
}

beforeEach(() => {
  jest.useFakeTimers();
  jest.clearAllMocks();
});
afterEach(() => jest.useRealTimers());

test('a hold steps by one, tells the robot on the way, and sends no value twice', () => {
  const gauge = openGauge();
  gauge.press('up');
  gauge.wait(350);
  expect(gauge.force()).toBe(14);
  expect(sent()).toEqual([5, 9, 13]);
  gauge.release('up');
  gauge.wait(1000);
  expect(sent()).toEqual([5, 9, 13, 14]);
  gauge.press('down');
  gauge.release('down');
  expect(sent()).toHaveLength(4);
});

test.each([
  ['full', 3, 3, 'up'],
  ['empty', 3, 0, 'down'],
  ['closed', 0, 0, 'up'],
] as const)('a %s gauge stays as it is', (_case, forceMaximum, start, side) => {
  const gauge = openGauge({ forceMaximum, currentForceValueAfterReset: start });
  gauge.tap(side);
  gauge.press(side);
  gauge.wait(500);
  gauge.release(side);
  expect(gauge.force()).toBe(start);
  expect(sent()).toEqual([]);
});

test.each([
  [
    'is switched off',
    (gauge: ReturnType<typeof openGauge>) =>
      gauge.rerender({ forceControlsEnabledStatus: ALL_CONTROLS_DISABLED.forceControl }),
  ],
  ['disappears', (gauge: ReturnType<typeof openGauge>) => gauge.unmount()],
] as const)('a button that %s under the finger lets go at once and for good', (_case, end) => {
  const gauge = openGauge();
  gauge.press('up');
  gauge.wait(50);
  end(gauge);
  gauge.wait(500);
  gauge.rerender({});
  gauge.wait(500);
  gauge.release('up');
  expect(gauge.force()).toBe(2);
  expect(sent()).toEqual([]);
  expect(onLongPressComplete).not.toHaveBeenCalled();
});

test('a second finger neither changes the force nor ends the hold of the first', () => {
  const gauge = openGauge();
  gauge.press('up');
  gauge.press('down');
  gauge.tap('down');
  gauge.release('down');
  gauge.wait(100);
  expect(gauge.force()).toBe(4);
});

test('the putt is allowed from the least force on, also where the gauge comes back with it', () => {
  const gauge = openGauge({ currentForceValueAfterReset: 10 });
  expect(setActionVisible).toHaveBeenLastCalledWith(true);
  gauge.tap('down');
  expect(setActionVisible).toHaveBeenLastCalledWith(false);
  gauge.tap('up');
  expect(setActionVisible).toHaveBeenLastCalledWith(true);
});

test('the robot hears a force again that it has left meanwhile', () => {
  const gauge = openGauge({ currentForceValueAfterReset: 19 });
  gauge.tap('up');
  gauge.rerender({ currentForceValueAfterReset: 18 });
  gauge.tap('up');
  gauge.tap('up');
  expect(sent()).toEqual([20, 19, 20]);
});

test.each([
  [39, 'more'],
  [40, 'in-range'],
  [60, 'in-range'],
  [61, 'less'],
])('against an advice of 40 to 60, a force of %i is %s', (force, status) => {
  openGauge({
    currentForceValueAfterReset: force,
    goalHint: { holeId: '', minPowerHint: 40, maxPowerHint: 60 },
  });
  expect(onHintRangeStatusChange).toHaveBeenLastCalledWith(status);
});
