/*
 * Exercises the helpers for texts, numbers, records, versions, validation and links, largely
 * through tables of input and expected output. The language set by `writeAs` is shared state:
 * tests that change it set English again at their end, because later cases expect English writing.
 * Links go to a simulated device that records calls and can be made to fail.
 */
import { simulatedDevice } from '@/platform/simulatedDevice';
import { defaultServerText } from '../defaultServerText';
import { contactSupportEmail, openLink } from './links';
import { abbreviateNumber, getNumberWithOrdinal, numberWithCommas, numberWithCommasFixed } from './numbers';
import { areEqualObjects, removeEmptyProperties, withoutGaps } from './objects';
import { getRobotStatusDisplayText, parseNotificationContent } from './records';
import {
  camelize,
  capitalizeEachWord,
  emojiToCodePoint,
  encodeURIString,
  lowerCase,
  upperCase,
} from './text';
import { validateEmailAddress, validateVerificationCode } from './validation';
import { compareVersion, isLessThanVersion } from './version';
import { writeAs } from './writing';

// The "$" is a symbol and not punctuation, so "free" after it gets no capital, and neither does
// the "r" after the digit in "3rd". Greek is lowered but not raised again, as the pattern looks
// for Latin letters.
test.each([
  ['HOLE READY!', 'Hole Ready!'],
  ["rock 'n' roll", "Rock 'N' Roll"],
  ["let's", "Let's"],
  ["o'neil", "O'neil"],
  ['don’t', 'Don’T'],
  ['3rd place, hole-in-one', '3rd Place, Hole-In-One'],
  ['élan ÉTÉ', 'Élan Été'],
  ['line\nbreak $free', 'Line\nBreak $free'],
  ['ΓΟΛΦ', 'γολφ'],
])('capitalizeEachWord(%j)', (text, expected) => expect(capitalizeEachWord(text)).toBe(expected));

test('capitals follow the language of the texts', () => {
  expect(upperCase('invite')).toBe('INVITE');
  writeAs('tr');
  // Turkish pairs i with İ and ı with I; the plain conversion would give "BILGI".
  expect([upperCase('bilgi'), capitalizeEachWord('BİLGİ ALIN')]).toEqual(['BİLGİ', 'Bilgi Alın']);
  // The backend may name a language in its own way.
  writeAs('zh_Hans_');
  // Passed on unchanged, this name would make `toLocaleUpperCase` throw a RangeError, since
  // underscores are not allowed in a language tag.
  expect(upperCase('i')).toBe('I');
  writeAs('de');
  const noun = 'Noch 5 Tokens übrig';
  expect([lowerCase(noun), capitalizeEachWord(noun), getNumberWithOrdinal(3)]).toEqual([noun, noun, '3.']);
  writeAs('en');
});

test('lists lose entries that hold nothing, at any depth; members without a value stay', () => {
  expect(withoutGaps({ a: [null, { b: [1, null, 0, ''], c: null }] })).toEqual({
    a: [{ b: [1, 0, ''], c: null }],
  });
});

// Only the very first letter is lowered, hence "aBC". White space is removed but a hyphen stays,
// and the letter after it is raised as a word start.
test.each([
  ['RoundId', 'roundId'],
  ['seconds until next', 'secondsUntilNext'],
  ['ABC', 'aBC'],
  ['play-streak', 'play-Streak'],
])('camelize(%j)', (text, expected) => expect(camelize(text)).toBe(expected));

test.each([
  ['plain', 'plain'],
  ['golf⛳', 'golf26f3'],
  ['😀ann', '1f600ann'],
  ['ゴ', '30b4'],
])('emojiToCodePoint(%j)', (text, expected) => expect(emojiToCodePoint(text)).toBe(expected));

// The text is split by code point, so a whole emoji is encoded as one. Half of one would make
// `encodeURIComponent` throw and is passed through.
test.each([
  ['a/b?c=d&é😀', 'a%2Fb%3Fc%3Dd%26%C3%A9%F0%9F%98%80'],
  // A name cut in the middle of an emoji must not bring its slashes into the address.
  ['../x\uD83D', '..%2Fx\uD83D'],
  [42, '42'],
])('encodeURIString(%j)', (text, expected) => expect(encodeURIString(text)).toBe(expected));

test('numbers as players read them', () => {
  // The unit is chosen before rounding: 999,950 is below a million, so it is divided by a
  // thousand, and 999.95 rounds up to "1000K".
  const numbers = [999, 1000, 1050, 999_950, 1_234_567, 2e9];
  expect(numbers.map(abbreviateNumber)).toEqual([999, '1K', '1.1K', '1000K', '1.2M', '2G']);
  expect([1234567, -1234, 1234.5678, 999].map(numberWithCommas)).toEqual([
    '1,234,567',
    '-1,234',
    '1,234.5678',
    '999',
  ]);
  // `Math.round` alone would take -1234.5 up to -1234; rounding the absolute value gives 1235, and
  // the sign is put back.
  expect(numberWithCommasFixed(-1234.5)).toBe('-1,235');
  writeAs('de');
  expect([1234567, 1234.5].map(numberWithCommas)).toEqual(['1.234.567', '1.234,5']);
  expect(abbreviateNumber(1050)).toBe('1,1K');
  writeAs('en');
  // A tens digit of 1 gives "th" whatever follows: 112 leaves 12, so it is "112th", while 101
  // leaves 1 and is "101st".
  const places = [0, 1, 2, 3, 4, 11, 12, 13, 21, 101, 111, 112, -1];
  expect(places.map(getNumberWithOrdinal).join(' ')).toBe(
    '0th 1st 2nd 3rd 4th 11th 12th 13th 21st 101st 111th 112th -1th',
  );
});

