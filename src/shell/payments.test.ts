import { appStore } from '@/domain/atoms/appStore';
import { setUser } from '@/domain/atoms/player';
import { userTokensAtom } from '@/domain/atoms/user';
import type { Purchase } from '@/domain/records/payment';
import { timeout } from '@/domain/utils/timeout';
import { final } from '@/services/final';
import { StorageHelper } from '@/services/storage';
import { getUserDataState } from '@/services/useGetUserDataState';
import { toastsAtom } from '@/ui/showToastModal';
import { fakeFetch, type Reply } from '../../test/fakeFetch';
import { lookUpPayments, pay } from './payments';

const MINUTE = 60_000;
const cap = { what: 'cap', success: 'Cap sent', tokenPrice: 15 };
const boots = { what: 'boots', success: 'Boots sent', tokenPrice: 15 };

// The backend's side, and the way to it.
let tokens: number;
let entries: number;
let redeemed: number;
let isAway: boolean;
let payment: () => Reply;
let backend: ReturnType<typeof fakeFetch>;
const payments = () => backend.count('POST /pay');

const answer = (body: unknown): Reply => (isAway ? 'lost' : { status: 200, body });
const takeTokens = () => {
  tokens -= 15;
};
const succeed = () => {
  if (!isAway) takeTokens();
  return answer({});
};
/** It arrives, and the connection is gone before its answer comes. */
const loseConnection = (effect: () => void) => () => {
  if (!isAway) effect();
  isAway = true;
  return 'lost' as const;
};

function signIn(id: string) {
  StorageHelper.setUser({ id });
  setUser({ id });
}

let told: string[];
let stopListening: () => void;

beforeEach(() => {
  jest.useFakeTimers();
  jest.spyOn(console, 'error').mockImplementation(() => {}); // looks that fail are logged
  [tokens, entries, redeemed, isAway, payment] = [100, 0, 0, false, succeed];
  backend = fakeFetch({
    get 'GET /user-data-states/ann'() {
      return answer({ userCurrency: { currentTotal: tokens } });
    },
    get 'GET /users/profile/ann'() {
      return answer({ redeemedPrizeCount: redeemed });
    },
    get 'GET /prize-draws/v2/aggregate/draw'() {
      return answer({ userEntry: { numEntries: entries } });
    },
    get 'POST /pay'() {
      return payment();
    },
    'GET /user-data-states/ben': { status: 200, body: { userCurrency: { currentTotal: 85 } } },
  });
  signIn('ann');
  told = [];
  stopListening = appStore.sub(toastsAtom, () => {
    const message = appStore.get(toastsAtom).at(-1)?.message;
    if (message) told.push(message);
  });
});
afterEach(() => {
  stopListening();
  StorageHelper.clearAll();
  jest.useRealTimers();
  jest.restoreAllMocks();
});

/** What comes of it, however long it takes. */
async function outcome<T>(work: Promise<T>) {
  const end = work.catch(() => 'failed');
  await jest.advanceTimersByTimeAsync(2 * MINUTE);
  return end;
}
const buy = (purchase: Purchase) => outcome(pay(purchase, final.post('/pay')));

test.each<[string, () => Purchase, () => void]>([
  ['tokens', () => cap, takeTokens],
  [
    'tickets',
    () => ({ what: 'entry', success: 'Entered', count: { drawId: 'draw' }, counted: entries }),
    () => {
      entries += 1;
    },
  ],
])('what was paid with %s before the network went is not paid again', async (_case, purchase, effect) => {
  payment = loseConnection(effect);
  expect([await buy(purchase()), await buy(purchase())]).toEqual(['failed', 'failed']);
  isAway = false;
  payment = succeed;
  expect(await buy(purchase())).toBe('already');
  expect(payments()).toBe(1);
  // The player has heard of it: from now on another one is meant.
  expect(await buy(purchase())).toBe('paid');
  expect(payments()).toBe(2);
});

test('the return of the network tells the player, and shows the balance', async () => {
  payment = loseConnection(takeTokens);
  await buy(cap);
  isAway = false;
  await outcome(lookUpPayments());
  expect(told).toEqual(['Cap sent']);
  expect(appStore.get(userTokensAtom)).toBe(85);
});

test('of another purchase the player is told, and gets the wanted one, too', async () => {
  payment = loseConnection(takeTokens);
  await buy(cap);
  isAway = false;
  payment = succeed;
  expect(await buy(boots)).toBe('paid');
  expect(told).toEqual(['Cap sent']);
  expect(tokens).toBe(70);
});

