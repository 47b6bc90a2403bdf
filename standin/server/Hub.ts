import { randomUUID } from 'node:crypto';
import type { WebSocket } from 'ws';
import type { LateFigures } from '../world/LateFigures';
import { isRecord, text } from './input';
import type { RequestLog } from './RequestLog';

const RECORD_END = '\x1e';
const PING_INTERVAL_MS = 15_000;
const CLIENT_TIMEOUT_MS = 30_000;
const HANDSHAKE_TIMEOUT_MS = 15_000;
/** An answer tells how things stood when the client asked; until it arrives, news may have overtaken it. */
const ANSWERS_LATE_MS = 300;

const MessageType = { Invocation: 1, StreamInvocation: 4, Completion: 3, Ping: 6, Close: 7 } as const;

const encode = (message: object) => JSON.stringify(message) + RECORD_END;

/** Refuses a client's call with a message that the client gets to see. */
export class HubError extends Error {}

export type HubMethod = (client: HubClient, ...args: unknown[]) => unknown;

export type HubDefinition = {
  /** Messages that travel as {ackId, payload}, to be answered with ClientAckMessage. */
  acknowledged?: readonly string[];
  connected?(client: HubClient): void;
  disconnected?(client: HubClient): void;
  methods: Record<string, HubMethod>;
};

type Troubles = {
  /** All new connections, or so many more tries. */
  refuse: boolean | number;
  /** So many more connections end with an error at their first call, unread: the hub could not let them in. */
  failures: number;
  closeDelayMs: number;
  delayMs: number;
  rejectMethod: string;
  silent: boolean;
};

const noTroubles: Troubles = {
  refuse: false,
  failures: 0,
  closeDelayMs: 0,
  delayMs: 0,
  rejectMethod: '',
  silent: false,
};

/** One SignalR hub: the JSON protocol over WebSockets. */
export class Hub {
  troubles = { ...noTroubles };
  readonly clients = new Set<HubClient>();
  /** The clients, and those who have not greeted yet. */
  readonly connected = new Set<HubClient>();
  private readonly methods = new Map<string, HubMethod>();
  private readonly acknowledged: ReadonlySet<string>;

  constructor(
    readonly name: string,
    readonly definition: HubDefinition,
    readonly backend: { log: RequestLog; pace: number; figures: LateFigures },
  ) {
    this.acknowledged = new Set(definition.acknowledged);
    this.methods.set('clientackmessage', () => {});
    for (const [method, run] of Object.entries(definition.methods))
      this.methods.set(method.toLowerCase(), run);
  }

  /** Counts a try to connect, and tells whether it is refused. */
  refuses() {
    const { refuse } = this.troubles;
    if (typeof refuse === 'number') this.troubles.refuse = Math.max(0, refuse - 1);
    return refuse === true || (typeof refuse === 'number' && refuse > 0);
  }

  accept(socket: WebSocket, connectionId: string, userId: string) {
    new HubClient(this, socket, connectionId, userId);
  }

  toAll(method: string, ...args: unknown[]) {
    for (const client of this.clients) client.send(method, ...args);
  }

  toGroup(group: string, method: string, ...args: unknown[]) {
    for (const client of this.clients) if (client.groups.has(group)) client.send(method, ...args);
  }

  toUser(userId: string, method: string, ...args: unknown[]) {
    for (const client of this.clients) if (client.userId === userId) client.send(method, ...args);
  }

  hasUser(userId: string) {
    return [...this.clients].some((client) => client.userId === userId);
  }

  groupSize(group: string) {
    return [...this.clients].filter((client) => client.groups.has(group)).length;
  }

  find(method: string) {
    return this.methods.get(method.toLowerCase());
  }

  envelope(method: string, args: unknown[]) {
    return this.acknowledged.has(method) ? [{ ackId: randomUUID(), payload: args[0] }] : args;
  }

  drop() {
    for (const client of this.connected) client.drop();
  }

  reset() {
    this.troubles = { ...noTroubles };
    this.drop();
  }
}

export class HubClient {
  readonly groups = new Set<string>();
  private greeted = false;
  private gone = false;
  private unread = '';
  private lastHeard = Date.now();
  private lastAnswerAt = 0;
  private readonly pulse: NodeJS.Timeout;
  private readonly handshakeTimeout: NodeJS.Timeout;

  constructor(
    private readonly hub: Hub,
    private readonly socket: WebSocket,
    readonly id: string,
    readonly userId: string,
  ) {
    hub.connected.add(this);
    const closeNow = socket.close.bind(socket);
    // The library answers a client's close through this method, so a late answer starts here.
    socket.close = (code, reason) => {
      const { closeDelayMs } = hub.troubles;
      if (closeDelayMs) setTimeout(closeNow, closeDelayMs, code, reason);
      else closeNow(code, reason);
    };
    socket.on('message', (data) => this.receive(String(data)));
    socket.on('close', () => this.end());
    socket.on('error', () => socket.terminate());
    this.pulse = setInterval(() => this.beat(), PING_INTERVAL_MS);
    this.handshakeTimeout = setTimeout(() => !this.greeted && socket.terminate(), HANDSHAKE_TIMEOUT_MS);
  }

  /** Tells news, in an envelope when they have to be acknowledged. */
  send(method: string, ...args: unknown[]) {
    this.queue(this.invocation(method, args));
  }

