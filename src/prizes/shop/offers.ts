import type { PurchasablePrize } from '@/domain/records/prize';
import type { Country } from '@/domain/records/user';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { numberWithCommas } from '@/domain/utils/numbers';
import { lowerCase } from '@/domain/utils/text';

const FLAGS_ON_TILE = 2;

/** Where a prize can be had, the phone's own country first. */
function countriesOf({ prize }: PurchasablePrize, region: string) {
  const codes = prize?.availableCountries ?? [];
  return codes.includes(region) ? [region, ...codes.filter((code) => code !== region)] : codes;
}

const flagIn = (countries: readonly Country[]) => (code: string) =>
  countries.find(({ countryCode }) => countryCode === code)?.countryFlagEmoji || [];

export const allFlags = (item: PurchasablePrize, countries: readonly Country[], region: string) =>
  countriesOf(item, region).flatMap(flagIn(countries)).join(' ');

/** The first flags, and how many countries there are beyond. */
export function fewFlags(item: PurchasablePrize, countries: readonly Country[], region: string) {
  const codes = countriesOf(item, region);
  const more = codes.length - FLAGS_ON_TILE;
  const flags = codes.slice(0, FLAGS_ON_TILE).flatMap(flagIn(countries));
  return [...flags, ...(more > 0 ? [`+${more}`] : [])].join(' ');
}

/** The price on a tile, or between how many one can choose. */
export function priceText(texts: Record<ServerTextKey, string>, { pricingOptions }: PurchasablePrize) {
  const [option, ...others] = pricingOptions ?? [];
  if (!option) return '';
  if (others.length) return `${others.length + 1} ${lowerCase(texts[ServerTextKey.OPTIONS])}`;
  const { pointPrice, tokenPrice } = option;
  if (pointPrice != null) return `${numberWithCommas(pointPrice)} ${texts[ServerTextKey.POINTS]}`;
  if (tokenPrice != null) return `${numberWithCommas(tokenPrice)} ${texts[ServerTextKey.TOKENS]}`;
  return `1 ${lowerCase(texts[ServerTextKey.OPTION])}`;
}
