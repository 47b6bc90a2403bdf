import { createHash } from 'node:crypto';

export const EMPTY_GUID = '00000000-0000-0000-0000-000000000000';

/** The same id for the same name, so that every start builds the same world. */
export function guid(name: string) {
  const hex = createHash('sha1').update(name).digest('hex');
  return `${hex.slice(0, 8)}-${hex.slice(8, 12)}-4${hex.slice(13, 16)}-a${hex.slice(17, 20)}-${hex.slice(20, 32)}`;
}
