import { HttpTransportType, HubConnectionBuilder, LogLevel } from '@microsoft/signalr';
import { until } from '../../test/until';
import type { startStandin } from '../startStandin';

declare const nodeFetch: typeof fetch;
Object.defineProperty(globalThis, 'fetch', { value: nodeFetch, configurable: true, writable: true });

jest.setTimeout(30_000);

export type Standin = Awaited<ReturnType<typeof startStandin>>;

/** Asks the backend as a client would. */
export async function ask(standin: Standin, method: string, path: string, json?: unknown, token?: string) {
  const response = await fetch(standin.url + path, {
    method,
    headers: { 'Content-Type': 'application/json', ...(token && { Authorization: `Bearer ${token}` }) },
    body: json === undefined ? undefined : JSON.stringify(json),
  });
  const text = await response.text();
  let body = null;
  try {
    body = text ? JSON.parse(text) : null;
  } catch {
    body = text;
  }
  return { status: response.status, body };
}

export async function signIn(standin: Standin) {
  const { body } = await ask(standin, 'POST', '/auth/v2', { device: {}, appName: 'VurezoVozo' });
  return { userId: String(body.user.id), token: String(body.auth.bearerToken) };
}

/** Waits until questions are answered with how things are by now. */
export const upToDate = ({ backend: { figures, world } }: Standin) =>
  until(() => JSON.stringify(figures.told) === JSON.stringify(world), 'the figures');

export function connect(standin: Standin, hub: string, token: string) {
  return new HubConnectionBuilder()
    .withUrl(`${standin.url}/hubs/${hub}`, {
      transport: HttpTransportType.WebSockets,
      accessTokenFactory: () => token,
    })
    .withAutomaticReconnect([0, 50, 50, 50, 50])
    .configureLogging(LogLevel.None)
    .build();
}
