/*
 * Runs a sheet that offers token packs: it fetches and prices the offer on opening, buys a pack
 * through the phone's shop and waits for the backend's verdict. The purchase arrives through the
 * shared successfulPurchaseAtom, the verdict through the hub, and either may come first. Success
 * needs the purchase plus a good verdict, or five seconds without one; a failure shows an error
 * that later closes the sheet. Opening the sheet and each new buy wipe the purchase, verdict and
 * errors left from before.
 */
import { useAtom } from 'jotai';
import { useCallback, useEffect, useEffectEvent, useRef, useState } from 'react';
import { ConnectionHubEventType } from '@/domain/AppEventBus';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { appStore } from '@/domain/atoms/appStore';
import { purchaseTransactionErrorAtom, successfulPurchaseAtom } from '@/domain/atoms/store';
import { GetProductsDTOSuggestionTypeLocal } from '@/domain/LocalEnums';
import type { FailedTransaction, GetProductsDTO, VerifiedTransaction } from '@/domain/records/product';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { useConnectionHub } from '@/realtime/useSignalRHub';
import { AnalyticEventName } from '@/services/AnalyticEventName';
import { errorRecord } from '@/services/errorRecord';
import { inTime } from '@/services/inTime';
import { ProductsAPI } from '@/services/ProductsAPI';
import { HttpError } from '@/services/rest';
import { trackEvent } from '@/services/useTrackAnalyticEvent';
import { useOneAtATime } from '@/ui/useOneAtATime';
import { phoneShop } from '../purchases/phoneShop';
import { type PricedProduct, priceProducts } from '../purchases/products';

const log = new ZbqLogger('RechargeTokensModal');
/** How long the hub may take to confirm, and how long an error stays. */
const PATIENCE_MS = 5000;

/** The backend's answer when the player already has what was asked for. */
const BALANCE_CHANGED = 'ProductsController-E205';

export type RechargeCloseReason = 'purchase-success' | 'refetch-user-currency';

type Options = {
  visible: boolean;
  tokensRequested?: number;
  roundId?: string;
  getProductsDTO?: GetProductsDTO;
  onClose: (reason?: RechargeCloseReason) => void;
};

async function fetchOffer(request: GetProductsDTO) {
  const { data } = await ProductsAPI.getSuggestedProductsByPlatformAndDTO(request);
  const products = data ?? [];
  // The phone's shop hands out free packs, too.
  const ids = products.flatMap(({ appStoreProductId }) => appStoreProductId || []);
  // Without ids the shop isn't asked. priceProducts then drops the packs the shop should sell and
  // keeps the others with an empty price.
  return priceProducts(products, ids.length ? await phoneShop.products(ids) : []);
}

/**
 * The || fallbacks catch 0 and empty strings as well as missing fields, so a price of 0 goes out
 * as -1.
 */
const reportSuccess = (roundId: string | undefined, transaction: VerifiedTransaction = {}) =>
  trackEvent(AnalyticEventName.RechargeTokens_PurchaseSuccess, {
    roundId,
    quantity: transaction.quantity || -1,
    productId: transaction.productId || 'n/a',
    transactionPlatform: transaction.transactionPlatform || -1,
    createdDate: transaction.transactionDate || new Date().toISOString(),
    localizedPrice: transaction.localizedPrice || -1,
    price: transaction.price || -1,
    priceCAD: transaction.priceCAD || -1,
  });

