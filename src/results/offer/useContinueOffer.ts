import { useCallback, useEffect, useRef, useState } from 'react';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { appStore } from '@/domain/atoms/appStore';
import { userTokensAtom } from '@/domain/atoms/user';
import { ExtendRoundContinueDTOExtensionReasonLocal, UserCurrencyTypeLocal } from '@/domain/LocalEnums';
import type { RoundContinueOffer } from '@/domain/records/round';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { errorRecord } from '@/services/errorRecord';
import { inTime } from '@/services/inTime';
import { RoundContinuesAPI } from '@/services/RoundContinuesAPI';
import { HttpError } from '@/services/rest';
import { getUserDataState } from '@/services/useGetUserDataState';

const log = new ZbqLogger('RoundContinueDropDown');

const OFFER_HAS_EXPIRED = 'RoundContinueService-AcceptRoundContinueOffer-E04';
const MESSAGE_MS = 3000;
const SLIDE_MS = 1000;
/** The offer runs meanwhile, so nothing but the acceptance itself gets more time. */
const SHORT_PATIENCE_MS = 8000;

type Dismissal = { slidesAfterMs: number; endsAfterMs: number; hasExpired?: boolean };

const dismissals = {
  closed: { slidesAfterMs: 0, endsAfterMs: SLIDE_MS },
  flungAway: { slidesAfterMs: 0, endsAfterMs: 3000 },
  failed: { slidesAfterMs: MESSAGE_MS, endsAfterMs: MESSAGE_MS + SLIDE_MS },
  expired: { slidesAfterMs: MESSAGE_MS, endsAfterMs: MESSAGE_MS + SLIDE_MS, hasExpired: true },
} as const satisfies Record<string, Dismissal>;

export type OfferOptions = {
  roundContinueOffer: RoundContinueOffer;
  /** The finished round, which the offer belongs to. */
  roundId: string;
  /** Called with null when the panel has gone. */
  setRoundContinueOffer: (offer: null) => void;
  /** Refuses the offer. Never rejects. */
  removeRoundContinueOffer: (roundId: string) => Promise<void>;
  setProceedToRound: (isProceeding: boolean) => void;
  /** Connects what the next round needs, before anything is paid. */
  startHubs?: () => Promise<void>;
  stopHubsAndCleanup?: () => Promise<void>;
  /** Accepts the offer in place of the plain request, and looks by itself for what an unanswered one led to. */
  accept?: (isStillWaiting: () => boolean) => Promise<unknown>;
  /** Leads the player on after the acceptance. */
  onOfferAcceptance?: () => Promise<void>;
  /** An acceptance may count although its answer was lost: answers whether the player was led to a running round. */
  findStartedRound?: () => Promise<boolean>;
};

/** Past the first one the player pays: with tokens, or for them. */
type Stage = 'offering' | 'extending' | 'buying' | 'starting';

type Motion = { slideAway: () => void; comeBack: () => void };

