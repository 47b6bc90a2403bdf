import { askUntil } from './askUntil';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

/**
 * Asks as long as it takes, while every answer from `from` to `to` seconds after the beginning is lost. At `from` the
 * phone may stand still for some seconds.
 */
async function askWithGap(from: number, to: number, secondsAway: number) {
  const began = Date.now();
  setTimeout(() => jest.setSystemTime(Date.now() + 1000 * secondsAway), 1000 * from);
  let lastAnswer: 'none' | 'not yet' | 'lost' = 'none';
  const asked = askUntil(async () => {
    const seconds = (Date.now() - began) / 1000;
    lastAnswer = seconds >= from && seconds < to ? 'lost' : 'not yet';
    if (lastAnswer === 'lost') throw new Error('lost');
    return false;
  }).then(
    () => 'ended',
    () => 'failed',
  );
  await jest.advanceTimersByTimeAsync(60_000);
  return [await asked, lastAnswer];
}

test.each([
  ['a gap at the end is waited out', 5, 9, 0, ['ended', 'not yet']],
  ['one without an end is told', 5, Infinity, 0, ['failed', 'lost']],
  ['an absence is no gap', 5, 69, 60, ['ended', 'not yet']],
])('%s', async (_case, from, to, secondsAway, outcome) => {
  expect(await askWithGap(from, to, secondsAway)).toEqual(outcome);
});
