/*
 * Checks that `every` keeps its average pace when timers fire only on frame boundaries, and that
 * it stops when told.
 */
import { every } from './every';

const FRAME_MS = 1000 / 60;

beforeEach(() => jest.useFakeTimers());
afterEach(() => {
  jest.restoreAllMocks();
  jest.useRealTimers();
});

/** A phone's timers come with the first frame after their time. */
function waitForFrames() {
  // Taken before the spy replaces it; otherwise the mock would call itself without end.
  const set = setTimeout;
  jest.spyOn(globalThis, 'setTimeout').mockImplementation(((then: () => void, ms = 0) => {
    const frame = Math.ceil((performance.now() + ms) / FRAME_MS) * FRAME_MS;
    return set(then, Math.ceil(frame - performance.now()));
  }) as typeof setTimeout);
}

test('keeps time where timers wait for frames, and ends', () => {
  waitForFrames();
  let count = 0;
  const end = every(25, () => {
    count += 1;
  });
  jest.advanceTimersByTime(2520);
  // 2520 / 25 gives 100 full steps. Waiting anew after each late tick would take two frames, 33.3
  // ms, a step: about 75.
  expect(count).toBe(100);
  end();
  jest.advanceTimersByTime(100);
  expect(count).toBe(100);
});
