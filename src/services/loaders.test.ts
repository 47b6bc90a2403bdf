import { RESET } from 'jotai/utils';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { appStore } from '@/domain/atoms/appStore';
import { holeViewModelListAtom, roundMetaDataAtom } from '@/domain/atoms/courses';
import { unclaimedPrizesAtom } from '@/domain/atoms/prizes';
import { unreadNotificationsAtom, userAtom, userDataStateAtom } from '@/domain/atoms/user';
import { defaultServerText } from '@/domain/defaultServerText';
import { StorageHelper } from './storage';
import { fetchRoundMetaData } from './useGetRoundMetaData';
import { fetchAllServerText, insistOnServerText } from './useGetServerText';
import { getUnclaimedPrizes } from './useGetUnclaimedPrizes';
import { fetchUnreadNotifications } from './useGetUnreadNotif';
import { getUserDataState } from './useGetUserDataState';

type Answer = { status?: number; body?: unknown };
let answers: Answer[] = [];
let paths: string[] = [];
/** Happens while an answer is on its way. */
let meanwhile = () => {};

beforeEach(() => {
  answers = [];
  paths = [];
  meanwhile = () => {};
  jest.spyOn(console, 'error').mockImplementation(); // failures are logged
  StorageHelper.clearAll();
  appStore.set(userAtom, { id: 'ann' });
  appStore.set(userDataStateAtom, undefined);
  globalThis.fetch = (async (url: string) => {
    paths.push(url);
    meanwhile();
    const { status = 200, body } = answers.shift() ?? { status: 500 };
    return new Response(body === undefined ? '' : JSON.stringify(body), { status });
  }) as typeof fetch;
});

const balance = (currentTotal: number) => ({ user: { id: 'ann' }, userCurrency: { currentTotal } });

afterEach(() => jest.restoreAllMocks());

test('a balance whose user has no id leaves the account as it is', async () => {
  appStore.set(userDataStateAtom, balance(5));
  answers = [{ body: { ...balance(7), user: {} } }];
  await getUserDataState();
  expect(appStore.get(userDataStateAtom)).toEqual(balance(7));
});

test('a look that fails yields nothing, and leaves the balance', async () => {
  appStore.set(userDataStateAtom, balance(5));
  expect(await getUserDataState()).toBeUndefined();
  expect(appStore.get(userDataStateAtom)).toEqual(balance(5));
});

test('nobody signed in: no request for a player', async () => {
  appStore.set(userAtom, undefined);
  expect(await getUserDataState()).toBeUndefined();
  expect(await getUnclaimedPrizes()).toEqual([]);
  expect(paths).toEqual([]);
});

test.each([
  ['data state', getUserDataState, userDataStateAtom, balance(5)],
  ['unread notifications', fetchUnreadNotifications, unreadNotificationsAtom, [{ id: 'n' }]],
  ['unclaimed prizes', getUnclaimedPrizes, unclaimedPrizesAtom, [{ id: 'p' }]],
  ['instant wins', () => fetchRoundMetaData('ann', 'c'), roundMetaDataAtom, { userInstantWins: {} }],
])("a former player's %s are dropped", async (_case, load, atom, body) => {
  answers = [{ body }, { body }];
  await load();
  expect(appStore.get(atom)).toEqual(body);

  const others = appStore.get(atom);
  StorageHelper.clearUser();
  meanwhile = () => appStore.set(userAtom, { id: 'bob' });
  await load();
  expect(appStore.get(atom)).toBe(others);
  expect(StorageHelper.getUser()).toBeNull();
});

test.each([
  ['404 means that nothing is unread', { status: 404 }, []],
  ['another failure leaves the list', { status: 503 }, [{ id: 'old' }]],
  ['an empty answer leaves the list', {}, [{ id: 'old' }]],
])('unread notifications: %s', async (_case, answer, expected) => {
  appStore.set(unreadNotificationsAtom, [{ id: 'old' }]);
  answers = [answer];
  await fetchUnreadNotifications();
  expect(appStore.get(unreadNotificationsAtom)).toEqual(expected);
});

