import type { IncomingHttpHeaders } from 'node:http';
import type { Backend } from '../Backend';

/** What a handler answers when it isn't plain JSON with status 200. */
export class Reply {
  constructor(
    readonly status: number,
    readonly body?: unknown,
    readonly headers: Record<string, string> = {},
  ) {}
}

/** Ends a request with an error as the client expects it. */
export class Problem extends Error {
  constructor(
    readonly status: number,
    message: string,
    readonly errorCode = '',
    readonly more: Record<string, unknown> = {},
  ) {
    super(message);
  }
}

/** The record, or the answer that it does not exist. */
export function found<Item>(item: Item | null | undefined, what: string): Item {
  if (item == null) throw new Problem(404, `There is no such ${what}.`);
  return item;
}

type Call = {
  backend: Backend;
  params: Record<string, string>;
  query: URLSearchParams;
  /** The parsed JSON. Use the readers of `input.ts` to take values from it. */
  body: unknown;
  headers: IncomingHttpHeaders;
  /** Who asks, by bearer token; empty on routes that need none. */
  userId: string;
};

type Handler = ((call: Call) => unknown) & { isOpen?: true; isQuestion?: boolean };
export type Routes = Record<`${'GET' | 'POST' | 'PUT' | 'DELETE' | 'PATCH'} /${string}`, Handler>;

/** Marks a route that needs no bearer token. */
export const open = (run: (call: Call) => unknown): Handler =>
  Object.assign((call: Call) => run(call), { isOpen: true as const });

/** Marks a route that only tells something, though it is no GET. */
export const question = (run: (call: Call) => unknown): Handler =>
  Object.assign((call: Call) => run(call), { isQuestion: true });

/** Marks a GET that changes something. */
export const action = (run: (call: Call) => unknown): Handler =>
  Object.assign((call: Call) => run(call), { isQuestion: false });

type Node = {
  children: Map<string, Node>;
  param?: Node;
  handlers: Map<string, { names: string[]; run: Handler }>;
};
const newNode = (): Node => ({ children: new Map(), handlers: new Map() });

/** A handler with its parameters, or the news that the path exists for other methods only. */
export type Match = { run: Handler; params: Record<string, string> } | 'otherMethod';

export function createRouter(...tables: Routes[]) {
  const root = newNode();
  for (const [key, run] of tables.flatMap((table) => Object.entries(table))) {
    const [method = '', path = ''] = key.split(' ');
    const names: string[] = [];
    let node = root;
    for (const part of path.slice(1).split('/')) {
      let next = part.startsWith(':') ? node.param : node.children.get(part);
      if (!next) {
        next = newNode();
        if (part.startsWith(':')) node.param = next;
        else node.children.set(part, next);
      }
      if (part.startsWith(':')) names.push(part.slice(1));
      node = next;
    }
    if (node.handlers.has(method)) throw new Error(`Two handlers for ${key}`);
    node.handlers.set(method, { names, run });
  }

  // A fixed word wins over a parameter, whatever the order of the tables.
  function find(
    node: Node,
    parts: string[],
    at: number,
    values: string[],
  ): { node: Node; values: string[] } | undefined {
    const part = parts[at];
    if (part === undefined) return node.handlers.size ? { node, values } : undefined;
    const fixed = node.children.get(part);
    return (
      (fixed && find(fixed, parts, at + 1, values)) ||
      (node.param && part ? find(node.param, parts, at + 1, [...values, part]) : undefined)
    );
  }

  return (method: string, path: string): Match | undefined => {
    const found = find(root, path.slice(1).split('/'), 0, []);
    if (!found) return;
    const handler = found.node.handlers.get(method);
    if (!handler) return 'otherMethod';
    const params: Record<string, string> = {};
    handler.names.forEach((name, i) => {
      const raw = found.values[i] ?? '';
      try {
        params[name] = decodeURIComponent(raw);
      } catch {
        params[name] = raw;
      }
    });
    return { run: handler.run, params };
  };
}
