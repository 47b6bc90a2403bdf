import { EndpointConfig } from '@/domain/EndpointConfig';
import type { ApiErrorDTO } from '@/domain/records/user';
import { learnServerTime } from '@/domain/serverClock';
import { withoutGaps } from '@/domain/utils/objects';
import { timeout } from '@/domain/utils/timeout';
import { LONGEST_WAIT_MS } from './inTime';
import { StorageHelper } from './storage';

export type RestOptions = {
  /** Sent without Authorization header; asks for no token. */
  open?: boolean;
  /** One that the caller holds already, in place of asking for one. */
  token?: string | null;
  /** Asked before a request goes out again, for a new token or an answer: a payment must still be wanted. */
  mayRepeat?: () => boolean;
  /** The answer still counts once another player has signed in. */
  keepsAnswer?: boolean;
  /** Any answer but a list, or nothing, is none. */
  isList?: boolean;
  /** Without one only reads end: a late answer to a sign-in or a payment still counts. */
  timeoutMs?: number;
  signal?: AbortSignal;
  /** Members without a value are left out, lists repeat their name. */
  query?: object;
  headers?: Record<string, string>;
};

export type RestResponse<T> = { status: number; headers: Headers; data: T };

/** What took the answer away may last a moment. */
const REPEAT_AFTER_MS = 1000;

type Failure = 'status' | 'timeout' | 'abort' | 'network';

const failureTexts: Record<Failure, string> = {
  status: 'The server refused the request',
  timeout: 'The server took too long to answer',
  abort: 'The request was cancelled',
  network: 'The server could not be reached',
};

export class HttpError extends Error {
  override readonly name = 'HttpError';

  constructor(
    readonly kind: Failure,
    readonly method: string,
    readonly path: string,
    /** 0 when no answer came. */
    readonly status = 0,
    /** What the server said about it; empty when it said nothing readable. */
    readonly body: ApiErrorDTO = {},
  ) {
    super(kind === 'status' ? `${failureTexts.status} (${status})` : failureTexts[kind]);
  }
}

/** The server said no. Of other failures nobody knows whether the request had its effect. */
export const isRefusal = (error: unknown): error is HttpError =>
  error instanceof HttpError && error.kind === 'status';

/** A refusal that left all as it was. After a fault of the server's own, the request may have had its effect. */
export const isPlainRefusal = (error: unknown): error is HttpError => isRefusal(error) && error.status < 500;

type Token = string | null | undefined;
type TokenSource = {
  getToken(): Promise<Token>;
  /** A token in place of one that the backend refused, if there is any. */
  replaceToken?(refused: Token): Promise<Token>;
};

let userAgent = '';
let tokens: TokenSource = { getToken: async () => StorageHelper.getToken() };

/** From then on every request bears this User-Agent. */
export function setUserAgent(text: string) {
  userAgent = text;
}

/** Renewing a token makes requests of its own, so TokenHelper stands above this file and registers here. */
export function setTokenSource(source: TokenSource) {
  tokens = source;
}

function queryText(query: object) {
  const pairs = Object.entries(query).flatMap(([name, value]) =>
    [value].flat().map((item) => [name, item] as const),
  );
  const text = pairs
    .filter(([, value]) => value != null)
    .map(([name, value]) => `${encodeURIComponent(name)}=${encodeURIComponent(String(value))}`)
    .join('&');
  return text && `?${text}`;
}

/** Hardly any answer has one, and the largest ones are long lists. */
const HAS_GAP = /[[,]\s*null\s*[,\]]/;

function parseBody(text: string): unknown {
  if (!text) return null;
  try {
    const body = JSON.parse(text);
    return HAS_GAP.test(text) ? withoutGaps(body) : body;
  } catch {
    return text; // the health check answers in plain text
  }
}

/** Nothing else is ever answered from a store on the way. */
const mayBeStored = (headers: Headers) =>
  ['Age', 'Expires', 'Last-Modified'].some((name) => headers.has(name)) ||
  /max-age/i.test(headers.get('Cache-Control') ?? '');

/** What a proxy or a network's login page says in the backend's place; nobody knows whether that was reached. */
const isWebPage = (text: string) => /^\s*<[!?a-z]/i.test(text);

async function send<T>(
  method: string,
  path: string,
  body: unknown,
  options: RestOptions = {},
): Promise<RestResponse<T>> {
  if (options.open) return sendAs<T>(undefined, method, path, body, options);

  // Another player may sign in at any time: nothing goes out with their token, or opens prizes in front of them.
  const player = StorageHelper.getUser()?.id;
  const stayWithPlayer = () => {
    if (player && StorageHelper.getUser()?.id !== player) throw new HttpError('abort', method, path);
  };
  const sendWith = async (token: Token) => {
    stayWithPlayer();
    const answer = await sendAs<T>(token ?? null, method, path, body, options);
    if (!options.keepsAnswer) stayWithPlayer();
    return answer;
  };

  const token = options.token === undefined ? await tokens.getToken() : options.token;
  try {
    return await sendWith(token);
  } catch (error) {
    if (!(error instanceof HttpError && error.status === 401)) throw error;
    const another = await tokens.replaceToken?.(token);
    if (!another || options.mayRepeat?.() === false) throw error;
    return sendWith(another);
  }
}

