import { useEffect, useEffectEvent } from 'react';
import { appStore } from '@/domain/atoms/appStore';
import { isStillPlayer } from '@/domain/atoms/isStillPlayer';
import { signedInUserIdAtom, userIdAtom, userPointsAtom, userTokensAtom } from '@/domain/atoms/user';
import type { Payment, Purchase } from '@/domain/records/payment';
import { MyColors } from '@/domain/Theme';
import { lookAtAccount } from '@/services/accountChanges';
import { type FinalRequest, findOut } from '@/services/final';
import { inTime } from '@/services/inTime';
import { PrizeDrawsAPI } from '@/services/PrizeDrawsAPI';
import { isLost, isPlainRefusal, isRefusal } from '@/services/rest';
import { StorageHelper } from '@/services/storage';
import { UsersAPI } from '@/services/UsersAPI';
import { getUserDataState } from '@/services/useGetUserDataState';
import { getInventory } from '@/services/useInventory';
import { showToastModal } from '@/ui/showToastModal';
import { useScreenFocused } from '@/ui/useScreenFocused';

/** What a payment waits at most to know how things stand before. */
const NEWS_PATIENCE_MS = 1500;
/** So long the backend may be at it behind a gateway that has given up, or a connection that was lost. */
const LATE_EFFECT_MS = 10_000;
/** What can't be looked up by then keeps nobody from paying any longer. */
const GIVE_UP_MS = 10 * 60_000;

const OTHER_PLAYER = 'Another player has signed in';

const soon = <T>(news: Promise<T>) => inTime(news, NEWS_PATIENCE_MS).catch(() => undefined);
/** The phone's clock may be set back meanwhile. */
const isOver = (sentAt: number, ms: number) => Math.abs(Date.now() - sentAt) >= ms;
const isSame = (one: Payment, other: Payment) => one.userId === other.userId && one.what === other.what;

const isPriced = ({ tokenPrice, pointPrice }: Purchase) => !!(tokenPrice || pointPrice);

function forget(payment: Payment) {
  StorageHelper.setOpenPayments(StorageHelper.getOpenPayments().filter((one) => !isSame(one, payment)));
}

/** Kept from before it goes out: who ends the app while it hangs would pay again after the next start. */
function remember(payment: Payment) {
  forget(payment);
  StorageHelper.setOpenPayments([...StorageHelper.getOpenPayments(), payment]);
}

async function countNow({ count }: Purchase) {
  if (!count) return undefined;
  if (count === 'prizes') {
    const { data } = await UsersAPI.getProfile(appStore.get(userIdAtom) ?? '');
    return data?.redeemedPrizeCount ?? undefined;
  }
  const { data } = await PrizeDrawsAPI.getAggregateById(count.drawId);
  return data?.userEntry?.numEntries ?? 0;
}

async function hasGoneThrough(payment: Payment) {
  const { tokenPrice, pointPrice, counted } = payment;
  const { userCurrency, userPoints } = await lookAtAccount();
  const tokens = payment.tokens - (userCurrency?.currentTotal ?? payment.tokens);
  const points = payment.points - (userPoints ?? payment.points);
  if ((tokenPrice && tokens === tokenPrice) || (pointPrice && points === pointPrice)) return true;
  // Where a reward or a refund came meanwhile, the balance does not tell; one of the same amount leaves it as it was.
  const isUnchanged = isPriced(payment) && tokens === 0 && points === 0;
  const now = await (isUnchanged ? soon(countNow(payment)) : countNow(payment));
  return now !== undefined && counted !== undefined && now > counted;
}

/** Whether it went through; rejects as long as that can't be told. */
async function lookUp(payment: Payment, lostAt = payment.sentAt) {
  if (!isStillPlayer(payment.userId)) throw new Error(OTHER_PLAYER);
  const isPaid = await hasGoneThrough(payment);
  if (!isPaid && !isOver(lostAt, LATE_EFFECT_MS)) throw new Error('It may be under way still');
  forget(payment);
  if (isPaid) void getInventory();
  return isPaid;
}

const screens = new Map<string, () => void>();

