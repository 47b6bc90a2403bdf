import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { resolve } from 'node:path';
import { Backend } from './Backend';
import { handleRequest } from './server/handleRequest';

type Options = { port?: number; host?: string; client?: string };

/** Starts the backend in this process, on a free port unless told otherwise. */
export async function startStandin({ port = 0, host = '127.0.0.1', client = 'dist/web' }: Options = {}) {
  const backend = new Backend();
  const server = createServer(handleRequest(backend, resolve(client)));
  await new Promise<void>((done, fail) => {
    server.once('error', fail);
    server.listen(port, host, done);
  });
  const address = server.address() as AddressInfo;
  return {
    backend,
    port: address.port,
    url: `http://${host === '0.0.0.0' ? '127.0.0.1' : host}:${address.port}`,
    async stop() {
      const closed = new Promise((done) => server.close(done));
      server.closeAllConnections();
      await closed;
    },
  };
}
