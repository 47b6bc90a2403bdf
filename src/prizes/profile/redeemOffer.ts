import type { PricingOptionDisplay } from '@/domain/records/prize';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { fillText } from '@/domain/serverText';
import { numberWithCommas } from '@/domain/utils/numbers';
import { capitalizeEachWord } from '@/domain/utils/text';

type Balance = { points: number; tokens: number };
type Texts = Record<ServerTextKey, string>;

/** What the player can do about a price: where both are taken, points go first and tokens stand in for them. */
export function redeemOffer({ pointPrice, tokenPrice }: PricingOptionDisplay, { points, tokens }: Balance) {
  const hasPoints = pointPrice != null && points >= pointPrice;
  const hasTokens = tokenPrice != null && tokens >= tokenPrice;
  return {
    hasPoints,
    hasTokens,
    takesTokens: tokenPrice != null,
    isDisabled: !hasPoints && tokenPrice == null,
    missingPoints: pointPrice != null && !hasPoints ? pointPrice - points : undefined,
    /** To be bought in the token shop first. */
    missingTokens: !hasPoints && tokenPrice != null && !hasTokens ? tokenPrice - tokens : undefined,
  };
}
type RedeemOffer = ReturnType<typeof redeemOffer>;

export function redeemLabel(texts: Texts, { isDisabled, hasPoints, missingPoints }: RedeemOffer) {
  if (!isDisabled) {
    return capitalizeEachWord(
      texts[hasPoints ? ServerTextKey.REDEEM_WITH_POINTS : ServerTextKey.REDEEM_WITH_TOKENS],
    );
  }
  if (missingPoints === undefined) return texts[ServerTextKey.INSUFFICIENT_FUNDS];
  return fillText(texts[ServerTextKey.POINTS_AWAY_TXT], numberWithCommas(missingPoints));
}

/** Options for tokens only come first, then the cheapest. */
export const orderOptions = (options: readonly PricingOptionDisplay[] | null | undefined) =>
  [...(options ?? [])].sort((a, b) => (a.pointPrice ?? 0) - (b.pointPrice ?? 0));
