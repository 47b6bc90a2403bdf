import { BoostUsageTypeLocal } from '@/domain/LocalEnums';
import type { BoostOfferDTO, MultiplayerPricingDTO } from '@/domain/records/multiplayer';

const PER_ROW = 3;
const isHybrid = ({ boost }: BoostOfferDTO) => boost?.usageType === BoostUsageTypeLocal.Hybrid;
const comesLast = (offer: BoostOfferDTO) => isHybrid(offer) && !offer.boost?.isManualUse;

/** Those to choose, then those at work by themselves, of which the tall cards come last. */
export const orderPowerUps = (pricing: MultiplayerPricingDTO | undefined) => [
  ...(pricing?.boostOffers ?? []),
  ...[...(pricing?.automaticBoosts ?? [])].sort((one, other) => +comesLast(one) - +comesLast(other)),
];

/** A card with uses and time left needs more room, and the others of its row grow with it. */
export function powerUpHeight(offers: BoostOfferDTO[], index: number) {
  const start = index - (index % PER_ROW);
  return offers.slice(start, start + PER_ROW).some(isHybrid) ? 175 : 125;
}
