import {
  HttpTransportType,
  type HubConnection,
  HubConnectionBuilder,
  HubConnectionState,
  type ILogger,
  LogLevel,
} from '@microsoft/signalr';
import { AppEventBus, type AppEvents, type AppTopic } from '@/domain/AppEventBus';
import { withoutGaps } from '@/domain/utils/objects';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { TokenHelper } from '@/services/TokenHelper';
import { SessionHttpClient } from './SessionHttpClient';
import { AudibleProtocol, Silence, UNREAD } from './Silence';

const log = new ZbqLogger('SignalRHub');

const TOKEN_RETRY_DELAY_MS = 1000;
/** For the answer to the request that comes before the socket. The library would wait for 100 s. */
const GREETING_PATIENCE_MS = 10_000;
/** Sent often and worthless when late: never queued, never logged. */
const DIAGNOSTIC_METHODS = new Set(['ClientPing', 'ClientLogInfo', 'ClientRecordQualityStatistics']);

/** How a server's message reaches the event bus. */
export type ServerEvent = {
  method: string;
  acknowledged?: boolean;
  /** Names of the message's arguments, which make up the payload. Without them the first argument is the payload. */
  arguments?: readonly string[];
};

type AckMessage<T> = { ackId?: string | null; payload?: T | null };

