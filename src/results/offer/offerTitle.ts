/*
 * Picks an offer's title from a ranked list of conditions, looks its text up in the server's
 * dictionary and spells it in the way that belongs to it. An offer without any advantage, or none
 * at all, gets the plain title.
 */
import type { ServerTextDict } from '@/domain/defaultServerText';
import type { RoundContinueOffer } from '@/domain/records/round';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { capitalizeEachWord, upperCase } from '@/domain/utils/text';

/**
 * For texts whose capitals must stay as the dictionary has them.
 */
const asItIs = (text: string) => text;

/** The strongest thing that can be said of the offer. */
export function offerTitle({ continueOffer }: RoundContinueOffer, texts: ServerTextDict) {
  const { isMegaOffer, includesPriorityQueue, extendsQueue, offerPricingDTO } = continueOffer ?? {};
  // The order is the ranking, and the first row that holds wins. Combinations must stand above
  // their single parts: with isMegaOffer on top, the fast lane would never be mentioned.
  const titles = [
    [isMegaOffer && includesPriorityQueue, ServerTextKey.MEGA_OFFER_FAST_LANE, upperCase],
    [isMegaOffer, ServerTextKey.MEGA_OFFER, upperCase],
    [extendsQueue && includesPriorityQueue, ServerTextKey.EXCLUSIVE_SPOT_FAST_LANE, asItIs],
    [extendsQueue, ServerTextKey.EXCLUSIVE_SPOT, capitalizeEachWord],
    [includesPriorityQueue, ServerTextKey.SPECIAL_OFFER_FAST_LANE, capitalizeEachWord],
    [offerPricingDTO?.nonSalePricingDisplayText, ServerTextKey.SPECIAL_OFFER, capitalizeEachWord],
    [true, ServerTextKey.ROUND_CONTINUE_NO_SPECIAL_OFFER_TITLE, asItIs],
  ] as const;
  // The last row holds for every offer, so the fallback is there for the type checker. Its index
  // must follow when rows are added or removed.
  const [, key, spell] = titles.find(([holds]) => holds) ?? titles[6];
  return `${spell(texts[key])}!`;
}
