import { useEffect, useEffectEvent, useState } from 'react';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { appStore } from '@/domain/atoms/appStore';
import { userDataStateAtom } from '@/domain/atoms/user';
import type {
  PrizeDrawUserViewAggregate,
  RedeemTicketsDTO,
  UserPrizeDrawTicket,
} from '@/domain/records/prize';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { AnalyticEventName } from '@/services/AnalyticEventName';
import { errorRecord } from '@/services/errorRecord';
import { inTime } from '@/services/inTime';
import { tellAccount } from '@/services/justTold';
import { checkNotificationsPermission } from '@/services/permissionPrompts';
import { StorageHelper } from '@/services/storage';
import { UserPrizeDrawEntriesAPI } from '@/services/UserPrizeDrawEntriesAPI';
import { tellTickets } from '@/services/useInventory';
import { trackEvent } from '@/services/useTrackAnalyticEvent';
import { entriesIn } from '@/shell/evidence';
import { latePaymentsAtom, pay, UnconfirmedPayment } from '@/shell/payments';
import { SoundId, Sounds } from '@/ui/Sounds';
import { useOneAtATime } from '@/ui/useOneAtATime';
import { useSoundPlayer } from '@/ui/useSoundPlayer';
import { aboutDraw } from './usePrizeDraw';

const log = new ZbqLogger('PrizeDrawModal');
/** The entry is made; its news may not keep the player waiting longer. */
const LONGEST_FOLLOW_UP_MS = 5000;

const afterwards = (work: Promise<unknown>) =>
  inTime(work, LONGEST_FOLLOW_UP_MS).catch((error) => log.warn(errorRecord(error)));

type Setting = {
  prizeDrawId: string;
  draw: PrizeDrawUserViewAggregate | undefined;
  ticket: UserPrizeDrawTicket | undefined;
  fetchDraw: () => Promise<PrizeDrawUserViewAggregate | undefined>;
  refreshTickets: () => Promise<unknown>;
  setErrorKey: (key?: ServerTextKey) => void;
  setRequestNotifications?: (isWanted: boolean) => void;
};

/** Spends tickets on a draw, one entry at a time, whoever starts it. */
export function useDrawEntry({
  prizeDrawId,
  draw,
  ticket,
  fetchDraw,
  refreshTickets,
  setErrorKey,
  setRequestNotifications,
}: Setting) {
  const { playSound } = useSoundPlayer();
  const { run, isRunning } = useOneAtATime();
  const [isEntered, setIsEntered] = useState(false);
  const [amount, setAmount] = useState(1);

  /** Gives what went wrong, if anything did. Only this request decides. */
  const redeem = async (body: RedeemTicketsDTO, left: number) => {
    const purchase = {
      what: `${body.quantity} in ${prizeDrawId}`,
      success: appStore.get(serverTextDictAtom)[ServerTextKey.SUCCESSFULLY_ENTERED_PRIZE_DRAW],
      evidence: entriesIn(prizeDrawId),
      amount: body.quantity,
    };
    try {
      const outcome = await pay(purchase, UserPrizeDrawEntriesAPI.redeemTickets(body));
      if (outcome === 'paid') tellTickets(body.userPrizeDrawTicketId, left);
      return undefined;
    } catch (error) {
      log.warn(errorRecord(error));
      // Tickets and entries stand in the form.
      return error instanceof UnconfirmedPayment
        ? ServerTextKey.LONG_PURCHASE_ERROR_TEXT
        : ServerTextKey.ERROR_ENTERING_PRIZE_DRAW;
    }
  };

  const askForNotifications = async (knowsDraws: boolean) => {
    const { enabled } = await checkNotificationsPermission();
    setRequestNotifications?.(
      !enabled && knowsDraws && StorageHelper.getPrizeDrawNotificationPrompted() !== true,
    );
    StorageHelper.setPrizeDrawNotificationPrompted(true);
  };

  const fetchNews = () => Promise.all([refreshTickets(), fetchDraw()].map(afterwards));
  const endDoubt = useEffectEvent(() => {
    setErrorKey(undefined);
    void fetchNews();
  });
  useEffect(() => appStore.sub(latePaymentsAtom, () => endDoubt()), []);

  /** Tells whether the player is in the draw now; undefined when another entry still runs. */
  const enter = () =>
    run(async () => {
      void playSound(Sounds[SoundId.TabClick]);
      setErrorKey(undefined);
      const kind = ticket?.prizeDrawTicketId;
      if (!kind || amount < 1 || amount > (ticket.quantity ?? 0)) {
        setErrorKey(ServerTextKey.NOT_ENOUGH_TICKETS);
        return false;
      }
      const knowsDraws = !!appStore.get(userDataStateAtom)?.user?.isPrizeDrawTutorialComplete;
      const userId = ticket.userId ?? '';
      // The first one is a present.
      const left = (ticket.quantity ?? 0) - amount + (knowsDraws ? 0 : 1);
      const body = { userPrizeDrawTicketId: kind, quantity: amount, prizeDrawId, userId };
      const failure = await redeem(body, left);
      // In doubt it stays: with another amount the next try would be another entry.
      if (failure !== ServerTextKey.LONG_PURCHASE_ERROR_TEXT) setAmount(1);
      if (failure) {
        // Before the news: meanwhile the entry may turn out to be made, which takes this back.
        setErrorKey(failure);
        // What was refused may have been spent elsewhere.
        await fetchNews();
        return false;
      }
      tellAccount({ isPrizeDrawTutorialComplete: true });
      void fetchNews();
      void trackEvent(AnalyticEventName.PrizeDraw_EnterDraw, {
        ...(draw && aboutDraw(draw)),
        prizeDrawTicketId: kind,
        prizeDrawTicketName: ticket.prizeDrawTicket?.name,
        numberOfEntries: amount,
      });
      void playSound(Sounds[SoundId.ClaimReward]);
      setIsEntered(true);
      await afterwards(askForNotifications(knowsDraws));
      return true;
    });

  return {
    enter,
    isEntering: isRunning,
    isEntered,
    enterAgain: () => setIsEntered(false),
    amount,
    setAmount,
  };
}
