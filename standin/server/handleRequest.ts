import type { IncomingMessage, ServerResponse } from 'node:http';
import type { Backend } from '../Backend';
import { healthRoutes } from '../rest/health';
import { createRouter, Reply } from './router';
import { serveStatic } from './staticFiles';

const route = createRouter(healthRoutes);

export function handleRequest(backend: Backend, clientFolder: string) {
  return async (request: IncomingMessage, response: ServerResponse) => {
    const url = new URL(request.url ?? '/', 'http://standin');
    const found = route(request.method ?? 'GET', url.pathname);
    if (found?.run) {
      const reply = found.run({ backend, params: found.params, query: url.searchParams, body: null, headers: request.headers, userId: '' });
      if (reply instanceof Reply) response.writeHead(reply.status, reply.headers).end(reply.body);
      return;
    }
    if (await serveStatic(clientFolder, request, response, url.pathname)) return;
    response.writeHead(404, { 'Content-Type': 'application/json' });
    response.end(JSON.stringify({ message: `There is nothing at ${url.pathname}`, errorCode: '' }));
  };
}
