import { AppEventBus } from '@/domain/AppEventBus';
import { appStore } from '@/domain/atoms/appStore';
import { userAtom } from '@/domain/atoms/user';
import { RoundsAPI } from '@/services/RoundsAPI';
import { StorageHelper } from '@/services/storage';
import { currentRouteAtom } from '@/shell/bars';
import { isRoundInDoubtAtom } from '@/shell/resumeRound';
import { type RoundHost, RoundStart, type RoundStartState } from './RoundStart';

const PATIENCE_MS = 30_000;

let screen: RoundHost;
let leaveScreen: () => void;
let start: RoundStart;
let connected: ((isConnected: boolean) => void)[];
let replies: ((reply: Response | Error) => void)[];
/** `Error`: nobody can tell. */
let active: object | null | Error;
let opened: string[];
let releases: number;
let shown: RoundStartState;

const payments = () => replies.length;
const settle = () => jest.advanceTimersByTimeAsync(0);
const answer = async (status: number, body: object = {}, which = replies.length - 1) => {
  replies[which]?.(new Response(JSON.stringify(body), { status }));
  await settle();
};
/** The connection hub is back. */
const reconnect = async () => {
  AppEventBus.publish('ConnectionHub_broadcastCallerHubConnected');
  await settle();
};
const connect = async (isConnected = true, which = connected.length - 1) => {
  connected[which]?.(isConnected);
  await settle();
};

beforeEach(() => {
  jest.useFakeTimers();
  jest.spyOn(console, 'error').mockImplementation(() => {});
  appStore.set(userAtom, { id: 'ann' });
  appStore.set(isRoundInDoubtAtom, false);
  [connected, replies, opened, active, releases] = [[], [], [], null, 0];
  shown = { isStarting: false, error: '' };
  globalThis.fetch = ((url: string) => {
    if (!url.endsWith('/rounds/start')) {
      if (active instanceof Error) return Promise.reject(active);
      return Promise.resolve(new Response(JSON.stringify(active), { status: active ? 200 : 404 }));
    }
    return new Promise((resolve, reject) => {
      replies.push((reply) => (reply instanceof Error ? reject(reply) : resolve(reply)));
    });
  }) as typeof fetch;
  screen = {
    prepare: () => new Promise((resolve) => connected.push(resolve)),
    pay: () => RoundsAPI.startRound({ courseId: 'course', tournamentId: 'none' }, StorageHelper.getToken()),
    release: async () => {
      releases += 1;
    },
    open: async ({ id }, arrival) => {
      opened.push(`${id} ${arrival}`);
      return true;
    },
    show: (state) => {
      shown = state;
    },
  };
  start = new RoundStart();
  leaveScreen = start.enter(screen);
});
afterEach(() => {
  start.giveUp();
  leaveScreen();
  jest.useRealTimers();
  jest.restoreAllMocks();
});

test('however often the player presses, one round is paid for, and only when all is connected', async () => {
  void start.start();
  void start.start();
  await settle();
  expect([connected.length, payments(), shown.isStarting]).toEqual([1, 0, true]);
  await connect();
  void start.start();
  await answer(200);
  expect([connected.length, payments(), shown.isStarting]).toEqual([1, 1, true]);
  await start.open({ id: 'round' }, 'queued');
  expect(opened).toEqual(['round queued']);
  expect(shown).toEqual({ isStarting: false, error: '' });
});

test.each<[string, () => unknown]>([
  ['took 30 seconds', () => jest.advanceTimersByTime(PATIENCE_MS)],
  ['was interrupted by the background', () => start.interrupt()],
  ['was left', () => start.leave()],
])('a start that %s never pays; the next one does', async (_what, end) => {
  void start.start();
  await settle();
  end();
  expect(shown.isStarting).toBe(false);
  await connect();
  expect(payments()).toBe(0);

  void start.start();
  await settle();
  await connect();
  expect(payments()).toBe(1);
});