describe('the holes of a course', () => {
  const win = (isAvailable: boolean, second?: number) => ({
    isAvailable,
    nextAvailabilityDate:
      second === undefined ? null : `2026-01-01T00:00:${String(second).padStart(2, '0')}Z`,
  });

  test.each([
    ['the soonest date counts', [win(false, 20), win(false, 15), win(false, 30)], '2026-01-01T00:00:15Z'],
    ['one that can be won now makes it moot', [win(false, 15), win(true)], null],
    ["dates that the server's clock has passed do not count", [win(false, 5), win(false, 10)], null],
    ['without instant wins there is none', [], null],
  ])('next availability: %s', async (_case, wins, expected) => {
    const currentServerTime = '2026-01-01T00:00:10Z';
    answers = [{ body: { holes: [{ id: 'h' }], userInstantWins: { h: wins }, currentServerTime } }];
    const [hole] = await fetchRoundMetaData('ann', 'c');
    expect(hole?.nextAvailableAbsUtc).toBe(expected);
  });

  test('come in playing order; an answer without holes, or none, leaves them', async () => {
    answers = [
      { body: { holes: [{ id: 'c', holeNumber: 3 }, { id: 'a', holeNumber: 1 }, { id: '0' }] } },
      { body: { tournamentPlayLimit: 2 } },
    ];
    const holes = await fetchRoundMetaData('ann', 'c');
    expect(holes.map(({ id }) => id)).toEqual(['0', 'a', 'c']);
    expect(await fetchRoundMetaData('ann', 'c')).toBe(holes);
    expect(appStore.get(roundMetaDataAtom)).toEqual({ tournamentPlayLimit: 2 });
    expect(await fetchRoundMetaData('ann', 'c')).toBe(holes);
    expect(appStore.get(holeViewModelListAtom)).toBe(holes);
  });
});

test('server texts are laid over those in use, empty ones and what is no text left out', async () => {
  appStore.set(serverTextDictAtom, RESET);
  answers = [
    {
      body: [
        { key: 'close', value: 'Schließen' },
        { key: 'play', value: '' },
        { key: 'cancel', value: { text: 'Abbrechen' } },
        null,
        { key: 'new', value: 'Neu' },
      ],
    },
  ];
  const expected = { ...defaultServerText, close: 'Schließen', new: 'Neu' };
  expect(await fetchAllServerText('de')).toEqual(expected);
  expect(appStore.get(serverTextDictAtom)).toEqual(expected);
  expect(defaultServerText.close).toBe('Close');

  const texts = appStore.get(serverTextDictAtom);
  expect(await fetchAllServerText()).toEqual(expected); // refused
  expect(appStore.get(serverTextDictAtom)).toBe(texts);
  expect(paths.map((path) => path.replace(/.*\/server-text/, ''))).toEqual([
    '/app-version?languageCode=de',
    '/app-version',
  ]);
});

describe('answers that overtake each other', () => {
  const currentTotal = () => appStore.get(userDataStateAtom)?.userCurrency?.currentTotal;
  let answer: ((total: number | undefined) => void)[];
  beforeEach(() => {
    answer = [];
    globalThis.fetch = (() =>
      new Promise((resolve) => {
        answer.push((total) =>
          resolve(total ? new Response(JSON.stringify(balance(total))) : new Response('', { status: 500 })),
        );
      })) as typeof fetch;
  });

  test.each([
    ['an older one that comes last changes nothing', [2, 1], [10, 20], 20],
    ['a later request that failed does not drop it', [2, 1], [10, undefined], 10],
    ['a later request that hangs does not drop it', [1], [10], 10],
    ['in their order each one counts', [1, 2], [10, 20], 20],
  ])('%s', async (_case, order, totals, expected) => {
    const loads = [getUserDataState(), getUserDataState()];
    while (answer.length < 2) await Promise.resolve();
    for (const which of order) {
      answer[which - 1]?.(totals[which - 1]);
      await loads[which - 1];
    }
    expect(currentTotal()).toBe(expected);
  });
});

test('texts that fail are asked for again, until they come', async () => {
  jest.useFakeTimers();
  appStore.set(serverTextDictAtom, RESET);
  answers = [{ status: 500 }, { status: 500 }, { body: [{ key: 'close', value: 'Schließen' }] }];
  void insistOnServerText('de');
  await jest.advanceTimersByTimeAsync(7000);
  expect(appStore.get(serverTextDictAtom).close).toBe('Schließen');
  await jest.advanceTimersByTimeAsync(100_000);
  expect(paths).toHaveLength(3);
  jest.useRealTimers();
});
