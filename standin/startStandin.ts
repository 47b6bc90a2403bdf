import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { networkInterfaces } from 'node:os';
import { resolve } from 'node:path';
import { Backend } from './Backend';
import { HubServer } from './server/HubServer';
import { handleRequest } from './server/handleRequest';

type Options = {
  port?: number;
  host?: string;
  /** The folder of the browser client. */
  client?: string;
  /** Below 1 the robots hurry, for tests. */
  pace?: number;
};

/** A phone on the same network can't reach the loopback address. */
const addressFor = (host: string) =>
  host === '0.0.0.0'
    ? (Object.values(networkInterfaces())
        .flatMap((list) => list ?? [])
        .find((one) => one.family === 'IPv4' && !one.internal)?.address ?? '127.0.0.1')
    : host;

/** Starts the backend in this process, on a free port unless told otherwise. */
export async function startStandin({
  port = 0,
  host = '127.0.0.1',
  client = 'dist/web',
  pace,
}: Options = {}) {
  // With the usual five seconds a busy machine sends requests into connections that are just being closed.
  const server = createServer({ keepAliveTimeout: 60_000 });
  await new Promise<void>((done, fail) => {
    server.once('error', fail);
    server.listen(port, host, done);
  });
  const address = server.address() as AddressInfo;
  const backend = new Backend(`http://${addressFor(host)}:${address.port}`, pace);
  const hubs = new HubServer(Object.values(backend.hubs), backend.tokens);
  server.on('request', handleRequest(backend, hubs, resolve(client)));
  server.on('upgrade', (request, socket, head) => hubs.upgrade(request, socket, head));
  return {
    backend,
    port: address.port,
    url: `http://${host === '0.0.0.0' ? '127.0.0.1' : host}:${address.port}`,
    async stop() {
      backend.stop();
      const closed = new Promise((done) => server.close(done));
      server.closeAllConnections();
      await closed;
    },
  };
}
