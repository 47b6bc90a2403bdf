/*
 * Pins how one moment is written in several languages and formats, and that a missing or
 * unreadable date gives an empty text.
 */
import { formatDate } from './dates';

test.each([
  ['MMM D, h:mma', 'en', 'Mar 5, 2:07pm'],
  ['LL', 'en', 'March 5, 2030'],
  ['LL', 'de', '5. März 2030'],
  ['MMM D', 'xx', 'Mar 5'],
  ['MMM D', '', 'Mar 5'],
  ['MMM D, YYYY', 'de', '5. März 2030'],
  ['MMMM DD, YYYY', 'en', 'March 05, 2030'],
  ['MMM Do, YYYY\nh:mma', 'en', 'Mar 5th, 2030\n2:07pm'],
  ['MMM Do, YYYY\nh:mma', 'de', '5. März 2030\n14:07'],
  ['MMM D, h:mma', 'de', '5. März, 14:07'],
  ['MMM D', 'es', '5 De Mar'],
  ['MMM D', 'ja', '3月5日'],
])('%s in %s', (format, languageCode, expected) => {
  // Built from local parts, as `formatDate` writes local time; a UTC moment would shift with the
  // machine's zone. Month 2 is March.
  expect(formatDate(new Date(2030, 2, 5, 14, 7).getTime(), format, languageCode)).toBe(expected);
});

test.each([undefined, null, '', 'soon'])('%p is no date', (date) => {
  expect(formatDate(date, 'LL', 'en')).toBe('');
});
