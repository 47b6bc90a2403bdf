import type { PurchasablePrize } from '@/domain/records/prize';
import { rest } from './rest';

export const PurchasablePrizesAPI = {
  getAllPurchasablePrizes: (countryCodes: string[]) =>
    rest.get<PurchasablePrize[] | null>(`/purchasable-prizes?countryCodesCsv=${countryCodes.join(',')}`),
  purchase: (purchasablePrizeId: string, pricingOptionId: string) =>
    rest.post<unknown>(
      `/purchasable-prizes/purchase/${encodeURIComponent(purchasablePrizeId)}?pricingOptionId=${encodeURIComponent(pricingOptionId)}`,
    ),
};
