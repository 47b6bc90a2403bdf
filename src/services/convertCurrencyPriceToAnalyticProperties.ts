import type { CurrencyPrice } from '@/domain/records/round';

/** Sums a round's fees by currency and source, as in `currencyType1Source0`. */
export function convertCurrencyPriceToAnalyticProperties(prices?: readonly CurrencyPrice[] | null) {
  const sums: Record<string, number> = {};
  for (const { currencyType, source, amount } of prices ?? []) {
    const name = `currencyType${currencyType}Source${source}`;
    sums[name] = (sums[name] ?? 0) + (amount ?? 0);
  }
  return sums;
}