// Parts count as numbers, so 10 is above 9 although it sorts first as text. A version that lacks a
// further part is the lower one.
test.each([
  ['1.10', '1.9', 1],
  ['1.2', '1.2', 0],
  ['1.2', '1.2.0', -1],
  ['1.x', '1.5', 0],
  [undefined, '1', undefined],
])('compareVersion(%j, %j)', (first, second, expected) => {
  expect(compareVersion(first, second)).toBe(expected);
  // Without a version to compare, the result is undefined, and "less than" has to be a plain
  // false.
  expect(isLessThanVersion(first, second)).toBe(expected === -1);
});

test.each([
  ['Ann.Lee+golf@mail.example.co', true],
  ['"a b"@[300.1.1.1]', true],
  ['ann@example', false],
  ['ann..lee@example.com', false],
  ['ann lee@example.com', false],
  [undefined, false],
])('validateEmailAddress(%j)', (value, valid) => expect(validateEmailAddress(value)).toBe(valid));

test('a verification code is six plain digits', () => {
  // The last entry is written in full-width digits, which look like digits but are other
  // characters. A code may also come as a number.
  expect(
    ['123456', 123456, '12345', '1234567', '12345a', '１２３４５６'].map(validateVerificationCode),
  ).toEqual([true, true, false, false, false, false]);
});

test('fetched records compare by content', () => {
  const record = () => ({ a: [1, { b: null }], c: 'x' });
  expect(areEqualObjects(record(), record())).toBe(true);
  expect(areEqualObjects(record(), { ...record(), c: 'y' })).toBe(false);
  // Both have one member and both values read as undefined; only the test for the name itself
  // tells them apart.
  expect(areEqualObjects({ a: undefined }, { b: undefined })).toBe(false);
  // `typeof null` is "object", so null has to be sorted out before its members are read.
  expect(areEqualObjects({ a: null }, { a: {} })).toBe(false);
  expect(removeEmptyProperties({ a: 0, b: null, c: false, d: undefined, e: '' })).toEqual({
    a: 0,
    c: false,
    e: '',
  });
});

test('notification contents get camel-case keys at every depth', () => {
  // "RoundId" stands first here, so renaming in the order sent would let "old" overwrite "r".
  const content =
    '{"RoundId":"r","roundId":"old","Badges":[{"DisplayName":"Ace"}],"League":{"LeagueMovement":1}}';
  expect(parseNotificationContent(content)).toEqual({
    roundId: 'r',
    badges: [{ displayName: 'Ace' }],
    league: { leagueMovement: 1 },
  });
  expect([undefined, 'null', '{broken'].map((text) => parseNotificationContent(text))).toEqual([
    undefined,
    undefined,
    undefined,
  ]);
});

test('watch-live words every robot status', () => {
  // 12 has no line of its own and shows the fallback; 0 shows the one line that is set as a title.
  const texts = ([0, 1, 9, 12] as const).map((status) =>
    getRobotStatusDisplayText(defaultServerText, status),
  );
  expect(texts).toEqual([
    'Hole Ready!',
    'Connecting to LIVE camera...',
    'Robot is calibrating...',
    'Robot is warming up!',
  ]);
});

describe('links', () => {
  // The device outlives a test, and reading the first recorded call below needs an empty list.
  beforeEach(() => simulatedDevice.reset());

  test('a link that nothing opens is no crash', async () => {
    const logged = jest.spyOn(console, 'error').mockImplementation(() => {});
    simulatedDevice.fail('links.open');
    await expect(openLink('mailto:someone@example.com')).resolves.toBe(false);
    // The log may name the kind of link, "mailto", but not the address behind it.
    expect(JSON.stringify(logged.mock.calls)).not.toContain('someone');
    logged.mockRestore();
    // Nothing is reset in between: the failure set above holds for one call.
    await expect(openLink('https://example.com')).resolves.toBe(true);
  });

  test('a support mail carries its details below the header', () => {
    contactSupportEmail('Help & more', '\nuser 7', 'mailto:help@example.com', 'Keep this');
    // The mail is not awaited. `openLink` reaches `links.open` before its first pause, so the call
    // is already recorded here.
    const url = new URL(String(simulatedDevice.calls('links.open')[0]?.args[0]));
    expect(url.pathname).toBe('help@example.com');
    // Unencoded, the "&" would end the subject and begin another parameter.
    expect(url.searchParams.get('subject')).toBe('Help & more');
    expect(url.searchParams.get('body')).toMatch(/^\n\nKeep this\n-{28}\nuser 7\n\d{4}-.+Z\n-{28}\n\n$/);
  });
});
