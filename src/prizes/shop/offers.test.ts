import { defaultServerText } from '@/domain/defaultServerText';
import type { PurchasablePrize } from '@/domain/records/prize';
import { allFlags, fewFlags, priceText } from './offers';

const countries = ['US', 'CA', 'GB', 'DE'].map((countryCode) => ({
  countryCode,
  countryFlagEmoji: `flag-${countryCode}`,
}));
const soldIn = (...availableCountries: string[]): PurchasablePrize => ({
  id: 'p',
  prize: { availableCountries },
});

test.each([
  [['US', 'CA', 'GB', 'DE'], 'GB', 'flag-GB flag-US +2', 'flag-GB flag-US flag-CA flag-DE'],
  [['US', 'CA'], 'JP', 'flag-US flag-CA', 'flag-US flag-CA'],
  [['DE'], 'GB', 'flag-DE', 'flag-DE'],
  [['FR', 'DE', 'US'], 'GB', 'flag-DE +1', 'flag-DE flag-US'],
  [[], 'GB', '', ''],
])('flags of %s on a phone from %s', (codes, region, few, all) => {
  expect(fewFlags(soldIn(...codes), countries, region)).toBe(few);
  expect(allFlags(soldIn(...codes), countries, region)).toBe(all);
});

test.each([
  ['3 options', [{ pointPrice: 1 }, {}, {}]],
  ['12,500 Points', [{ pointPrice: 12_500, tokenPrice: 9 }]],
  ['9 Tokens', [{ tokenPrice: 9 }]],
  ['1 option', [{}]],
  ['', []],
])('the price reads "%s"', (expected, pricingOptions) => {
  expect(priceText(defaultServerText, { id: 'p', pricingOptions })).toBe(expected);
});
