/*
 * Buys one prize at one chosen pricing option and answers with a text to show, or with undefined
 * once it is paid. The player's country is checked first, so a prize that can't be had there never
 * gets as far as a payment. A failed payment is logged, sets off a new fetch of the shop and of
 * the player's data, and becomes a text instead of an exception. Where that text appears is up to
 * the caller.
 */
import { serverTextDictAtom } from '@/domain/atoms/app';
import { appStore } from '@/domain/atoms/appStore';
import { userDataStateAtom, userPointsAtom } from '@/domain/atoms/user';
import type { PricingOptionDisplay, Prize } from '@/domain/records/prize';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { fillText } from '@/domain/serverText';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { AnalyticEventName } from '@/services/AnalyticEventName';
import { errorRecord } from '@/services/errorRecord';
import { PurchasablePrizesAPI } from '@/services/PurchasablePrizesAPI';
import { getUserDataState } from '@/services/useGetUserDataState';
import { trackEvent } from '@/services/useTrackAnalyticEvent';
import { redeemedPrizes } from '@/shell/evidence';
import { pay, UnconfirmedPayment } from '@/shell/payments';
import { isAvailableIn } from '../prizeRules';
import { fetchPrizes } from '../shop/useGetPrizes';

const log = new ZbqLogger('PrizeVerificationBottomModal');

export type Redemption = {
  prizeToRedeem: Prize;
  purchasablePrizeId: string;
  selectedPricing: PricingOptionDisplay;
};

/** Buys a prize of the shop. Gives what the player reads if it is not theirs, or nothing. */
export async function redeemPrize({ prizeToRedeem, purchasablePrizeId, selectedPricing }: Redemption) {
  const texts = appStore.get(serverTextDictAtom);
  const country = appStore.get(userDataStateAtom)?.user?.countryCode;
  // Without a country, availability can't be judged, so the purchase ends here before anything is
  // paid.
  if (!country) return texts[ServerTextKey.UNABLE_TO_DETERMINE_PRIZE_TXT];
  if (!isAvailableIn(prizeToRedeem, country)) return texts[ServerTextKey.SORRY_PRIZE_NOT_AVAILABLE_TXT];

  const { id, name, tokenPrice, pointPrice } = selectedPricing;
  // Where both are taken, points go first.
  const isPaidInPoints = pointPrice != null && appStore.get(userPointsAtom) >= pointPrice;
  // Only one currency is ever set: with a pointPrice of 400, a player with 500 points gets
  // `points: 400`, and one with 300 gets `tokens: tokenPrice`.
  const purchase = {
    what: `prize ${purchasablePrizeId} ${id}`,
    success: fillText(texts[ServerTextKey.SUCCESSFULLY_REDEEMED_TXT], name ?? ''),
    ...(isPaidInPoints ? { points: pointPrice } : { tokens: tokenPrice }),
    evidence: redeemedPrizes,
  };
  try {
    await pay(purchase, PurchasablePrizesAPI.purchase(purchasablePrizeId, id));
  } catch (failure) {
    log.error(errorRecord(failure));
    // What was refused may cost more by now, or be gone.
    void fetchPrizes();
    void getUserDataState();
    // An unconfirmed payment brings its own message; any other failure gets the general text that
    // points to support.
    return failure instanceof UnconfirmedPayment
      ? failure.message
      : texts[ServerTextKey.UNABLE_REDEEM_PRIZE_CONTACT_SUPPORT];
  }
  void trackEvent(AnalyticEventName.PrizeShop_Purchase, {
    prizeId: purchasablePrizeId,
    purchasablePrizeId,
    prizeName: name,
    pointPrice,
  });
  return undefined;
}
