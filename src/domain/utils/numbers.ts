import { writing } from './writing';

/** Germans swap comma and full stop: to them, 10,000 points are ten. */
const asWritten = (english: string) =>
  writing.isGerman ? english.replace(/[.,]/g, (mark) => (mark === '.' ? ',' : '.')) : english;

/** With one digit after the point, also if it is 0. */
export const withOneDecimal = (value: number) => asWritten(value.toFixed(1));

const oneDecimal = (value: number) => asWritten(value.toFixed(1).replace('.0', ''));

/** 1234567 gives "1.2M"; below a thousand the number stays a number. */
export function abbreviateNumber(value: number) {
  if (value >= 1e9) return `${oneDecimal(value / 1e9)}G`;
  if (value >= 1e6) return `${oneDecimal(value / 1e6)}M`;
  if (value >= 1e3) return `${oneDecimal(value / 1e3)}K`;
  return value;
}

export function numberWithCommas(value: number) {
  const [whole = '', ...fraction] = String(value).split('.');
  return asWritten([whole.replace(/\B(?=(\d{3})+(?!\d))/g, ','), ...fraction].join('.'));
}

/** Rounds to a whole number first, halves away from zero. */
export const numberWithCommasFixed = (value: number) =>
  numberWithCommas(Math.sign(value) * Math.round(Math.abs(value)));

/** "st", "nd", "rd" or "th"; in German a full stop. */
export function getOrdinalForNumber(value: number) {
  if (writing.isGerman) return '.';
  const tens = Math.floor((value % 100) / 10);
  if (value < 0 || tens === 1) return 'th';
  return ['th', 'st', 'nd', 'rd'][value % 10] ?? 'th';
}

export const getNumberWithOrdinal = (value: number) => `${value}${getOrdinalForNumber(value)}`;

/** A whole number from `first` up to `first + span`, both included. */
export const getRandomNumber = (first: number, span: number) =>
  Math.floor(Math.random() * (span + 1)) + first;
