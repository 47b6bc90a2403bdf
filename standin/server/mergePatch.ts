import { isRecord } from './input';

/** Changes `target` by a JSON merge patch: null removes, records are merged, anything else replaces. */
export function mergePatch(target: Record<string, unknown>, patch: Record<string, unknown>) {
  for (const [key, value] of Object.entries(patch)) {
    if (key === '__proto__') continue;
    if (value === null) delete target[key];
    else if (isRecord(value)) {
      const current = target[key];
      const merged = isRecord(current) ? current : {};
      mergePatch(merged, value);
      target[key] = merged;
    } else target[key] = value;
  }
}
