import type { PrizeBand } from '@/domain/records/prize';
import { getNumberWithOrdinal } from '@/domain/utils/numbers';

/** A league's prizes are called "Gold League - 500 Tokens"; beside the league the second half says it. */
export const prizeNameOf = (prize: PrizeBand['prize']) => prize?.displayName?.replace(/^.*?- /s, '');

export function placesOf({ startLeaderboardRank: first, endLeaderboardRank: last }: PrizeBand) {
  const places = [first ?? 0, last ?? first ?? 0].map(getNumberWithOrdinal);
  return [...new Set(places)].join(' - ');
}
