import { appStore } from '@/domain/atoms/appStore';
import { setUser } from '@/domain/atoms/player';
import { unclaimedPrizesAtom } from '@/domain/atoms/prizes';
import { userDataStateAtom, userTokensAtom } from '@/domain/atoms/user';
import type { UserDTO } from '@/domain/records/user';
import { fakeFetch } from '../../test/fakeFetch';
import { beginChange, tellAccount } from './justTold';
import { StorageHelper } from './storage';
import { getUnclaimedPrizes, tellClaimed } from './useGetUnclaimedPrizes';
import { getUserDataState } from './useGetUserDataState';

// As the backend tells it, which may be some seconds behind.
let answer: { tokens: number; user: UserDTO; prizes: string[] };
let backend: ReturnType<typeof fakeFetch>;
const looks = () => backend.count('GET /user-data-states/ann');

const look = async (tokens: number) => {
  answer.tokens = tokens;
  await getUserDataState();
  return appStore.get(userTokensAtom);
};

beforeEach(async () => {
  jest.useFakeTimers();
  answer = { tokens: 100, user: { id: 'ann' }, prizes: [] };
  backend = fakeFetch({
    get 'GET /user-data-states/ann'() {
      return { status: 200, body: { user: answer.user, userCurrency: { currentTotal: answer.tokens } } };
    },
    'GET /user-data-states/ben': { status: 200, body: { userCurrency: { currentTotal: 7 } } },
    get 'GET /user-prizes/v2/unclaimed/ann'() {
      return { status: 200, body: answer.prizes.map((id) => ({ id })) };
    },
  });
  StorageHelper.setUser({ id: 'ann' });
  setUser(undefined);
  setUser({ id: 'ann' });
  await getUserDataState();
});
afterEach(async () => {
  await jest.advanceTimersByTimeAsync(20_000);
  jest.useRealTimers();
});

test.each<[string, changes: number[], answers: number[], shown: number[]]>([
  ['old, old, new', [-15], [100, 100, 85], [85, 85, 85]],
  ['several changes, heard of one by one', [-15, -15, 50], [85, 70, 120], [120, 120, 120]],
  ['a reward that comes meanwhile', [-15], [130, 115], [115, 115]],
  ['what was bought, and a stake that was taken', [50], [140, 140], [140, 140]],
  ['the next change by itself, after all is heard', [-15], [85, 100], [85, 100]],
])('a balance: %s', async (_case, changes, answers, shown) => {
  for (const tokens of changes) beginChange()({ tokens });
  const seen: number[] = [];
  for (const tokens of answers) seen.push(await look(tokens));
  expect(seen).toEqual(shown);
});

test('an answer that was quicker counts the change once', async () => {
  const [tellFirst, tellSecond] = [beginChange(), beginChange()];
  await look(85);
  tellFirst({ tokens: -15 });
  expect(appStore.get(userTokensAtom)).toBe(85);
  tellSecond({ tokens: -30 });
  expect(await look(85)).toBe(55);
  expect(await look(55)).toBe(55);
});

test('it is asked for until the backend agrees, and for 10 s at most', async () => {
  beginChange()({ tokens: 50 });
  await jest.advanceTimersByTimeAsync(4000);
  expect(appStore.get(userTokensAtom)).toBe(150);
  answer.tokens = 150;
  await jest.advanceTimersByTimeAsync(2000);
  const asked = looks();
  expect(asked).toBeGreaterThan(2);
  await jest.advanceTimersByTimeAsync(60_000);
  expect(looks()).toBe(asked);

  beginChange()({ tokens: 50 });
  await jest.advanceTimersByTimeAsync(9000);
  expect(appStore.get(userTokensAtom)).toBe(200);
  await jest.advanceTimersByTimeAsync(3000);
  expect(appStore.get(userTokensAtom)).toBe(150);
});

test('a new name and what came with it stand, also on the device, and may be changed elsewhere later', async () => {
  const username = () => appStore.get(userDataStateAtom)?.user?.username;
  tellAccount({ username: 'Ann', usernameSetCount: 1 });
  expect([username(), StorageHelper.getUser()?.usernameSetCount]).toEqual(['Ann', 1]);
  await getUserDataState();
  expect([username(), StorageHelper.getUser()?.usernameSetCount]).toEqual(['Ann', 1]);
  answer.user = { id: 'ann', username: 'Ann', usernameSetCount: 1 };
  await getUserDataState();
  answer.user = { id: 'ann', username: 'Annie', usernameSetCount: 2 };
  await getUserDataState();
  expect(username()).toBe('Annie');
});

test('claimed prizes are not offered again', async () => {
  answer.prizes = ['cap', 'ball'];
  await getUnclaimedPrizes();
  tellClaimed(['cap']);
  expect(appStore.get(unclaimedPrizesAtom)).toEqual([{ id: 'ball' }]);
  expect(await getUnclaimedPrizes()).toEqual([{ id: 'ball' }]);
});

test('nothing of it is laid over the next player', async () => {
  const tell = beginChange();
  beginChange()({ tokens: 50 });
  tellAccount({ username: 'Ann' });
  StorageHelper.setUser({ id: 'ben' });
  setUser({ id: 'ben' });
  await getUserDataState();
  tell({ tokens: 50 });
  expect(appStore.get(userDataStateAtom)).toEqual({ userCurrency: { currentTotal: 7 } });
});
