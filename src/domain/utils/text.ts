import { writing } from './writing';

// An apostrophe inside a word is no start of another: "Let's" stays as it is, 'n' becomes 'N'.
const WORD_START = /(?<!\p{Script=Latin}')(?<=^|[\s\p{P}])\p{Script=Latin}/gu;

export const upperCase = (text: string) =>
  writing.ownCapitals ? text.toLocaleUpperCase(writing.ownCapitals) : text.toUpperCase();

/** For words inside a sentence. German ones stay as they are written: nouns have capitals wherever they stand. */
export const lowerCase = (text: string) => {
  if (writing.isGerman) return text;
  return writing.ownCapitals ? text.toLocaleLowerCase(writing.ownCapitals) : text.toLowerCase();
};

/** "HOLE READY!" gives "Hole Ready!". German has no such titles. */
export const capitalizeEachWord = (text: string) =>
  writing.isGerman ? text : lowerCase(text).replace(WORD_START, upperCase);

export const capitalizeFirstOfSentence = (text: string) =>
  upperCase(text.charAt(0)) + lowerCase(text.slice(1));

/** Chinese, Japanese and Korean letters fill a square; Latin ones are narrower and lower. */
export const hasSquareLetters = (text = '') => /[\u2e80-\u9fff\uac00-\ud7af]/.test(text);

/** "RoundId" and "round id" give "roundId". */
export const camelize = (text: string) =>
  text
    .replace(/^\w|[A-Z]|\b\w/g, (letter, at) => (at === 0 ? letter.toLowerCase() : letter.toUpperCase()))
    .replace(/\s+/g, '');

// Symbols and emoji; the range holds Japanese syllables and dashes, too.
const SYMBOLS = /[©®\u2000-\u3300\u{1F000}-\u{1FBFF}]/gu;

/** Usernames travel and show with the code of each symbol in its place. */
export function emojiToCodePoint(text: string): string;
export function emojiToCodePoint(text: string | null | undefined): string | null | undefined;
export function emojiToCodePoint(text: string | null | undefined) {
  return text?.replace(SYMBOLS, (symbol) => symbol.codePointAt(0)?.toString(16) ?? symbol);
}

/** True for anything but plain letters and digits; such names need the font that has every script. */
export const containsNonEnglishCharacters = (text: string) => /[^A-Za-z0-9]/.test(text);

/** Encodes a part of an address. Half an emoji, which has no encoding, stays as it is. */
export const encodeURIString = (text: string | number) =>
  Array.from(String(text), (character) =>
    /^[\uD800-\uDFFF]$/.test(character) ? character : encodeURIComponent(character),
  ).join('');

export const getNumberDigitsOnly = (text: string) => text.replace(/[^0-9]/g, '');