  /** Tells what the client has asked for. */
  answer(method: string, ...args: unknown[]) {
    const message = this.invocation(method, args);
    setTimeout(() => this.queue(message), ANSWERS_LATE_MS * this.hub.backend.pace);
  }

  /** Sends a hub message exactly as given, past all delays. */
  push(method: string, args: unknown[]) {
    this.write(encode({ type: MessageType.Invocation, target: method, arguments: args }));
  }

  private invocation(method: string, args: unknown[]) {
    return encode({
      type: MessageType.Invocation,
      target: method,
      arguments: this.hub.envelope(method, args),
    });
  }

  drop() {
    this.socket.terminate();
    this.end();
  }

  private write(message: string) {
    if (this.socket.readyState !== this.socket.OPEN || this.hub.troubles.silent) return;
    this.socket.send(message);
  }

  /** After whatever is still held back. */
  private queue(message: string) {
    const now = Date.now();
    this.lastAnswerAt = Math.max(this.lastAnswerAt, now + this.hub.troubles.delayMs);
    if (this.lastAnswerAt <= now) this.write(message);
    else setTimeout(() => this.write(message), this.lastAnswerAt - now);
  }

  private beat() {
    if (Date.now() - this.lastHeard > CLIENT_TIMEOUT_MS) this.socket.terminate();
    else if (this.hub.clients.has(this)) this.write(encode({ type: MessageType.Ping }));
  }

  private end() {
    if (this.gone) return;
    this.gone = true;
    clearInterval(this.pulse);
    clearTimeout(this.handshakeTimeout);
    this.hub.connected.delete(this);
    if (!this.hub.clients.delete(this)) return;
    this.note('disconnect');
    this.hub.definition.disconnected?.(this);
    this.groups.clear();
  }

  private note(event: 'connect' | 'invoke' | 'disconnect', more: { method?: string; args?: unknown[] } = {}) {
    this.hub.backend.log.add({
      kind: 'hub',
      hub: this.hub.name,
      connectionId: this.id,
      userId: this.userId,
      event,
      ...more,
    });
  }

  /** For good: the client isn't asked to come back. */
  close(error?: string) {
    this.write(encode({ type: MessageType.Close, error }));
    this.socket.close();
  }

  private receive(data: string) {
    this.lastHeard = Date.now();
    const records = (this.unread + data).split(RECORD_END);
    this.unread = records.pop() ?? '';
    for (const one of records) {
      let message: unknown;
      try {
        message = JSON.parse(one);
      } catch {
        return this.close('Connection closed with an error. The message is no valid JSON.');
      }
      if (!isRecord(message))
        return this.close('Connection closed with an error. A message must be an object.');
      if (this.greeted) this.handle(message);
      else if (!this.greet(message)) return;
    }
  }

  private greet({ protocol, version }: Record<string, unknown>) {
    if (this.hub.troubles.silent) return false;
    if (protocol !== 'json' || typeof version !== 'number' || version > 2) {
      this.write(encode({ error: `The protocol '${protocol}' with version ${version} is not supported.` }));
      this.socket.close();
      return false;
    }
    this.greeted = true;
    if (this.hub.troubles.delayMs) setTimeout(() => this.welcome(), this.hub.troubles.delayMs);
    else this.welcome();
    return true;
  }

  /** Only from now on may messages reach the client: it takes the first one for the answer to its greeting. */
  private welcome() {
    if (this.gone) return;
    this.write(encode({}));
    this.hub.clients.add(this);
    this.note('connect');
    this.hub.definition.connected?.(this);
  }

  private handle(message: Record<string, unknown>) {
    if (message.type === MessageType.Close) return this.socket.close();
    if (message.type !== MessageType.Invocation && message.type !== MessageType.StreamInvocation) return;
    // Whoever is being closed is read no more.
    if (this.socket.readyState !== this.socket.OPEN) return;
    const { troubles } = this.hub;
    if (troubles.failures > 0) {
      troubles.failures -= 1;
      return this.close('Connection closed with an error.');
    }
    const method = text(message.target);
    const args = Array.isArray(message.arguments) ? message.arguments : [];
    this.note('invoke', { method, args });
    if (!troubles.silent) void this.invoke(message, method, args);
  }

  private async invoke({ type, invocationId }: Record<string, unknown>, method: string, args: unknown[]) {
    const complete = (outcome: { result?: unknown; error?: string }) =>
      invocationId === undefined ||
      this.queue(encode({ type: MessageType.Completion, invocationId, ...outcome }));
    const refused = `Failed to invoke '${method}' due to an error on the server.`;
    try {
      const run = type === MessageType.Invocation ? this.hub.find(method) : undefined;
      if (!run) throw new HubError('Method does not exist.');
      if (method.toLowerCase() === this.hub.troubles.rejectMethod.toLowerCase())
        throw new HubError('Rejected.');
      const result = await this.hub.backend.figures.change(() => run(this, ...args));
      complete({ result: result ?? null });
    } catch (error) {
      if (!(error instanceof HubError)) console.error(`${this.hub.name}.${method}:`, error);
      complete({ error: error instanceof HubError ? `${refused} HubException: ${error.message}` : refused });
    }
  }
}
