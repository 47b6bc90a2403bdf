import { judgeRound } from './roundNews';

const told = (id: string, second?: number) => ({
  id,
  updatedDate: second === undefined ? undefined : `2026-05-01T10:00:0${second}Z`,
});

test.each([
  ['the first that is heard', undefined, told('a', 1), 'news'],
  ['a newer state', told('a', 1), told('a', 2), 'news'],
  ['a repeat', told('a', 1), told('a', 1), 'news'],
  ['one without a date', told('a', 1), told('a'), 'news'],
  ['one that was overtaken', told('a', 2), told('a', 1), 'old'],
  ['the round before, told late', told('b', 1), told('a', 2), 'other'],
])('%s', (_case, known, incoming, verdict) => {
  expect(judgeRound(known, incoming)).toBe(verdict);
});
