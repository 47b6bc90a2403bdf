import type { AuthTokensDTO } from '@/domain/records/user';
import { AuthAPI } from './AuthAPI';
import { IpAddressesAPI } from './IpAddressesAPI';
import { HttpError, rest } from './rest';
import { StorageHelper } from './storage';
import { TokenHelper } from './TokenHelper';

const HOUR_MS = 3_600_000;
const NOW = Date.UTC(2026, 0, 1);

type Sent = { path: string; token: string | null; body: Record<string, unknown> };
let sent: Sent[] = [];
let answerSignIn: () => Promise<unknown>;

const signIns = () => sent.filter(({ path }) => path.endsWith('/auth/v2'));
const storeToken = (bearerToken: string, expiresMilliseconds?: number) =>
  StorageHelper.setToken({ bearerToken, expiresMilliseconds });
const signIn = (auth?: AuthTokensDTO) => ({ user: { id: 'ann', username: 'Ann' }, auth });

beforeEach(() => {
  jest.spyOn(Date, 'now').mockReturnValue(NOW);
  StorageHelper.clearAll();
  sent = [];
  answerSignIn = async () =>
    signIn({ bearerToken: 'new', expiresMilliseconds: 24 * HOUR_MS, userToken: 'ut2' });
  globalThis.fetch = (async (path: string, { headers, body }: RequestInit) => {
    const token = new Headers(headers).get('Authorization');
    sent.push({ path, token, body: typeof body === 'string' ? JSON.parse(body) : {} });
    const data = path.endsWith('/auth/v2') ? await answerSignIn() : { ip: '192.0.2.1' };
    return new Response(JSON.stringify(data));
  }) as typeof fetch;
});
afterEach(() => jest.restoreAllMocks());

test.each([
  ['an hour and a millisecond', HOUR_MS + 1, 'old', 0],
  ['exactly an hour', HOUR_MS, 'new', 1],
  ['nothing known', undefined, 'old', 0],
])('with %s left', async (_case, leftMs, token, requests) => {
  if (leftMs === undefined) jest.spyOn(StorageHelper, 'getLocalTokenExpiry').mockReturnValue(undefined);
  storeToken('old', leftMs);
  expect(await TokenHelper.GetToken()).toBe(token);
  expect(signIns()).toHaveLength(requests);
});

