import { numberWithCommas, withOneDecimal } from '@/domain/utils/numbers';

const UNITS = ['', 'K', 'M', 'B', 'T'];

/** One decimal, cut and never rounded up: nobody has two million before the last one has come. */
export function formatToUnits(value: number) {
  const magnitude = Math.floor(Math.log10(Math.abs(value)) / 3);
  const index = Math.min(Math.max(magnitude, 0), UNITS.length - 1);
  const tenths = Math.floor((value * 10) / 1000 ** index);
  return `${withOneDecimal(tenths / 10)}${UNITS[index]}`;
}

export const formatBalance = (value: number) =>
  value > 999_999 ? formatToUnits(value) : numberWithCommas(value);
