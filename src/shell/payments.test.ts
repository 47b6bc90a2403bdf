import { appStore } from '@/domain/atoms/appStore';
import { setUser } from '@/domain/atoms/player';
import { userTokensAtom } from '@/domain/atoms/user';
import { timeout } from '@/domain/utils/timeout';
import { final } from '@/services/final';
import { StorageHelper } from '@/services/storage';
import { getUserDataState } from '@/services/useGetUserDataState';
import { toastsAtom } from '@/ui/showToastModal';
import { fakeFetch, type Reply } from '../../test/fakeFetch';
import { redeemedPrizes as evidence, lookAt } from './evidence';
import { lookUpPayments, pay, UnconfirmedPayment } from './payments';

const MINUTE = 60_000;

// The backend's side, and the way to it.
let tokens: number;
let prizes: number;
let lagMs: number;
let isAway: boolean;
let reply: () => Reply;
let backend: ReturnType<typeof fakeFetch>;
const payments = () => backend.count('POST /pay');

/** Its figures follow a change some seconds later. */
const change = (effect: () => void) => void setTimeout(effect, lagMs);
const take = (price = 15, amount = 1) =>
  change(() => {
    tokens -= price;
    prizes += amount;
  });
const succeed = (): Reply => {
  if (isAway) return 'lost';
  take();
  return { status: 200, body: {} };
};
const neverArrive = (): Reply => 'lost';
const succeedUnheard = (): Reply => {
  take();
  return 'lost';
};
/** It arrives, and the connection is gone before its answer comes. */
const loseConnection = (): Reply => {
  take();
  isAway = true;
  return 'lost';
};

const cap = { what: 'cap', success: 'Cap sent', tokens: 15, evidence };
const boots = { ...cap, what: 'boots', success: 'Boots sent' };

function signIn(id: string) {
  StorageHelper.setUser({ id });
  setUser({ id });
}

beforeEach(async () => {
  jest.useFakeTimers();
  jest.spyOn(console, 'error').mockImplementation(() => {}); // looks that fail are logged
  [tokens, prizes, lagMs, isAway, reply] = [100, 0, 3000, false, succeed];
  backend = fakeFetch({
    get 'GET /user-data-states/ann'() {
      return isAway ? 'lost' : { status: 200, body: { userCurrency: { currentTotal: tokens } } };
    },
    get 'GET /users/profile/ann'() {
      return isAway ? 'lost' : { status: 200, body: { redeemedPrizeCount: prizes } };
    },
    get 'POST /pay'() {
      return reply();
    },
  });
  signIn('ann');
  await getUserDataState();
  await lookAt(evidence);
});
afterEach(async () => {
  isAway = false;
  await jest.advanceTimersByTimeAsync(MINUTE);
  setUser(undefined);
  StorageHelper.clearAll();
  jest.useRealTimers();
  jest.restoreAllMocks();
});

/** What comes of it, however long it takes. */
async function outcome<T>(work: Promise<T>) {
  const end = work.catch((failure) => (failure instanceof UnconfirmedPayment ? 'unconfirmed' : 'refused'));
  await jest.advanceTimersByTimeAsync(2 * MINUTE);
  return end;
}
const send = (purchase: Parameters<typeof pay>[0]) => pay(purchase, final.post('/pay'));

test('three in a row are paid at once each, and the balance follows without a look', async () => {
  const results = [await send(cap), await send(cap), await send(boots)];
  expect([results, appStore.get(userTokensAtom)]).toEqual([['paid', 'paid', 'paid'], 55]);
  expect(backend.sent.slice(2).every(({ call }) => call === 'POST /pay')).toBe(true);
});

test.each<[string, () => Reply, string]>([
  ['never arrived', neverArrive, 'unconfirmed'],
  ['was refused', () => ({ status: 400 }), 'refused'],
])('what %s is not taken for the one before, of which the figures come late', async (_case, next, result) => {
  await send(cap);
  reply = next;
  expect(await outcome(send(boots))).toBe(result);
  expect([payments(), tokens]).toEqual([2, 85]);
});

test('a round of the same price is no prize', async () => {
  reply = () => {
    change(() => {
      tokens -= 15;
    });
    return 'lost';
  };
  expect(await outcome(send(cap))).toBe('unconfirmed');
});

