import { EndpointConfig } from '@/domain/EndpointConfig';
import type { ApiErrorDTO } from '@/domain/records/user';
import { StorageHelper } from './storage';

export type RestOptions = {
  /** Sent without Authorization header; asks for no token. */
  open?: boolean;
  timeoutMs?: number;
  signal?: AbortSignal;
  /** Members without a value are left out, lists repeat their name. */
  query?: object;
  headers?: Record<string, string>;
};

export type RestResponse<T> = { status: number; headers: Headers; data: T };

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

type TokenSource = () => Promise<string | null | undefined>;

let userAgent = '';
let getToken: TokenSource = async () => StorageHelper.getToken();

/** From then on every request bears this User-Agent. */
export function setUserAgent(text: string) {
  userAgent = text;
}

/** Renewing a token makes requests of its own, so TokenHelper stands above this file and registers here. */
export function setTokenSource(source: TokenSource) {
  getToken = source;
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

function parseBody(text: string): unknown {
  if (!text) return null;
  try {
    return JSON.parse(text);
  } catch {
    return text; // the health check answers in plain text
  }
}

async function send<T>(
  method: string,
  path: string,
  body: unknown,
  { open = false, timeoutMs, signal, query = {}, headers }: RestOptions = {},
): Promise<RestResponse<T>> {
  const allHeaders: Record<string, string> = {
    Accept: 'application/json',
    'Content-Type': 'application/json',
    ...(userAgent && { 'User-Agent': userAgent }),
    ...headers,
  };
  if (!open) allHeaders.Authorization = `Bearer ${(await getToken()) ?? null}`;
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

  let response: Response;
  let data: unknown;
  try {
    response = await fetch(`${EndpointConfig.API}${path}${queryText(query)}`, {
      method,
      signal: controller.signal,
      body: body == null ? undefined : JSON.stringify(body),
      headers: allHeaders,
    });
    data = parseBody(await response.text());
  } catch {
    throw fail(late ? 'timeout' : controller.signal.aborted ? 'abort' : 'network');
  } finally {
    clearTimeout(timer);
    signal?.removeEventListener('abort', abort);
  }
  if (!response.ok) throw fail('status', response.status, data);
  return { status: response.status, headers: response.headers, data: data as T };
}

/** One call is one request to the backend; it fails with an HttpError. Paths start with "/". */
export const rest = {
  get: <T>(path: string, options?: RestOptions) => send<T>('GET', path, undefined, options),
  /** Without a body (or with null) nothing is sent in its place. */
  post: <T>(path: string, body?: unknown, options?: RestOptions) => send<T>('POST', path, body, options),
  put: <T>(path: string, body?: unknown, options?: RestOptions) => send<T>('PUT', path, body, options),
  delete: <T>(path: string, options?: RestOptions) => send<T>('DELETE', path, undefined, options),
};
