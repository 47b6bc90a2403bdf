import type { IncomingMessage, ServerResponse } from 'node:http';
import { join } from 'node:path';
import { pipeline, Readable } from 'node:stream';
import { setTimeout as wait } from 'node:timers/promises';
import type { Backend } from '../Backend';
import { route } from '../rest';
import { recordsIn } from '../world/germanRecords';
import { settleContests } from '../world/settleContests';
import { controlRoute } from './control';
import type { HubServer } from './HubServer';
import type { RestEntry } from './RequestLog';
import { type Match, Problem, Reply } from './router';
import { serveStatic } from './staticFiles';

/** Holds the clips of replays and the tutorial's film: files, as players ask for parts of them. */
const PICTURES = join(__dirname, '..', 'pictures');
const MAX_BODY_BYTES = 10 * 1024 * 1024;

async function readBody(request: IncomingMessage) {
  const chunks: Buffer[] = [];
  let length = 0;
  for await (const chunk of request) {
    length += chunk.length;
    if (length <= MAX_BODY_BYTES) chunks.push(chunk);
  }
  if (length > MAX_BODY_BYTES) throw new Problem(413, 'The request is too large.');
  return Buffer.concat(chunks).toString('utf8');
}

function parseBody(sent: string): { value: unknown; isValid: boolean } {
  try {
    return { value: sent ? JSON.parse(sent) : null, isValid: true };
  } catch {
    return { value: sent, isValid: false };
  }
}

async function answer(run: () => unknown): Promise<Reply> {
  try {
    const result = await run();
    return result instanceof Reply ? result : new Reply(200, result);
  } catch (error) {
    if (!(error instanceof Problem)) console.error(error);
    const { status, message, errorCode, more } =
      error instanceof Problem ? error : new Problem(500, 'Something went wrong.');
    return new Reply(status, { ...more, message, errorCode });
  }
}

function send(response: ServerResponse, { status, body, headers }: Reply) {
  if (response.destroyed) return;
  const type = { 'Content-Type': 'application/json', 'Cache-Control': 'no-store' };
  response.writeHead(status, { ...type, ...headers });
  if (body instanceof Readable) return void pipeline(body, response, () => {});
  const isRaw = typeof body === 'string' && headers['Content-Type'];
  const data = Buffer.isBuffer(body) || isRaw ? body : body === undefined ? '' : JSON.stringify(body);
  response.end(data);
}

function translate(reply: Reply, languageCode: string | null | undefined) {
  const { status, body, headers } = reply;
  const isFile = Buffer.isBuffer(body) || body instanceof Readable;
  return isFile ? reply : new Reply(status, recordsIn(languageCode, body), headers);
}

/** The browser client may come from another address, such as a bundler that reloads it. */
function allowOrigin(request: IncomingMessage, response: ServerResponse) {
  const { origin } = request.headers;
  // Also without one: browsers would show what they stored of it to pages from elsewhere, who may not have it.
  response.setHeader('Vary', 'Origin');
  if (!origin) return;
  response.setHeader('Access-Control-Allow-Origin', origin);
  response.setHeader('Access-Control-Allow-Credentials', 'true');
  response.setHeader('Access-Control-Allow-Methods', 'GET, POST, PUT, PATCH, DELETE');
  response.setHeader(
    'Access-Control-Allow-Headers',
    request.headers['access-control-request-headers'] ?? '*',
  );
  response.setHeader('Access-Control-Expose-Headers', 'Date');
}

export function handleRequest(backend: Backend, hubs: HubServer, clientFolder: string) {
  function findHandler(method: string, path: string): Match | undefined {
    const hub = /^\/hubs\/([^/]+)\/negotiate$/.exec(path)?.[1];
    if (hub && method === 'POST') return { run: () => hubs.negotiate(hub), params: {} };
    return route(method, path);
  }

  return async (request: IncomingMessage, response: ServerResponse) => {
    const method = request.method ?? 'GET';
    const pathWithQuery = request.url ?? '/';
    const queryAt = pathWithQuery.indexOf('?');
    const path = queryAt < 0 ? pathWithQuery : pathWithQuery.slice(0, queryAt);
    const query = new URLSearchParams(queryAt < 0 ? '' : pathWithQuery.slice(queryAt));

    // Clients learn the time from it, so it follows the shiftable clock.
    response.setHeader('Date', new Date(backend.clock.now()).toUTCString());
    allowOrigin(request, response);
    if (method === 'OPTIONS') return void response.writeHead(204).end();

    const isControl = path.startsWith('/_standin');
    const found = isControl ? controlRoute(method, path) : findHandler(method, path);
    const isClip = /^\/(clips|tutorials)\//.test(path);
    if (!isControl && !found && !isClip && (await serveStatic(clientFolder, request, response, path))) return;

    let sent = '';
    let tooLarge: unknown;
    try {
      sent = await readBody(request);
    } catch (error) {
      // A request that broke off needs no answer.
      if (!(error instanceof Problem)) return;
      tooLarge = error;
    }
    const { value: body, isValid } = parseBody(sent);
    const userId = backend.tokens.userOf(request.headers.authorization) ?? '';

    const run = () => {
      if (tooLarge) throw tooLarge;
      if (!found) throw new Problem(404, `There is nothing at ${path}`);
      if (found === 'otherMethod') throw new Problem(405, `${method} is not allowed here`);
      const isOpen = isControl || found.run.isOpen;
      if (!isOpen && !userId) throw new Problem(401, 'A valid bearer token is needed.');
      if (!isValid && !path.startsWith('/hubs/')) throw new Problem(400, 'The body is no valid JSON.');
      const { run, params } = found;
      const call = { backend, params, query, body, headers: request.headers, userId };
      if (isControl) return run(call);
      settleContests(backend);
      // Whoever signs in must find what is his.
      if (run.isOpen) return run(call);
      const isQuestion = run.isQuestion ?? method === 'GET';
      return isQuestion ? run({ ...call, backend: backend.asTold }) : backend.figures.change(() => run(call));
    };
    if (isControl) return send(response, await answer(run));

    const entry = backend.log.add<RestEntry>({
      kind: 'rest',
      method,
      path: pathWithQuery,
      headers: request.headers,
      body,
      status: null,
    });
    const rule = backend.rules.take(method, pathWithQuery);
    const hasEffect = !rule || rule.keepEffect || !(rule.abort || rule.reply);
    const answered = hasEffect ? await answer(run) : new Reply(200);
    // Whoever isn't signed in reads the phone's language.
    const phoneLanguage = request.headers['accept-language']?.slice(0, 2);
    let reply = translate(answered, backend.world.users[userId]?.languageCode ?? phoneLanguage);
    if (rule) {
      reply = rule.reply ?? reply;
      if (rule.hold) await backend.rules.hold(rule);
      if (rule.delayMs) await wait(rule.delayMs);
      if (rule.abort) {
        entry.status = 0;
        return void request.socket.destroy();
      }
    }
    if (isClip && !rule?.reply && (await serveStatic(PICTURES, request, response, path))) {
      entry.status = response.statusCode;
      return;
    }
    entry.status = reply.status;
    send(response, reply);
  };
}