async function sendAs<T>(
  token: string | null | undefined,
  method: string,
  path: string,
  body: unknown,
  {
    isList,
    timeoutMs = method === 'GET' ? LONGEST_WAIT_MS : undefined,
    signal,
    query = {},
    headers,
  }: RestOptions,
): Promise<RestResponse<T>> {
  const allHeaders: Record<string, string> = {
    Accept: 'application/json',
    'Content-Type': 'application/json',
    ...(userAgent && { 'User-Agent': userAgent }),
    ...(token !== undefined && { Authorization: `Bearer ${token}` }),
    ...headers,
  };
  const fail = (kind: Failure, status?: number, answer?: unknown) =>
    new HttpError(kind, method, path, status, answer && typeof answer === 'object' ? answer : {});

  const controller = new AbortController();
  const abort = () => controller.abort();
  if (signal?.aborted) throw fail('abort');
  signal?.addEventListener('abort', abort);
  let late = false;
  const timer =
    timeoutMs === undefined
      ? undefined
      : setTimeout(() => {
          late = true;
          abort();
        }, timeoutMs);

  const askedAt = Date.now();
  let response: Response;
  let text: string;
  try {
    response = await fetch(`${EndpointConfig.API}${path}${queryText(query)}`, {
      method,
      signal: controller.signal,
      // iPhones keep answers by themselves, such as "maintenance". On phones this puts the time into a read's address.
      cache: 'no-store',
      body: body == null ? undefined : JSON.stringify(body),
      headers: allHeaders,
    });
    text = await response.text();
  } catch {
    throw fail(late ? 'timeout' : controller.signal.aborted ? 'abort' : 'network');
  } finally {
    clearTimeout(timer);
    signal?.removeEventListener('abort', abort);
  }
  learnServerTime(response.headers.get('Date'), askedAt, method === 'GET' && mayBeStored(response.headers));
  if (response.ok && isWebPage(text)) throw fail('network');
  const data = parseBody(text);
  if (!response.ok) throw fail('status', response.status, data);
  if (isList && data !== null && !Array.isArray(data)) throw fail('network');
  return { status: response.status, headers: response.headers, data: data as T };
}

/** No answer of the backend's own: a gateway's word says nothing about what it did, or does still. */
export const isLost = (error: unknown) =>
  error instanceof HttpError && (error.kind === 'network' || [502, 503, 504].includes(error.status));

/** Without an answer it asks once more. */
export async function askTwice<T>(ask: () => Promise<T>, mayRepeat?: () => boolean) {
  try {
    return await ask();
  } catch (error) {
    if (!isLost(error)) throw error;
    await timeout(REPEAT_AFTER_MS);
    if (mayRepeat?.() === false) throw error;
    return ask();
  }
}

const insist = <T>(method: string, path: string, body: unknown, options?: RestOptions) =>
  askTwice(() => send<T>(method, path, body, options), options?.mayRepeat);

type NoList<T> = [Extract<T, readonly unknown[]>] extends [never] ? string : never;

/**
 * Requests to the backend, which fail with an HttpError. Paths start with "/". What pays, claims or ends something is
 * no matter of `rest` but of `final`, which finds out what came of it when no answer does.
 */
export const rest = {
  get: <T>(path: NoList<T>, options?: RestOptions) => send<T>('GET', path, undefined, options),
  list: <T>(path: string, options?: RestOptions) =>
    send<T[] | null>('GET', path, undefined, { ...options, isList: true }),
  /** Done twice it is as done once: without an answer it goes out once more before it counts as failed. */
  repeatable: {
    get: <T>(path: string, options?: RestOptions) => insist<T>('GET', path, undefined, options),
    /** Without a body (or with null) nothing is sent in its place. */
    post: <T>(path: string, body?: unknown, options?: RestOptions) => insist<T>('POST', path, body, options),
    put: <T>(path: string, body?: unknown, options?: RestOptions) => insist<T>('PUT', path, body, options),
    delete: <T>(path: string, options?: RestOptions) => insist<T>('DELETE', path, undefined, options),
  },
  /** For what should not be done twice, while nobody is worse off if it failed or its answer was lost. */
  once: {
    post: <T>(path: string, body?: unknown, options?: RestOptions) => send<T>('POST', path, body, options),
    put: <T>(path: string, body?: unknown, options?: RestOptions) => send<T>('PUT', path, body, options),
    delete: <T>(path: string, options?: RestOptions) => send<T>('DELETE', path, undefined, options),
  },
};
