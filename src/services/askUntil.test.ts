import { askUntil } from './askUntil';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

/** Asks as long as it takes, while every answer from `from` to `to` seconds after the beginning is lost. */
async function askWithGap(from: number, to: number) {
  const began = Date.now();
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
  ['a gap at the end is waited out', 5, 9, ['ended', 'not yet']],
  ['one without an end is told', 5, Infinity, ['failed', 'lost']],
])('%s', async (_case, from, to, outcome) => {
  expect(await askWithGap(from, to)).toEqual(outcome);
});