test('a reward that this phone has not heard of yet hides no payment', async () => {
  tokens += 50;
  payment = () => {
    takeTokens();
    return 'lost';
  };
  expect(await buy(cap)).toBe('paid');
});

test.each<[string, Purchase]>([
  ['tokens', boots],
  ['tickets', { what: 'entry', success: 'Entered', count: { drawId: 'draw' }, counted: 0 }],
])('a refusal is no success because %s went before, of which the news come late', async (_case, refused) => {
  await getUserDataState();
  const answerNow = globalThis.fetch;
  globalThis.fetch = async (url, request) => {
    const reply = await answerNow(url, request);
    if (request?.method === 'GET') await timeout(2000);
    return reply;
  };
  const both = pay(cap, final.post('/pay')).then(() => {
    entries = 1;
    payment = () => ({ status: 400 });
    return pay(refused, final.post('/pay', undefined, { isRefusedOnceDone: true }));
  });
  expect([await outcome(both), payments()]).toEqual(['failed', 2]);
});

test('a prize is found out although a reward came meanwhile', async () => {
  const prize = { ...cap, count: 'prizes' } as const;
  payment = loseConnection(() => {
    takeTokens();
    redeemed += 1;
  });
  await buy(prize);
  tokens += 50;
  isAway = false;
  expect(await buy(prize)).toBe('already');
});

test('a reward of the same amount hides no prize', async () => {
  const prize = { ...cap, count: 'prizes' } as const;
  payment = loseConnection(() => {
    takeTokens();
    redeemed += 1;
  });
  await buy(prize);
  tokens += 15;
  isAway = false;
  expect(await buy(prize)).toBe('already');
});

test('who presses again while the earlier payment is looked up pays once, and is told once', async () => {
  payment = loseConnection(takeTokens);
  await buy(cap);
  isAway = false;
  payment = succeed;
  const [, outcome] = await Promise.all([lookUpPayments(), buy(cap)]);
  expect([outcome, payments(), told]).toEqual(['already', 1, []]);
});

test('a draw that is gone keeps nobody waiting who pays for something else', async () => {
  payment = loseConnection(() => {});
  await buy({ what: 'entry', success: 'Entered', count: { drawId: 'gone' }, counted: 0 });
  isAway = false;
  payment = succeed;
  const bought = pay(cap, final.post('/pay'));
  await jest.advanceTimersByTimeAsync(2000);
  expect(payments()).toBe(2);
  await bought;
});

test('several looks at a draw that is gone do not add up before the next payment', async () => {
  payment = loseConnection(() => {});
  await buy({ what: 'entry', success: 'Entered', count: { drawId: 'gone' }, counted: 0 });
  isAway = false;
  payment = succeed;
  for (let looks = 0; looks < 3; looks += 1) void lookUpPayments();
  const bought = pay(cap, final.post('/pay'));
  await jest.advanceTimersByTimeAsync(20_000);
  expect(payments()).toBe(2);
  await bought;
});

test('what never arrived is paid for at the next press', async () => {
  payment = loseConnection(() => {});
  await buy(cap);
  isAway = false;
  payment = succeed;
  expect(await buy(cap)).toBe('paid');
  expect([tokens, told]).toEqual([85, []]);
});

test('what the backend finishes seconds after a gateway has given up is no failure', async () => {
  payment = () => {
    setTimeout(takeTokens, 8000);
    return { status: 504 };
  };
  expect(await buy(cap)).toBe('paid');
});

test('an undecided payment belongs to its player', async () => {
  payment = loseConnection(takeTokens);
  await buy(cap);
  isAway = false;
  signIn('ben');
  await outcome(lookUpPayments());
  expect(told).toEqual([]);
  signIn('ann');
  await outcome(lookUpPayments());
  expect(told).toEqual(['Cap sent']);
});

test('two things that were wanted without a network are not both taken for paid', async () => {
  payment = loseConnection(takeTokens);
  expect([await buy(cap), await buy(boots)]).toEqual(['failed', 'failed']);
  isAway = false;
  await outcome(lookUpPayments());
  expect(told).toEqual(['Cap sent']);
});

test('what can never be looked up does not keep the player from paying for ever', async () => {
  const entry = { what: 'entry', success: 'Entered', count: { drawId: 'gone' }, counted: 0 };
  payment = loseConnection(() => {});
  await buy(entry);
  isAway = false;
  payment = succeed;
  expect([await buy(entry), await buy(cap)]).toEqual(['failed', 'paid']);
  await jest.advanceTimersByTimeAsync(10 * MINUTE);
  expect(await buy(entry)).toBe('paid');
});
