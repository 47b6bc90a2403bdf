/** 1 when the first version is newer, -1 when it is older, 0 when equal; undefined for anything but texts. */
export function compareVersion(first: unknown, second: unknown): 1 | 0 | -1 | undefined {
  if (typeof first !== 'string' || typeof second !== 'string') return undefined;
  const ours = first.split('.');
  const theirs = second.split('.');
  for (let i = 0; i < Math.min(ours.length, theirs.length); i++) {
    // A part without digits is NaN, which is neither above nor below the other.
    const difference = Number.parseInt(ours[i] ?? '', 10) - Number.parseInt(theirs[i] ?? '', 10);
    if (difference > 0) return 1;
    if (difference < 0) return -1;
  }
  if (ours.length === theirs.length) return 0;
  return ours.length > theirs.length ? 1 : -1;
}

export const isLessThanVersion = (version: unknown, minimum: unknown) =>
  compareVersion(minimum, version) === 1;