/** The life of one offer, from its appearance to the next round or its refusal. */
export function useContinueOffer(options: OfferOptions, { slideAway, comeBack }: Motion) {
  const { roundContinueOffer, roundId } = options;
  const { currencyAmountToBeConsumed, currencyTypeToBeConsumed } =
    roundContinueOffer.continueOffer?.offerPricingDTO ?? {};
  const price = currencyAmountToBeConsumed ?? 0;

  const [error, setError] = useState('');
  const [hasExpired, setHasExpired] = useState(false);
  const [hasPurchased, setHasPurchased] = useState(false);
  const [stage, setStage] = useState<Stage>('offering');
  // What is drawn is a render late, and a second tap is not.
  const stageNow = useRef<Stage>('offering');
  const enter = (next: Stage) => {
    stageNow.current = next;
    setStage(next);
  };

  const isGone = useRef(false);
  const isExtended = useRef(false);
  const due = useRef<Dismissal>(undefined);
  const timers = useRef<ReturnType<typeof setTimeout>[]>([]);
  const stopTimers = useCallback(() => {
    for (const timer of timers.current.splice(0)) clearTimeout(timer);
  }, []);
  useEffect(() => {
    isGone.current = false;
    return () => {
      isGone.current = true;
      stopTimers();
    };
  }, [stopTimers]);

  const dismiss = (dismissal: Dismissal) => {
    if (stageNow.current !== 'offering' || isGone.current) return;
    stopTimers();
    due.current = dismissal;
    const remove = () => {
      options.setRoundContinueOffer(null);
      void options.removeRoundContinueOffer(roundId);
    };
    timers.current.push(
      setTimeout(slideAway, dismissal.slidesAfterMs),
      setTimeout(remove, dismissal.endsAfterMs),
    );
    if (dismissal.hasExpired) timers.current.push(setTimeout(() => setHasExpired(true), 1000));
  };

  /** Back to the offer, or on with its end where that had begun. */
  const release = () => {
    enter('offering');
    options.setProceedToRound(false);
    if (due.current) dismiss(due.current);
  };

  const fail = (key: ServerTextKey) => {
    setError(appStore.get(serverTextDictAtom)[key]);
    due.current = dismissals.failed;
    release();
  };

  const isStillWaiting = () => !isGone.current && stageNow.current === 'starting';
  const startRound = async () => {
    enter('starting');
    try {
      await inTime(options.startHubs?.() ?? Promise.resolve());
      if (isGone.current) return;
      // What an unanswered one led to is looked for below, on the way to it.
      const accept = () =>
        RoundContinuesAPI.acceptRoundContinueOffer(roundId, isStillWaiting).settle(async () => false, {
          trustsFirstLook: true,
        });
      await (options.accept?.(isStillWaiting) ?? accept());
      await options.onOfferAcceptance?.();
    } catch (failure) {
      log.error('Error starting the round', errorRecord(failure));
      if (isGone.current || (await options.findStartedRound?.())) return;
      // A hub that can't be reached takes long to close, too, which the player need not wait for.
      options.stopHubsAndCleanup?.().catch((left) => log.error('Error stopping the hubs', errorRecord(left)));
      const isTooLate = failure instanceof HttpError && failure.body.errorCode === OFFER_HAS_EXPIRED;
      fail(isTooLate ? ServerTextKey.ROUND_CONTINUE_OFFER_EXPIRED : ServerTextKey.ERROR_STARTING_ROUND);
    }
  };

  /** The sheet opens on a longer offer only: no purchase is under way when the offer turns out to be lost. */
  const buyTokens = async () => {
    enter('extending');
    try {
      if (!isExtended.current) {
        const extensionReason = ExtendRoundContinueDTOExtensionReasonLocal.TokenPurchase;
        const extension = RoundContinuesAPI.extendRoundContinueOffer({ roundId, extensionReason });
        await inTime(extension, SHORT_PATIENCE_MS);
        isExtended.current = true;
      }
      enter('buying');
    } catch (failure) {
      log.error('Error when extending the offer', errorRecord(failure));
      if (!isGone.current) fail(ServerTextKey.ROUND_CONTINUE_ERROR_CLAIMING);
    }
  };

  const playAgain = async () => {
    if (stageNow.current !== 'offering' || isGone.current) return;
    stopTimers();
    comeBack();
    options.setProceedToRound(true);
    const isPaidInTokens = currencyTypeToBeConsumed === UserCurrencyTypeLocal.Tokens;
    const isCovered = !isPaidInTokens || appStore.get(userTokensAtom) >= price;
    await (isCovered ? startRound() : buyTokens());
  };

  // The sheet reports again once it has slid away.
  const closeRechargeModal = async (reason?: string) => {
    if (stageNow.current !== 'buying') return;
    if (reason === 'purchase-success') {
      enter('starting');
      setHasPurchased(true);
      await inTime(getUserDataState(), SHORT_PATIENCE_MS).catch((failure) => log.warn(errorRecord(failure)));
      if (!isGone.current) await startRound();
    } else if (!reason || reason === 'refetch-user-currency') {
      // The backend knows of more tokens than were missing here.
      if (reason) void getUserDataState();
      release();
    }
  };

  return {
    price,
    stage,
    error,
    hasExpired,
    hasPurchased,
    playAgain,
    closeRechargeModal,
    close: () => dismiss(dismissals.closed),
    flingAway: () => dismiss(dismissals.flungAway),
    expire: () => dismiss(dismissals.expired),
  };
}