test('only as much as was paid for is a yes', async () => {
  reply = () => {
    take(0, 1); // an earlier entry with one ticket, whose answer was lost
    return 'lost';
  };
  expect(await outcome(send({ ...cap, amount: 7 }))).toBe('unconfirmed');
});

test.each<[string, Reply, number]>([
  ['a fault of its own', { status: 500 }, 3000],
  ['a gateway that has given up', { status: 504 }, 8000],
  ['no answer', 'lost', 3000],
])('what the backend did is a yes, after %s', async (_case, answer, late) => {
  lagMs = late;
  reply = () => {
    take();
    return answer;
  };
  expect(await outcome(send(cap))).toBe('paid');
  expect([payments(), appStore.get(userTokensAtom)]).toEqual([1, 85]);
});

test('without evidence the player reads the balance', async () => {
  reply = neverArrive;
  const failure = send(cap).catch((error) => error.message);
  await jest.advanceTimersByTimeAsync(MINUTE);
  expect(await failure).toMatch(/trouble verifying your purchase.*\nBalance: 100 Tokens/);
});

test('what went through unseen is not paid again by another try; the one after that is a new one', async () => {
  reply = loseConnection;
  expect(await outcome(send(cap))).toBe('unconfirmed');
  isAway = false;
  reply = succeed;
  const results = [await outcome(send(cap)), payments(), await outcome(send(cap)), payments()];
  expect(results).toEqual(['already', 1, 'paid', 2]);
});

test.each([
  ['answers take long', false, 'already'],
  ['there are none', true, 'unconfirmed'],
])('nor is it while %s', async (_case, isStillAway, result) => {
  reply = loseConnection;
  const uncounted = { name: 'uncounted', count: () => timeout(5000).then(evidence.count) };
  await outcome(send({ ...cap, evidence: uncounted }));
  isAway = isStillAway;
  reply = succeed;
  expect([await outcome(send({ ...cap, evidence: uncounted })), payments()]).toEqual([result, 1]);
});

test('the return of the network or of the app tells what went through, once', async () => {
  reply = loseConnection;
  await outcome(send(cap));
  isAway = false;
  await Promise.all([lookUpPayments(), lookUpPayments()]);
  expect(appStore.get(toastsAtom).map(({ message }) => message)).toEqual(['Cap sent']);
});

test('an undecided payment belongs to its player', async () => {
  reply = loseConnection;
  await outcome(send(cap));
  isAway = false;
  signIn('ben');
  await outcome(lookUpPayments());
  expect(StorageHelper.getOpenPayments()).toHaveLength(1);
});

test('what never arrived is paid for by another try', async () => {
  reply = neverArrive;
  await outcome(send(cap));
  reply = succeed;
  expect([await outcome(send(cap)), tokens]).toEqual(['paid', 85]);
});

test('only the same waits for a payment that hangs', async () => {
  reply = () => 'held';
  void send(cap).catch(() => {});
  await jest.advanceTimersByTimeAsync(0);
  reply = succeed;
  const again = send(cap);
  expect([await send(boots), payments()]).toEqual(['paid', 2]);
  await outcome(again);
  expect(payments()).toBe(3);
});

test.each([
  ['what another payment brought is no evidence for one that never arrived', neverArrive, 'unconfirmed', 1],
  ['two that both arrived are both paid', succeedUnheard, 'paid', 2],
])('%s', async (_case, first, result, arrived) => {
  reply = first;
  const lost = send(cap);
  await jest.advanceTimersByTimeAsync(0);
  reply = succeed;
  expect([await send(boots), await outcome(lost), prizes]).toEqual(['paid', result, arrived]);
});

test('nor is one that is under way, whose answer takes longer than a look', async () => {
  lagMs = 0;
  reply = neverArrive;
  await outcome(send(cap));
  reply = () => {
    take();
    return 'held';
  };
  void send(boots).catch(() => {});
  await jest.advanceTimersByTimeAsync(0);
  const tell = jest.fn();
  const stop = appStore.sub(toastsAtom, tell);
  await outcome(lookUpPayments());
  stop();
  expect(tell).not.toHaveBeenCalled();
});

test('what waits for its turn does not go out for the next player', async () => {
  reply = () => 'held';
  void send(cap).catch(() => {});
  await jest.advanceTimersByTimeAsync(0);
  const again = send(cap);
  signIn('ben');
  expect([await outcome(again), payments()]).toEqual(['refused', 1]);
});
