import { errorRecord } from './errorRecord';
import { type HttpError, type RestOptions, rest, setTokenSource, setUserAgent } from './rest';
import { StorageHelper } from './storage';

const fetchMock = jest.fn<Promise<Response>, [string, RequestInit]>();

const answer = (status: number, body: string) => new Response(body, { status });
const lastRequest = () => {
  const [url, init] = fetchMock.mock.lastCall ?? [];
  return { url, ...init, headers: new Headers(init?.headers) };
};
const failureOf = (request: Promise<unknown>): Promise<HttpError> =>
  request.then(
    () => Promise.reject(new Error('The request did not fail')),
    (error) => error,
  );

/** Answers only when it is told to stop, like a server that hangs. */
const hang = (_url: string, init: RequestInit) =>
  new Promise<Response>((_resolve, reject) => {
    init.signal?.addEventListener('abort', () => reject(new Error('stopped')));
  });

beforeEach(() => {
  globalThis.fetch = fetchMock as unknown as typeof fetch;
  fetchMock.mockReset().mockImplementation(async () => answer(200, '{"a":1}'));
  setTokenSource({ getToken: async () => 'secret-token' });
});

test('every request asks for the token anew, an open one never', async () => {
  const tokens = ['first', 'second'];
  setTokenSource({ getToken: async () => tokens.shift() });
  await rest.get('/a');
  expect(lastRequest().headers.get('Authorization')).toBe('Bearer first');
  await rest.get('/a', { open: true });
  expect(lastRequest().headers.has('Authorization')).toBe(false);
  await rest.get('/a');
  expect(lastRequest().headers.get('Authorization')).toBe('Bearer second');
  await rest.get('/a');
  expect(lastRequest().headers.get('Authorization')).toBe('Bearer null');
});

test('requests bear the User-Agent from when it is known', async () => {
  await rest.get('/a');
  expect(lastRequest().headers.has('User-Agent')).toBe(false);
  setUserAgent('App/1, android');
  await rest.get('/a');
  expect(lastRequest().headers.get('User-Agent')).toBe('App/1, android');
});

test.each<[string, unknown, string | undefined]>([
  ['a record', { a: 1 }, '{"a":1}'],
  ['an empty record', {}, '{}'],
  ['a bare id', 'x"y', '"x\\"y"'],
  ['a list of ids', ['x', 'y'], '["x","y"]'],
  ['nothing for null', null, undefined],
])('a body is sent as %s', async (_case, body, sent) => {
  await rest.repeatable.post('/a', body);
  expect(lastRequest().body).toBe(sent);
});

test('a query record leaves out what has no value and repeats lists', async () => {
  await rest.get('/a', { query: { b: 'ü &', none: undefined, no: null, zero: 0, list: [1, 2] } });
  expect(lastRequest().url).toMatch(/\/a\?b=%C3%BC%20%26&zero=0&list=1&list=2$/);
});

test.each<[string, string, unknown]>([
  ['JSON', '{"a":[1]}', { a: [1] }],
  ['plain text', 'Healthy', 'Healthy'],
  ['an empty answer', '', null],
])('an answer of %s is read', async (_case, text, data) => {
  fetchMock.mockResolvedValue(answer(200, text));
  expect(await rest.get('/a')).toMatchObject({ status: 200, data });
});

test.each([
  ['[{"a":1}]', [{ a: 1 }]],
  ['', null],
  ['{}', undefined],
  ['Healthy', undefined],
])('a list answered by %s', async (text, data) => {
  fetchMock.mockResolvedValue(answer(200, text));
  if (data === undefined) expect(await failureOf(rest.list('/a'))).toMatchObject({ kind: 'network' });
  else expect(await rest.list('/a')).toMatchObject({ data });
});

test.each<[HttpError['kind'], (url: string, init: RequestInit) => Promise<Response>, RestOptions]>([
  ['timeout', hang, { timeoutMs: 5 }],
  ['abort', hang, { signal: AbortSignal.abort() }],
  ['network', () => Promise.reject(new Error('offline')), {}],
])('a failure by %s is told apart', async (kind, behave, options) => {
  fetchMock.mockImplementation(behave);
  expect(await failureOf(rest.get('/a', options))).toMatchObject({ kind, status: 0, body: {} });
});

