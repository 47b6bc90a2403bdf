import { randomUUID } from 'node:crypto';
import type { IncomingMessage } from 'node:http';
import type { Duplex } from 'node:stream';
import { WebSocketServer } from 'ws';
import type { Hub } from './Hub';
import { Problem } from './router';
import type { Tokens } from './Tokens';

const MAX_MESSAGE_BYTES = 256 * 1024;

/** Lets clients in: the negotiation over HTTP, then the WebSocket. */
export class HubServer {
  private readonly sockets = new WebSocketServer({ noServer: true, maxPayload: MAX_MESSAGE_BYTES });
  private readonly hubs: ReadonlyMap<string, Hub>;
  private readonly negotiated = new Map<string, string>();

  constructor(
    hubs: Hub[],
    private readonly tokens: Tokens,
  ) {
    this.hubs = new Map(hubs.map((hub) => [hub.name, hub]));
  }

  negotiate(hubName: string) {
    const hub = this.hubs.get(hubName);
    if (!hub) throw new Problem(404, `There is no hub ${hubName}`);
    if (hub.refuses()) throw new Problem(503, 'The hub takes no connections');
    const connectionId = randomUUID();
    const connectionToken = randomUUID();
    this.negotiated.set(connectionToken, connectionId);
    return {
      negotiateVersion: 1,
      connectionId,
      connectionToken,
      availableTransports: [{ transport: 'WebSockets', transferFormats: ['Text'] }],
    };
  }

  upgrade(request: IncomingMessage, socket: Duplex, head: Buffer) {
    socket.on('error', () => socket.destroy());
    const refuse = (status: string) =>
      socket.end(`HTTP/1.1 ${status}\r\nConnection: close\r\nContent-Length: 0\r\n\r\n`);
    const [path = '', queryText] = (request.url ?? '').split('?');
    const query = new URLSearchParams(queryText);
    const hub = this.hubs.get(path.replace(/^\/hubs\//, ''));
    if (!hub) return refuse('404 Not Found');
    const userId = this.tokens.userOf(request.headers.authorization ?? query.get('access_token') ?? '');
    if (!userId) return refuse('401 Unauthorized');

    const connectionToken = query.get('id');
    const negotiated = this.negotiated.get(connectionToken ?? '');
    if (connectionToken && !negotiated) return refuse('404 Not Found');
    // A client may skip the negotiation; then this is its try.
    if (negotiated ? hub.troubles.refuse === true : hub.refuses()) return refuse('503 Service Unavailable');
    this.negotiated.delete(connectionToken ?? '');
    this.sockets.handleUpgrade(request, socket, head, (webSocket) =>
      hub.accept(webSocket, negotiated ?? randomUUID(), userId),
    );
  }
}
