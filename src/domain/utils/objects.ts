type Members = Record<string, unknown>;

const isObject = (value: unknown): value is Members => typeof value === 'object' && value !== null;

/** A plain record, not a list, a date or another class. */
export function isLiteralObject(value: unknown): value is Members {
  if (!isObject(value)) return false;
  const prototype = Object.getPrototypeOf(value);
  return prototype === Object.prototype || prototype === null;
}

export const isLiteralArrayObject = (value: unknown): value is unknown[] => Array.isArray(value);

/** Deep equality of fetched records. Functions are equal when their source is. */
export function areEqualObjects(first: unknown, second: unknown): boolean {
  if (first === second) return true;
  if (typeof first === 'function' || typeof second === 'function') return String(first) === String(second);
  if (!isObject(first) || !isObject(second)) return false;
  const names = Object.keys(first);
  return (
    names.length === Object.keys(second).length &&
    names.every((name) => Object.hasOwn(second, name) && areEqualObjects(first[name], second[name]))
  );
}

const isThere = (value: unknown) => value != null;

/** What arrived, its lists without the entries that hold nothing: one of them would take down the screen that draws it. */
export function withoutGaps<Value>(value: Value): Value {
  if (Array.isArray(value)) return value.filter(isThere).map(withoutGaps) as Value;
  if (!isLiteralObject(value)) return value;
  return Object.fromEntries(
    Object.entries(value).map(([name, member]) => [name, withoutGaps(member)]),
  ) as Value;
}

/** A copy without the members that are null or undefined; 0, false and "" stay. */
export const removeEmptyProperties = <Value>(record: Readonly<Record<string, Value>>) =>
  Object.fromEntries(
    Object.entries(record).filter((entry): entry is [string, NonNullable<Value>] => entry[1] != null),
  );
