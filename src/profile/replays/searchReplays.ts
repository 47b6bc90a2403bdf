import type { UserVideoReplay } from '@/domain/records/social';

/** Any search, even for blanks, leaves out replays without a name. */
export function searchReplays(replays: UserVideoReplay[], search: string) {
  if (!search) return replays;
  const wanted = search.trim().toLowerCase();
  return replays.filter(({ name }) => name?.toLowerCase().includes(wanted));
}