// Addresses of sockets carry the session token in their query.
export const clientLogger: ILogger = {
  log(level, message) {
    const text = message.replace(/\?[^\s'"]*/g, '');
    if (level >= LogLevel.Error) log.error(text);
    else if (level === LogLevel.Warning) log.warn(text);
    else if (level === LogLevel.Information) log.info(text);
  },
};

async function sessionToken() {
  const token = await TokenHelper.GetToken();
  if (token) return token;
  log.error('SignalR unable to resolve user token');
  // Renews the stored token for the next attempt; this one goes out without.
  setTimeout(() => TokenHelper.GetToken().catch(log.error), TOKEN_RETRY_DELAY_MS);
  return '';
}

/**
 * One connection to one hub of the backend. It comes back by itself, sends what was called meanwhile and
 * publishes what it hears on the event bus. Only `HubConnectionManager` makes hubs.
 */
export class SignalRHub<Events extends object = object> {
  /** A change of network replaces it; the hub stays. */
  hubConnection: HubConnection;
  retryCount = 0;
  askedForClose = false;
  private readonly _invokationQueue: [method: string, ...args: unknown[]][] = [];
  private starting?: Promise<boolean | undefined>;
  /** Ends what the tries are waiting for: an answer, or the time for the next one. */
  private interrupt?: () => void;
  /** The server forgot this client with a connection that was replaced, or that it ended. */
  private mustRejoin = false;
  private readonly silence = new Silence(() => {
    if (!this.isMissed()) return;
    log.warn('Nothing comes any more', this.url);
    this.silence.gaveUp();
    this.reconnect();
  });

  constructor(
    readonly url: string,
    private readonly topics: Readonly<Record<keyof Events, AppTopic>>,
    private readonly events: Readonly<Partial<Record<keyof Events, ServerEvent>>>,
    readonly keepAliveMS = 2500,
    readonly retryDelayMS = 2500,
    readonly maxRetries = 200,
  ) {
    this.hubConnection = this.makeConnection();
  }

  private makeConnection() {
    const { url } = this;
    const connection: HubConnection = new HubConnectionBuilder()
      .withUrl(url, {
        transport: HttpTransportType.WebSockets,
        accessTokenFactory: sessionToken,
        httpClient: new SessionHttpClient(clientLogger),
        timeout: GREETING_PATIENCE_MS,
      })
      .withHubProtocol(new AudibleProtocol(() => connection === this.hubConnection && this.silence.heard()))
      .withAutomaticReconnect({ nextRetryDelayInMilliseconds: () => 2500 })
      .configureLogging(clientLogger)
      .build();
    connection.onreconnecting(() => {
      log.info('Reconnecting', url);
      this.silence.end();
      this.onLost(true);
    });
    connection.onreconnected(() => {
      log.info('Reconnected', url);
      this.silence.connected();
      this.onLost(false);
      this.onReconnect();
      this._processInvokationQueue();
    });
    connection.onclose((error) => {
      log.info('Closed', url, error, this.askedForClose);
      if (connection === this.hubConnection && !this.askedForClose) this.mustRejoin = true;
    });
    return connection;
  }

  /** Called after the connection came back by itself, before the calls made meanwhile go out. */
  onReconnect(): void {}

  /** Called when a connection that was up is lost, and when it is back or no longer wanted. */
  protected onLost(_isLost: boolean): void {}

  /** Whether a connection that only looks alive keeps something from the player. */
  protected isMissed() {
    return true;
  }

  build() {
    this.hubConnection.keepAliveIntervalInMilliseconds = this.keepAliveMS;
    for (const [key, event] of this.serverEvents()) {
      this.onExclusive(event.method, (...args) => {
        const payload = event.acknowledged ? this.processAckMessage(args[0]) : args[0];
        if (!event.arguments) this.publish(key, payload);
        else if (event.arguments.length === 0) this.publish(key);
        else this.publish(key, Object.fromEntries(event.arguments.map((name, index) => [name, args[index]])));
      });
    }
    return this.hubConnection;
  }

  cleanUpListeners() {
    for (const [, event] of this.serverEvents()) this.hubConnection.off(event.method);
  }

  /**
   * Settles once the hub is connected (true) or gives up (false: also when it was connected before). A stop ends it
   * without a value. All callers share one series of tries; each new one makes it try at once.
   */
  start(): Promise<boolean | undefined> {
    this.askedForClose = false;
    if (this.hubConnection.state === HubConnectionState.Connected) {
      log.info('Attempted to start a connection that was not disconnected');
      return Promise.resolve(false);
    }
    if (this.hubConnection.state !== HubConnectionState.Connecting) this.interrupt?.();
    this.starting ??= this.tryToConnect().finally(() => {
      this.starting = undefined;
    });
    return this.starting;
  }

  /**
   * For a change of network, after which a dead socket can look alive for half a minute. New calls wait for the new
   * connection; one that had no answer yet fails, because the server may have heard it.
   */
  reconnect() {
    if (this.askedForClose) return;
    const former = this.hubConnection;
    if (former.state === HubConnectionState.Connected || former.state === HubConnectionState.Reconnecting)
      this.mustRejoin = true;
    if (this.mustRejoin) this.onLost(true);
    this.silence.end();
    this.hubConnection = this.makeConnection();
    this.retryCount = 0;
    this.build();
    former.stop().catch(log.error);
    this.interrupt?.();
    this.start().catch(log.error);
  }

  async stop() {
    this.askedForClose = true;
    this.silence.end();
    this.onLost(false);
    this.interrupt?.();
    try {
      await this.hubConnection.stop();
    } catch (error) {
      log.error('Stopping failed', error);
      setTimeout(() => {
        if (this.askedForClose) this.hubConnection.stop().catch(log.error);
      }, this.retryDelayMS);
    }
  }

  /**
   * While connected, the answer of the server's method. Otherwise the call waits for the connection, and the
   * promise resolves at once, without a value.
   */
  invoke(method: string, ...args: unknown[]): Promise<unknown> {
    const isDiagnostic = DIAGNOSTIC_METHODS.has(method);
    if (this.hubConnection.state === HubConnectionState.Connected) {
      if (!isDiagnostic) log.debug('Invoke', method);
      this.silence.asked();
      return this.hubConnection.invoke(method, ...args);
    }
    if (!isDiagnostic) {
      log.debug('Queuing invokation while disconnected', method);
      this._invokationQueue.push([method, ...args]);
      // The server ended the connection, perhaps for the player's other phone: only who goes on here wants it back.
      if (this.mustRejoin && !this.starting) this.reconnect();
    }
    return Promise.resolve();
  }

  onExclusive<Args extends unknown[]>(method: string, handler: (...args: Args) => void) {
    this.hubConnection.off(method);
    this.hubConnection.on(method, (...args) => handler(...(args.map(withoutGaps) as Args)));
  }

  /** The server repeats such a message until it is acknowledged, so that comes before anything can go wrong. */
  processAckMessage<T>(message: AckMessage<T> | T): T {
    const envelope: AckMessage<T> = message && typeof message === 'object' ? message : {};
    if (envelope.ackId) this.clientAckMessage(envelope.ackId).catch(log.error);
    return envelope.payload || (message as T);
  }

  clientAckMessage(ackId: string) {
    return this.invoke('ClientAckMessage', ackId);
  }

  protected publish<Key extends keyof Events>(key: Key, payload?: unknown) {
    // What the server sends is trusted to be what it promises.
    const topic: AppTopic = this.topics[key];
    AppEventBus.publish(topic, payload as AppEvents[AppTopic]);
  }

  private serverEvents() {
    return Object.entries(this.events) as [keyof Events, ServerEvent][];
  }

  private async tryToConnect() {
    while (!this.askedForClose) {
      const connection = this.hubConnection;
      if (connection.state === HubConnectionState.Connected) return false;
      try {
        // A dead network swallows the greeting, too.
        if (this.mustRejoin) this.silence.asked();
        const hasAnswer = await this.unlessInterrupted(connection.start());
        if (this.askedForClose) break;
        if (!hasAnswer || connection !== this.hubConnection) continue;
        this.retryCount = 0;
        this.silence.connected();
        this.onLost(false);
        if (this.mustRejoin) this.onReconnect();
        this.mustRejoin = false;
        this._processInvokationQueue();
        return true;
      } catch {
        if (this.askedForClose) break;
        if (connection !== this.hubConnection) continue;
        this.silence.end();
        this.retryCount += 1;
        // A connection that was up comes back however long it takes.
        if (this.retryCount > this.maxRetries && !this.mustRejoin) {
          log.error('SignalR retries maxxed out in start');
          return false;
        }
        await this.waitBeforeRetry();
      }
    }
    return undefined;
  }

  private async waitBeforeRetry() {
    let timer: ReturnType<typeof setTimeout> | undefined;
    const pause = new Promise<void>((resolve) => {
      timer = setTimeout(resolve, this.retryDelayMS * (this.retryCount > 10 ? 2 : 1));
    });
    await this.unlessInterrupted(pause);
    clearTimeout(timer);
  }

  private async unlessInterrupted(work: Promise<void>) {
    const interrupted = new Promise<false>((resolve) => {
      this.interrupt = () => resolve(false);
    });
    return Promise.race([work.then(() => true), interrupted]);
  }

  private _processInvokationQueue() {
    for (const call of this._invokationQueue.splice(0)) {
      this.invoke(...call).catch((error) => {
        if (String(error).includes(UNREAD)) this._invokationQueue.push(call);
        else log.error(error);
      });
    }
  }
}