test('many calls in the last hour lead to one sign-in, and the others go out with the stored token', async () => {
  storeToken('old', 5);
  StorageHelper.setUser({ id: 'ann' });
  StorageHelper.setUserToken('ut1');
  await Promise.all([rest.get('/a'), rest.get('/b'), TokenHelper.GetToken(true), rest.get('/c')]);

  expect(signIns()).toHaveLength(1);
  expect(signIns()[0]).toMatchObject({
    token: null,
    body: {
      userId: 'ann',
      userToken: 'ut1',
      appName: 'VurezoVozo',
      device: { publicIpAddress: '192.0.2.1' },
    },
  });
  const tokens = Object.fromEntries(sent.map(({ path, token }) => [path.replace(/.*\//, ''), token]));
  expect(tokens).toMatchObject({
    a: 'Bearer new',
    b: 'Bearer old',
    c: 'Bearer old',
    'ip-addresses': 'Bearer old',
  });
  expect(StorageHelper.getUserToken()).toBe('ut2');
  await IpAddressesAPI.get();
  expect(sent.at(-1)?.token).toBe('Bearer new');
});

test('a player who signs in during a renewal stays signed in', async () => {
  storeToken('old', 5);
  StorageHelper.setUser({ id: 'guest' });
  const late = answerSignIn;
  answerSignIn = async () => {
    StorageHelper.setUser({ id: 'bob' });
    StorageHelper.setUserToken('bob-ut');
    storeToken('bob-token', 24 * HOUR_MS);
    return late();
  };
  expect(await TokenHelper.GetToken()).toBe('bob-token');
  expect(StorageHelper.getUser()?.id).toBe('bob');
  expect(StorageHelper.getUserToken()).toBe('bob-ut');
});

test('a new device renews without user', async () => {
  await TokenHelper.GetToken(true);
  expect(signIns()[0]?.body).toMatchObject({ userId: null, userToken: '' });
});

test('an answer without tokens keeps the stored one and yields nothing', async () => {
  storeToken('old', 5);
  answerSignIn = async () => signIn();
  expect(await TokenHelper.GetToken()).toBeUndefined();
  expect(StorageHelper.getUser()?.username).toBe('Ann');
  expect(StorageHelper.getToken()).toBe('old');
});

test('a refused renewal yields nothing, and the next call tries again', async () => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  storeToken('old', 5);
  const works = answerSignIn;
  answerSignIn = () => Promise.reject(new Error('offline'));
  expect(await TokenHelper.GetToken()).toBeUndefined();
  answerSignIn = works;
  expect(await TokenHelper.GetToken()).toBe('new');
});

test.each([
  ['counts', false, 'late'],
  ['does not replace that of a later renewal', true, 'new'],
])(
  'a renewal without answer ends after a while; an answer that comes still %s',
  async (_case, again, token) => {
    jest.useFakeTimers({ doNotFake: ['Date'] });
    storeToken('old', 5);
    const works = answerSignIn;
    let answerLate = (_answer: unknown) => {};
    answerSignIn = () =>
      new Promise((resolve) => {
        answerLate = resolve;
      });
    const renewal = TokenHelper.GetToken();
    await jest.advanceTimersByTimeAsync(29_000);
    expect(await TokenHelper.GetToken()).toBe('old');
    expect(signIns()).toHaveLength(1);
    await jest.advanceTimersByTimeAsync(1000);
    expect(await renewal).toBe('old');

    answerSignIn = works;
    if (again) expect(await TokenHelper.GetToken()).toBe('new');
    answerLate(signIn({ bearerToken: 'late', expiresMilliseconds: 24 * HOUR_MS }));
    await jest.advanceTimersByTimeAsync(0);
    expect(StorageHelper.getToken()).toBe(token);
    jest.useRealTimers();
  },
);

describe('a refused token', () => {
  let sequence = 1;
  beforeEach(() => {
    storeToken('old', 24 * HOUR_MS);
    StorageHelper.setUser({ id: 'ann' });
    // Each test comes long after the one before.
    jest.spyOn(Date, 'now').mockReturnValue(NOW + sequence++ * HOUR_MS);
    const works = globalThis.fetch;
    globalThis.fetch = (async (path: string, init: RequestInit) => {
      const answer = await works(path, init);
      const isRefused = new Headers(init.headers).get('Authorization') === 'Bearer old';
      return isRefused && !path.endsWith('/ip-addresses') ? new Response('', { status: 401 }) : answer;
    }) as typeof fetch;
  });
  const triesOf = (name: string) => sent.filter(({ path }) => path.endsWith(name)).length;

  test('is renewed once for all, and each request goes out once more', async () => {
    await Promise.all([rest.get('/a'), rest.repeatable.post('/b'), rest.get('/c')]);
    expect(signIns()).toHaveLength(1);
    expect(['/a', '/b', '/c'].map(triesOf)).toEqual([2, 2, 2]);
  });

  test.each([
    ['while signing in', () => TokenHelper.pauseRenewal(true)],
    ['without an account', () => StorageHelper.clearUser()],
  ])('stays refused %s', async (_case, prepare) => {
    prepare();
    await expect(rest.get('/a')).rejects.toMatchObject({ status: 401 });
    TokenHelper.pauseRenewal(false);
    expect(signIns()).toHaveLength(0);
  });

  test('does not repeat a payment that nobody waits for any more', async () => {
    await expect(rest.repeatable.post('/pay', {}, { mayRepeat: () => false })).rejects.toMatchObject({
      status: 401,
    });
    expect(triesOf('/pay')).toBe(1);
  });

  test.each([
    ['its account', 'bad-auth-13', 1],
    ["the server's own trouble", 'bad-auth-03', 2],
    ['what says nothing about the account', 'bad-auth-09', 2],
  ])('of a sign-in that fails by %s', async (_case, errorCode, tries) => {
    jest.spyOn(console, 'error').mockImplementation(() => {});
    const refusal = new HttpError('status', 'POST', '/auth/v2', 400, { errorCode });
    const signingIn = jest.spyOn(AuthAPI, 'auth').mockRejectedValue(refusal);
    const later = NOW + sequence * HOUR_MS;
    for (const minutes of [0, 0.05, 10]) {
      jest.spyOn(Date, 'now').mockReturnValue(later + minutes * 60_000);
      expect(await TokenHelper.replaceToken('old')).toBeUndefined();
    }
    expect(signingIn).toHaveBeenCalledTimes(tries);
    StorageHelper.setUser({ id: 'ben' });
    await TokenHelper.GetToken(true);
    expect(signingIn).toHaveBeenCalledTimes(tries + 1);
  });

  test('that a new one follows is not renewed again and again', async () => {
    answerSignIn = async () => signIn({ bearerToken: 'old', expiresMilliseconds: 24 * HOUR_MS });
    await expect(rest.get('/a')).rejects.toMatchObject({ status: 401 });
    await expect(rest.get('/a')).rejects.toMatchObject({ status: 401 });
    expect(signIns()).toHaveLength(1);
  });
});
