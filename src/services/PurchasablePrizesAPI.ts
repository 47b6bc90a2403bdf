import type { PurchasablePrize } from '@/domain/records/prize';
import { final } from './final';
import { rest } from './rest';

export const PurchasablePrizesAPI = {
  getAllPurchasablePrizes: (countryCodes: string[]) =>
    rest.list<PurchasablePrize>(`/purchasable-prizes?countryCodesCsv=${countryCodes.join(',')}`),
  purchase: (purchasablePrizeId: string, pricingOptionId: string) =>
    final.post<unknown>(
      `/purchasable-prizes/purchase/${encodeURIComponent(purchasablePrizeId)}?pricingOptionId=${encodeURIComponent(pricingOptionId)}`,
    ),
};