test('a token that could not be renewed is not tried again between the decision and the payment', async () => {
  StorageHelper.setToken({ bearerToken: 'old', expiresMilliseconds: 1000 });
  const refusals: (() => void)[] = [];
  const others = globalThis.fetch;
  globalThis.fetch = ((url: string, options) =>
    url.endsWith('/auth/v2')
      ? new Promise((resolve) => refusals.push(() => resolve(new Response('{}', { status: 500 }))))
      : others(url, options)) as typeof fetch;
  void start.start();
  await settle();
  await connect();
  expect(payments()).toBe(0);
  refusals[0]?.();
  await settle();
  expect(payments()).toBe(1);
  StorageHelper.clearAll();
});

test.each([
  ['the round was announced', () => start.open({ id: 'round' }, 'queued')],
  [
    'a newer start has begun',
    async () => {
      await jest.advanceTimersByTimeAsync(PATIENCE_MS);
      void start.start();
      await settle();
    },
  ],
])('a failure that comes after %s changes nothing', async (_what, goOn) => {
  void start.start();
  await settle();
  await connect();
  await goOn();
  const before = shown;
  await answer(400, { message: 'Too late' }, 0);
  expect(shown).toBe(before);
});

test.each([
  ['says why', 400, { message: 'Not enough tokens.' }, 'Not enough tokens.'],
  ['says nothing', 400, {}, 'Unable to start round'],
  ['is no refusal of the game', 403, { message: 'Forbidden' }, 'Unable to start round'],
  ['is a failure of the server', 500, {}, 'Unable to start round'],
])('a refusal that %s', async (_what, status, body, error) => {
  void start.start();
  await settle();
  await connect();
  await answer(status, body);
  expect(shown).toEqual({ isStarting: false, error });
  expect(releases).toBe(1);
});

test.each([
  ['the game was opened by another way, as after maintenance', 'GameScreenV3', []],
  ['it leads there from wherever the player is', 'ModeSelectScreen', ['round paid']],
])('a round that was paid for is looked for until %s', async (_case, name, expected) => {
  void start.start();
  await settle();
  await connect();
  await answer(200);
  leaveScreen();
  appStore.set(currentRouteAtom, { name, key: name });
  active = { id: 'round' };
  await jest.advanceTimersByTimeAsync(PATIENCE_MS);
  expect([opened, releases, start.isBusy]).toEqual([expected, 0, false]);
});

test('a round that is announced while another one is prepared keeps its hubs when the screen goes', async () => {
  void start.start();
  await settle();
  await start.open({ id: 'round' }, 'resumed');
  start.leave();
  await connect();
  expect([payments(), releases]).toEqual([0, 0]);
});

test('without its connections a round is neither paid for nor waited for', async () => {
  void start.start();
  await settle();
  await connect(false);
  expect(shown).toEqual({ isStarting: false, error: 'Unable to start round' });
  expect([payments(), releases]).toEqual([0, 1]);
});

test('a payment whose answer was lost leads to its round', async () => {
  void start.start();
  await settle();
  await connect();
  active = { id: 'paid' };
  replies[0]?.(new Error('connection lost'));
  await settle();
  expect(opened).toEqual(['paid paid']);
  expect(releases).toBe(0);
});

test('a paid round whose announcement was lost is found when the connection is back', async () => {
  await reconnect();
  void start.start();
  await settle();
  active = { id: 'former' };
  await reconnect();
  expect(opened).toEqual([]);
  await connect();
  active = null;
  await reconnect();
  expect(shown).toEqual({ isStarting: true, error: '' });
  await answer(200);
  active = { id: 'paid' };
  await reconnect();
  expect(opened).toEqual(['paid paid']);
  expect(payments()).toBe(1);
});

test('a round that begins after a gateway has given up is found by the next screen', async () => {
  void start.start();
  await settle();
  await connect();
  await answer(504);
  expect(shown.error).toBe('Unable to start round');
  leaveScreen();
  active = { id: 'late' };
  leaveScreen = start.enter(screen);
  await settle();
  expect([payments(), opened]).toEqual([1, ['late paid']]);
});

