/*
 * Writes tagged messages to the console, unless their level lies below the threshold or the build
 * is released. The four public methods lead into one private write, which decides first and only
 * then turns the values into printable copies, so a dropped message costs no copying.
 */
import { type CodeOf, named } from './named';
import { isLiteralObject } from './utils/objects';

export const AppLogLevel = named({ Debug: 1, Info: 2, Warning: 3, Error: 4 });
export type AppLogLevel = CodeOf<typeof AppLogLevel>;

/**
 * Codes rise with severity: Warning is 3, which is less than 4, so only `error` gets through.
 */
const THRESHOLD: AppLogLevel = AppLogLevel.Error;
const released = process.env.NODE_ENV === 'production';

/** An error becomes its text: its fields may hold a request with the player's token. */
function printable(value: unknown, depth = 0): unknown {
  if (value instanceof Error) return value.stack ?? String(value);
  if (typeof value !== 'object' || value === null) return value;
  // This also ends cycles: an array or object four levels below the logged value becomes '…',
  // while simple values and errors have already returned above.
  if (depth > 3) return '…';
  if (Array.isArray(value)) return value.map((item) => printable(item, depth + 1));
  if (!isLiteralObject(value)) return Object.prototype.toString.call(value);
  // Names are compared whole and in any case: `Headers` is dropped, `headersSent` stays.
  const fields = Object.entries(value).filter(([name]) => !/^(headers|authorization)$/i.test(name));
  return Object.fromEntries(fields.map(([name, field]) => [name, printable(field, depth + 1)]));
}

/** Its methods are bound, so that `promise.catch(log.error)` works. Released builds write nothing. */
export class ZbqLogger {
  constructor(private tag = '') {}

  setPrefix(tag: string) {
    this.tag = tag;
  }

  debug = (...values: unknown[]) => this.write(AppLogLevel.Debug, console.debug, values);
  info = (...values: unknown[]) => this.write(AppLogLevel.Info, console.info, values);
  warn = (...values: unknown[]) => this.write(AppLogLevel.Warning, console.warn, values);
  error = (...values: unknown[]) => this.write(AppLogLevel.Error, console.error, values);

  private write(level: AppLogLevel, output: (...values: unknown[]) => void, values: unknown[]) {
    if (released || level < THRESHOLD) return;
    output(`${this.tag} : `, ...values.map((value) => printable(value)));
  }
}
