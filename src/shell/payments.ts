import { atom } from 'jotai';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { appStore } from '@/domain/atoms/appStore';
import { isStillPlayer } from '@/domain/atoms/isStillPlayer';
import { signedInUserIdAtom, userIdAtom, userPointsAtom, userTokensAtom } from '@/domain/atoms/user';
import type { OpenPayment } from '@/domain/records/payment';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyColors } from '@/domain/Theme';
import { numberWithCommas } from '@/domain/utils/numbers';
import { type FinalRequest, findOut } from '@/services/final';
import { inTime } from '@/services/inTime';
import { beginChange } from '@/services/justTold';
import { isPlainRefusal } from '@/services/rest';
import { StorageHelper } from '@/services/storage';
import { followBalance, getUserDataState } from '@/services/useGetUserDataState';
import { showToastModal } from '@/ui/showToastModal';
import { type Evidence, evidenceNamed, knownCount, learnCount, lookAt } from './evidence';

/** The word of a failure can do without the balance. */
const BALANCE_PATIENCE_MS = 1500;
/** A payment that is lost without a count leaves no record, and who may have paid before must not pay again. */
const COUNT_PATIENCE_MS = 10_000;

const soon = <T>(news: Promise<T>, patienceMs: number) => inTime(news, patienceMs).catch(() => undefined);

export type Purchase = Pick<OpenPayment, 'what' | 'success'> & {
  tokens?: number | null;
  points?: number | null;
  evidence: Evidence;
  /** By how much that grows. */
  amount?: number;
};

const openPayments = (userId: string | undefined) =>
  StorageHelper.getOpenPayments().filter((payment) => payment.userId === userId);
const isSame = (one: OpenPayment, other: Pick<OpenPayment, 'userId' | 'what'>) =>
  one.userId === other.userId && one.what === other.what;
const forget = (isOver: (payment: OpenPayment) => boolean) =>
  StorageHelper.setOpenPayments(StorageHelper.getOpenPayments().filter((payment) => !isOver(payment)));

/** Grows with each payment that turns out later to have gone through: until then it was said to be in doubt. */
export const latePaymentsAtom = atom(0);

function tellPaid(message: string) {
  showToastModal({ iconType: 'success', message, color: MyColors.green, timeoutInMs: 6000 });
  appStore.set(latePaymentsAtom, (count) => count + 1);
}

/** Neither a yes nor a no. Its message is for the player. */
export class UnconfirmedPayment extends Error {}

async function describeUnconfirmed({ tokens, points }: Purchase) {
  const account = await soon(getUserDataState(), BALANCE_PATIENCE_MS);
  const texts = appStore.get(serverTextDictAtom);
  const balance = tokens
    ? `${numberWithCommas(appStore.get(userTokensAtom))} ${texts[ServerTextKey.TOKENS]}`
    : points && `${numberWithCommas(appStore.get(userPointsAtom))} ${texts[ServerTextKey.POINTS]}`;
  const text = texts[ServerTextKey.LONG_PURCHASE_ERROR_TEXT];
  return account && balance ? `${text}\n${texts[ServerTextKey.BALANCE]}: ${balance}` : text;
}

const turns = new Map<string, Promise<unknown>>();

/** Whether the count shows a payment. Nobody can tell while another one makes it grow. */
async function isShown(payment: Pick<OpenPayment, 'userId' | 'what'>, evidence: Evidence) {
  const count = await lookAt(evidence);
  const open = openPayments(payment.userId).filter((one) => one.evidence === evidence.name);
  const own = open.find((one) => isSame(one, payment));
  if (!own || open.some((one) => one !== own && turns.has(one.what))) {
    throw new Error('The count tells nothing of this payment');
  }
  return count >= own.count;
}

async function send(purchase: Purchase, userId: string, request: FinalRequest<unknown>, patienceMs?: number) {
  const { what, success, evidence, amount = 1, tokens, points } = purchase;
  const { name } = evidence;
  const tellBalance = beginChange();
  const open = openPayments(userId).filter((payment) => payment.evidence === name);
  const isThis = (payment: OpenPayment) => isSame(payment, { userId, what });
  const earlier = open.find(isThis);
  const known = open.length ? undefined : knownCount(name);
  const before = known ?? (await soon(lookAt(evidence), COUNT_PATIENCE_MS));
  if (!isStillPlayer(userId)) throw new Error('Another player has signed in');

  if (earlier) {
    if (before === undefined) throw new UnconfirmedPayment(await describeUnconfirmed(purchase));
    forget(isThis);
    if (before >= earlier.count) return 'already';
  }

  const count = before === undefined ? undefined : before + amount;
  if (count !== undefined) {
    // Before it goes out: who ends the app while it hangs would pay again after the next start.
    const payment = { userId, what, success, evidence: name, count };
    StorageHelper.setOpenPayments([...StorageHelper.getOpenPayments(), payment]);
  }
  try {
    await request.settle(() => isShown({ userId, what }, evidence), { patienceMs });
  } catch (failure) {
    if (!isPlainRefusal(failure)) {
      throw new UnconfirmedPayment(await describeUnconfirmed(purchase), { cause: failure });
    }
    forget(isThis);
    throw failure;
  }
  forget(isThis);
  // What this one brought is no evidence for those that nobody has heard of yet.
  const isCounted = (payment: OpenPayment) => payment.userId === userId && payment.evidence === name;
  StorageHelper.setOpenPayments(
    StorageHelper.getOpenPayments().map((payment) =>
      isCounted(payment) ? { ...payment, count: payment.count + amount } : payment,
    ),
  );
  if (count !== undefined) learnCount(name, count);
  tellBalance({ tokens: -(tokens ?? 0), points: -(points ?? 0) });
  return 'paid';
}

/**
 * Sends what costs something. A refusal is a no. When the answer is lost, only the evidence makes a yes; without it
 * this rejects with an `UnconfirmedPayment`. Who then asks for the same once more has paid "already" if it went through
 * after all.
 */
export function pay(purchase: Purchase, request: FinalRequest<unknown>, patienceMs?: number) {
  const userId = appStore.get(userIdAtom) ?? '';
  const { what } = purchase;
  const turn = (turns.get(what) ?? Promise.resolve()).then(() => send(purchase, userId, request, patienceMs));
  const end = turn.then(
    () => {},
    () => {},
  );
  turns.set(what, end);
  void end.then(() => turns.get(what) === end && turns.delete(what));
  return turn;
}

/** For when the player or the network is back: tells what went through after all. Never rejects. */
export async function lookUpPayments() {
  const userId = appStore.get(signedInUserIdAtom);
  const lookUp = async (payment: OpenPayment) => {
    const evidence = evidenceNamed(payment.evidence);
    // Whoever pays right now hears of it there.
    if (!evidence || turns.has(payment.what)) return;
    const isPaid = await findOut(() => isShown(payment, evidence));
    const isThis = (one: OpenPayment) => isSame(one, payment);
    const isOpen = isStillPlayer(userId) && openPayments(userId).some(isThis);
    if (isPaid === undefined || !isOpen || turns.has(payment.what)) return;
    forget(isThis);
    if (!isPaid) return;
    tellPaid(payment.success);
    followBalance();
  };
  await Promise.all(openPayments(userId).map(lookUp));
}
