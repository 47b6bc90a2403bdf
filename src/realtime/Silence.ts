import { JsonHubProtocol, MessageType } from '@microsoft/signalr';

const FIRST_PATIENCE_MS = 5000;
const LONG_ENOUGH_MS = 60_000;

/**
 * Notices a socket that is open and carries nothing: asked something, the server must say anything at all in time. A
 * slow network is not a dead one, so the patience doubles each time, until a connection has worked for a minute.
 */
export class Silence {
  private patienceMs = FIRST_PATIENCE_MS;
  private timer?: ReturnType<typeof setTimeout>;
  private connectedAt = 0;

  constructor(private readonly onSilent: () => void) {}

  connected() {
    this.end();
    this.connectedAt = Date.now();
  }

  asked() {
    this.timer ??= setTimeout(() => {
      this.timer = undefined;
      this.onSilent();
    }, this.patienceMs);
  }

  heard() {
    this.end();
    if (Date.now() - this.connectedAt > LONG_ENOUGH_MS) this.patienceMs = FIRST_PATIENCE_MS;
  }

  /** The connection was given up for its silence. */
  gaveUp() {
    this.patienceMs *= 2;
  }

  end() {
    clearTimeout(this.timer);
    this.timer = undefined;
  }
}

/** Marks the errors of calls that the server never read. */
export const UNREAD = 'Nothing was read';

/** Tells of everything that arrives, also of what no handler gets to see. */
export class AudibleProtocol extends JsonHubProtocol {
  constructor(private readonly onHeard: () => void) {
    super();
  }

  override parseMessages(...input: Parameters<JsonHubProtocol['parseMessages']>) {
    this.onHeard();
    return super.parseMessages(...input).map((message) => {
      if (message.type !== MessageType.Close || !message.error || message.allowReconnect) return message;
      // The server failed to let the client in, as it may just after its own start. It forbids another try.
      return { ...message, allowReconnect: true, error: `${UNREAD}. ${message.error}` };
    });
  }
}