test('without an answer a read ends by itself, and nothing else does', async () => {
  jest.useFakeTimers();
  fetchMock.mockImplementation(hang);
  const ended: string[] = [];
  const end = ({ kind, path }: HttpError) => ended.push(`${kind} ${path}`);
  rest.get('/courses').catch(end);
  rest.once.post('/payments').catch(end);
  await jest.advanceTimersByTimeAsync(120_000);
  expect(ended).toEqual(['timeout /courses']);
  jest.useRealTimers();
});

test('a caller can end a request that is under way', async () => {
  fetchMock.mockImplementation(hang);
  const controller = new AbortController();
  const failure = failureOf(rest.get('/a', { signal: controller.signal }));
  await Promise.resolve();
  controller.abort();
  expect((await failure).kind).toBe('abort');
});

test('what is logged of a refusal names it without headers, tokens, query or further fields', async () => {
  const body = { message: 'Too few tokens', errorCode: 'Rounds-E02', usernames: ['someone'] };
  fetchMock.mockResolvedValue(answer(400, JSON.stringify(body)));
  const error = await failureOf(rest.repeatable.post('/rounds?email=a@b.c', { secret: 1 }));
  expect(error.body).toEqual(body);
  expect(errorRecord(error)).toEqual({
    message: 'Too few tokens',
    status: 400,
    errorCode: 'Rounds-E02',
    method: 'POST',
    path: '/rounds',
  });
});

test.each([
  ['<!DOCTYPE html><title>Log in to the Wi-Fi</title>', 'network'],
  ['<html><body>Proxy</body></html>', 'network'],
  ['<?xml version="1.0"?><!DOCTYPE html><html></html>', 'network'],
  ['<script>location = "/login"</script>', 'network'],
])('a web page is no answer: %s', async (page, kind) => {
  fetchMock.mockResolvedValue(answer(200, page));
  expect(await failureOf(rest.repeatable.post('/a'))).toMatchObject({ kind, status: 0 });
});

describe('another player signs in', () => {
  const signIn = (id: string) => StorageHelper.setUser({ id });
  beforeEach(() => signIn('first'));
  afterEach(() => StorageHelper.clearUser());

  test('while the token is fetched: nothing goes out with theirs', async () => {
    setTokenSource({
      getToken: async () => {
        signIn('second');
        return "the second player's";
      },
    });
    expect(await failureOf(rest.repeatable.post('/claims'))).toMatchObject({ kind: 'abort' });
    expect(fetchMock).not.toHaveBeenCalled();
  });

  test('while a refused token is replaced: the request is not repeated', async () => {
    fetchMock.mockImplementation(async () => answer(401, ''));
    setTokenSource({
      getToken: async () => "the first player's",
      replaceToken: async () => {
        signIn('second');
        return "the second player's";
      },
    });
    expect(await failureOf(rest.repeatable.post('/claims'))).toMatchObject({ kind: 'abort' });
    expect(fetchMock).toHaveBeenCalledTimes(1);
  });

  test('before the answer comes: only who must know it gets it', async () => {
    fetchMock.mockImplementation(async () => {
      signIn('second');
      return answer(200, '{"a":1}');
    });
    expect(await failureOf(rest.repeatable.post('/claims'))).toMatchObject({ kind: 'abort' });
    signIn('first');
    expect(await rest.repeatable.post('/pending-products', {}, { keepsAnswer: true })).toMatchObject({
      data: { a: 1 },
    });
  });
});

test.each([
  ['on the way', () => Promise.reject(new Error('offline')), 2],
  ['by a gateway', async () => answer(502, ''), 2],
  ['never: it was refused', async () => answer(400, ''), 1],
])('what may be repeated goes out once more when its answer is lost %s', async (_case, fail, requests) => {
  jest.useFakeTimers();
  fetchMock.mockImplementationOnce(fail);
  const outcome = rest.repeatable.put('/a').catch((error) => error);
  await jest.advanceTimersByTimeAsync(1000);
  expect(await outcome).toMatchObject({ status: requests === 1 ? 400 : 200 });
  expect(fetchMock).toHaveBeenCalledTimes(requests);
  jest.useRealTimers();
});
