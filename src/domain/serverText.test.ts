import { fillText } from './serverText';

test.each([
  ['Watching {{placeholder}}', ['$& $1'], 'Watching $& $1'],
  ['{{placeholder1}} more {{placeholder2}}', [3, 'tokens'], '3 more tokens'],
  // A name that looks like a placeholder is not filled again.
  ['{{placeholder1}} on {{placeholder2}}', ['{{placeholder2}}', 'Pines'], '{{placeholder2}} on Pines'],
  ['{{placeholder}}, {{placeholder}}', ['a'], 'a, {{placeholder}}'],
  ['Nothing to fill', ['a'], 'Nothing to fill'],
] as const)('%s', (text, [first, second], filled) => {
  expect(fillText(text, first, second)).toBe(filled);
});
