import type { IncomingHttpHeaders } from 'node:http';

export type RestEntry = {
  kind: 'rest';
  method: string;
  path: string;
  headers: IncomingHttpHeaders;
  body: unknown;
  /** Null until the request is answered, 0 when it was cut off. */
  status: number | null;
};

type HubEntry = {
  kind: 'hub';
  hub: string;
  connectionId: string;
  userId: string;
  event: 'connect' | 'invoke' | 'disconnect';
  method?: string;
  args?: unknown[];
};

/** What clients did, in order. */
export class RequestLog {
  private entries: ({ n: number; at: string } & (RestEntry | HubEntry))[] = [];

  add<Entry extends RestEntry | HubEntry>(entry: Entry) {
    const added = { n: this.entries.length + 1, at: new Date().toISOString(), ...entry };
    this.entries.push(added);
    return added;
  }

  since(n: number) {
    return this.entries.slice(Math.max(0, n));
  }

  clear() {
    this.entries = [];
  }
}