/** For where it was paid for: while on show, it tells by itself that this went through after all. */
export function useLatePayment(what: string, show: () => void) {
  const isFocused = useScreenFocused();
  const showNow = useEffectEvent(show);
  useEffect(() => {
    if (!isFocused) return;
    const tell = () => showNow();
    screens.set(what, tell);
    return () => {
      if (screens.get(what) === tell) screens.delete(what);
    };
  }, [what, isFocused]);
}

export const tellPaid = (message: string) =>
  showToastModal({ iconType: 'success', message, color: MyColors.green, timeoutInMs: 6000 });

/** What the player has asked for and not heard of yet. It turns out to be paid for when an earlier payment was. */
type Wish = { purchase: Purchase; isPaid: boolean };
const wishes = new Set<Wish>();

function tell({ what, success }: Payment) {
  const waiting = [...wishes].filter(({ purchase }) => purchase.what === what);
  for (const wish of waiting) wish.isPaid = true;
  if (!waiting.length) (screens.get(what) ?? (() => tellPaid(success)))();
}

/** Finds out about earlier payments: all of them, or those that a wish depends on. */
async function lookUpOpen(wish?: Wish) {
  const userId = appStore.get(signedInUserIdAtom);
  for (const payment of StorageHelper.getOpenPayments().filter((one) => one.userId === userId)) {
    // One balance can't tell of two.
    const isInTheWay =
      wish?.purchase.what === payment.what || (wish && isPriced(payment) && isPriced(wish.purchase));
    if (wish && !isInTheWay) continue;
    const isOld = isOver(payment.sentAt, GIVE_UP_MS);
    // Nobody who pays meanwhile should wait for what may never be learnt.
    const insistMs = !wish && (isOld || wishes.size) ? 0 : undefined;
    const found = await findOut(() => lookUp(payment), { trustsFirstLook: true }, insistMs);
    if (found) tell(payment);
    else if (found === undefined && wish) {
      if (!isOld) throw new Error('An earlier payment is undecided');
      forget(payment);
    }
  }
}

let last: Promise<unknown> = Promise.resolve();

/** A balance tells of one payment at a time. */
function inTurn<T>(work: () => Promise<T>) {
  const mine = last.then(work);
  last = mine.catch(() => {});
  return mine;
}

/** For when the network or the player is back. Never rejects. */
export const lookUpPayments = () => inTurn(() => lookUpOpen());

/**
 * Sends what costs something. If its outcome stays unknown it is remembered, and looked up before anything else is
 * paid: answers "already" if the player has paid for the same before without having heard of it.
 */
export async function pay(purchase: Purchase, request: FinalRequest<unknown>, patienceMs?: number) {
  const userId = appStore.get(userIdAtom) ?? '';
  const wish = { purchase, isPaid: false };
  wishes.add(wish);
  return inTurn(async () => {
    await lookUpOpen(wish).finally(() => wishes.delete(wish));
    if (wish.isPaid) return 'already';
    // A reward that nobody has fetched yet would hide the payment.
    const [counted, account] = await Promise.all([soon(countNow(purchase)), soon(getUserDataState())]);
    if (!isStillPlayer(userId)) throw new Error(OTHER_PLAYER);
    const payment: Payment = {
      ...purchase,
      counted: counted ?? purchase.counted,
      userId,
      tokens: appStore.get(userTokensAtom),
      points: appStore.get(userPointsAtom),
      sentAt: Date.now(),
    };
    // What was known from earlier only would take the payment before for this one.
    const refused = { ...payment, counted, ...(!account && { tokenPrice: 0, pointPrice: 0 }) };
    remember(payment);
    let lostAt: number | undefined;
    const findPaid = (failure: unknown) => {
      // After an answer of its own the backend is at nothing.
      lostAt ??= isRefusal(failure) && !isLost(failure) ? 0 : Date.now();
      return lookUp(isPlainRefusal(failure) ? refused : payment, lostAt);
    };
    try {
      await request.settle(findPaid, { patienceMs, trustsFirstLook: true });
      forget(payment);
      return 'paid';
    } catch (failure) {
      if (isPlainRefusal(failure)) forget(payment);
      throw failure;
    }
  });
}