export function useRecharge({ visible, tokensRequested = 0, roundId, getProductsDTO, onClose }: Options) {
  const [purchase, setPurchase] = useAtom(successfulPurchaseAtom, { store: appStore });
  const [handOverError, setHandOverError] = useAtom(purchaseTransactionErrorAtom, { store: appStore });
  const [rows, setRows] = useState<PricedProduct[]>();
  const [hasNoOffer, setHasNoOffer] = useState(false);
  const [attempt, setAttempt] = useState(0);
  /** Closes the sheet after a while. */
  const [error, setError] = useState<{ text: string }>();
  /** What the hub said about the purchase. In the end it is done, until the sheet opens anew. */
  const [verdict, setVerdict] = useState<'failed' | 'done' | VerifiedTransaction>();
  const { run, isRunning } = useOneAtATime();

  // A ref, since buy looks at it after waiting for the shop, when the visible it closed over may
  // be out of date.
  const isVisible = useRef(visible);
  const begin = useCallback(() => {
    setError(undefined);
    setVerdict(undefined);
    setPurchase(undefined);
    setHandOverError('');
  }, [setPurchase, setHandOverError]);
  useEffect(() => {
    isVisible.current = visible;
    if (visible) begin();
    return () => {
      isVisible.current = false;
    };
  }, [visible, begin]);

  const close = useEffectEvent(onClose);
  const makeRequest = useEffectEvent(
    (): GetProductsDTO =>
      getProductsDTO ?? {
        suggestionType: GetProductsDTOSuggestionTypeLocal.ClosestForRequestedTokens,
        tokensRequested,
        maxProductsCount: 3,
      },
  );
  // biome-ignore lint/correctness/useExhaustiveDependencies: another amount or another attempt asks again
  useEffect(() => {
    if (!visible) return;
    // Belongs to this run alone: once the sheet closes or the amount changes, a late answer is
    // dropped.
    let wanted = true;
    setHasNoOffer(false);
    inTime(fetchOffer(makeRequest())).then(
      (offer) => {
        if (!wanted) return;
        // Until here the rows of the previous offer stay, and a failure leaves them in place too.
        setRows(offer);
        setHasNoOffer(offer.length === 0);
      },
      (failure) => {
        log.warn('no offer', errorRecord(failure));
        if (!wanted) return;
        if (failure instanceof HttpError && failure.body.errorCode === BALANCE_CHANGED) {
          close('refetch-user-currency');
        } else setHasNoOffer(true);
      },
    );
    return () => {
      wanted = false;
    };
  }, [visible, tokensRequested, attempt]);

  const succeed = useEffectEvent(() => {
    // Answered or taken back meanwhile.
    if (!appStore.get(successfulPurchaseAtom)) return;
    // Cleared first, so that a second call stops at the check above.
    setPurchase(undefined);
    setVerdict('done');
    close('purchase-success');
    // verdict is still this render's value despite the setVerdict above. When the timer got here
    // there is no transaction, and the report goes out with its fallbacks.
    void reportSuccess(roundId, typeof verdict === 'string' ? undefined : verdict);
  });
  useEffect(() => {
    if (!visible || !purchase) return;
    // The failure may have come before the purchase or after it; dropping the purchase ends the
    // waiting either way.
    if (verdict === 'failed') setPurchase(undefined);
    else if (verdict) succeed();
    else {
      const timer = setTimeout(() => {
        log.warn('recharge fallback verified');
        succeed();
      }, PATIENCE_MS);
      // A verdict within the five seconds reruns the effect, which stops this timer and settles at
      // once.
      return () => clearTimeout(timer);
    }
  }, [visible, purchase, verdict, setPurchase]);

  // Each setError makes a new object, so even the same text twice restarts the countdown; begin
  // removes the error and with it the timer.
  useEffect(() => {
    if (!visible || !error) return;
    const timer = setTimeout(() => close(), PATIENCE_MS);
    return () => clearTimeout(timer);
  }, [visible, error]);

  // done counts too: succeed has already cleared the purchase, and without it this would drop to
  // false while the sheet is closing.
  const isVerifying = purchase !== undefined || verdict === 'done';
  const isBuying = isRunning || isVerifying;
  const fail = useEffectEvent((failure: FailedTransaction) => {
    // Failures from the hub count only while the sheet is open and a purchase is under way.
    if (!visible || !isBuying) return;
    setVerdict('failed');
    setError({ text: appStore.get(serverTextDictAtom)[ServerTextKey.PURCHASE_VERIFY_ERROR] });
    void trackEvent(AnalyticEventName.RechargeTokens_PurchaseFail, { roundId, error: failure });
  });
  useConnectionHub({
    subscriptions: {
      [ConnectionHubEventType.broadcastSuccessfulTransaction]: setVerdict,
      [ConnectionHubEventType.broadcastFailedTransaction]: (failure) => fail(failure),
    },
  });

  const buy = ({ product }: PricedProduct) =>
    run(async () => {
      begin();
      const outcome = await phoneShop.buy(product.appStoreProductId ?? '');
      // Only a refusal sets an error here, and none is set once the sheet has closed.
      if (outcome.status !== 'refused' || !isVisible.current) return;
      const text = outcome.message || appStore.get(serverTextDictAtom)[ServerTextKey.PURCHASE_ERROR_TEXT];
      setError({ text });
    });

  return {
    rows,
    hasNoOffer,
    reload: () => setAttempt((count) => count + 1),
    buy,
    isBuying,
    isVerifying,
    handOverError,
    error: error?.text,
  };
}