describe('a round that may have been paid for, when nobody could tell for a while', () => {
  beforeEach(async () => {
    void start.start();
    await settle();
    await connect();
    const failure = new Error('no network');
    active = failure;
    replies[0]?.(failure);
    await jest.advanceTimersByTimeAsync(PATIENCE_MS + 15_000);
    expect(shown).toEqual({ isStarting: false, error: 'Unable to start round' });
  });

  test.each<[string, () => unknown]>([
    ['with the connection', reconnect],
    [
      'on the next screen',
      () => {
        leaveScreen();
        leaveScreen = start.enter(screen);
      },
    ],
    [
      'when the next start is refused, as for want of tokens',
      async () => {
        void start.start();
        await settle();
        await connect();
        await answer(400, { message: 'Not enough tokens.' });
      },
    ],
  ])('is found %s', async (_when, goOn) => {
    active = { id: 'paid' };
    await goOn();
    await settle();
    expect([opened, shown.error]).toEqual([['paid paid'], '']);
  });

  test('is forgotten when there is none', async () => {
    active = null;
    await reconnect();
    active = { id: 'of another phone' };
    await reconnect();
    expect(opened).toEqual([]);
  });
});

test.each([
  ['goes on', { id: 'former' }, ['former found'], ''],
  ['is over by now', null, [], 'Unable to resume round'],
])('a player who already has a round that %s', async (_what, round, expected, error) => {
  active = round;
  void start.start();
  await settle();
  await connect();
  await answer(400, { errorCode: 'RoundsController-StartRound-E02', message: 'Already playing' });
  expect(opened).toEqual(expected);
  expect(shown).toEqual({ isStarting: false, error });
  expect(releases).toBe(0);
});

test('of two announcements the first leads the player; a round that cannot go on here is told', async () => {
  let lead = (_isOpen: boolean) => {};
  const open = jest.spyOn(screen, 'open').mockReturnValue(
    new Promise((resolve) => {
      lead = resolve;
    }),
  );
  const first = start.open({ id: 'round' }, 'queued');
  void start.open({ id: 'round' }, 'resumed');
  await settle();
  lead(false);
  await first;
  expect(open).toHaveBeenCalledTimes(1);
  expect(shown.error).toBe('Unable to resume round');
});

test('a round that is over leads nobody away when it is announced once more', async () => {
  const announce = async () => {
    AppEventBus.publish('ConnectionHub_handlePlayerQueuedForFirstHole', { id: 'former' });
    await jest.advanceTimersByTimeAsync(0);
  };
  await announce();
  active = { id: 'next' };
  await announce();
  expect(opened).toEqual([]);
  active = { id: 'former' };
  await announce();
  expect(opened).toEqual(['former queued']);
});

test.each<[string, () => unknown]>([
  ['the dialog was closed', () => start.leave()],
  ['its screen was left', () => leaveScreen()],
])('a paid round without an announcement is looked for again and again, also when %s', async (_what, go) => {
  void start.start();
  await settle();
  await connect();
  await answer(200);
  go();
  await jest.advanceTimersByTimeAsync(7000);
  expect(opened).toEqual([]);
  active = { id: 'late' };
  await jest.advanceTimersByTimeAsync(3000);
  expect(opened).toEqual(['late paid']);
  AppEventBus.publish('ConnectionHub_handlePlayerQueuedForFirstHole', { id: 'late' });
  await jest.advanceTimersByTimeAsync(PATIENCE_MS);
  expect(payments()).toBe(1);
});

test('a player who opens the dialog again does not pay for the round that is on its way; none is told', async () => {
  void start.start();
  await settle();
  await connect();
  await answer(200);
  start.leave();
  expect(shown.isStarting).toBe(false);
  void start.start();
  expect(shown.isStarting).toBe(true);
  await jest.advanceTimersByTimeAsync(PATIENCE_MS + 5000);
  expect([payments(), opened]).toEqual([1, []]);
  expect(shown).toEqual({ isStarting: false, error: 'Unable to resume round' });
});
