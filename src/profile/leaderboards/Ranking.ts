import type { LeaderboardEntry } from '@/domain/records/social';
import { looksOf } from '@/ui/looksOf';

/** A player without a place on a board has this rank. */
export const UNRANKED = -1;
const TOP_COUNT = 100;

/** One row of a global leaderboard. */
export type Ranking = {
  userId: string;
  name: string;
  rank: number;
  /** Points, holes in one or days. */
  score: number;
  userBadge?: { imageUrl?: string | null } | null;
  userTextEffect?: string | null;
};

export const toRanking = ({ userId, userName, rank, points, userDisplay }: LeaderboardEntry): Ranking => ({
  userId: userId ?? '',
  name: userName ?? '',
  rank: rank ?? UNRANKED,
  score: points ?? 0,
  userBadge: userDisplay?.badge,
  userTextEffect: looksOf(userDisplay).textEffectType,
});

type Player = { userId: string | undefined; hasSelectedUsername: boolean };

/** What a board shows of its players: those that the search finds, the player's own place, and where headings stand. */
export function arrangeBoard(
  rankings: readonly Ranking[],
  search: string,
  { userId, hasSelectedUsername }: Player,
) {
  const wanted = search.toUpperCase();
  const displayed = wanted ? rankings.filter(({ name }) => name.toUpperCase().includes(wanted)) : rankings;
  const ownIndex = userId ? displayed.findIndex((one) => one.userId === userId) : -1;
  const own = displayed[ownIndex];
  const isInTop = own !== undefined && own.rank <= TOP_COUNT;
  return {
    displayed,
    own,
    /** The row above the player's own, or the top. */
    firstRow: ownIndex >= 2 ? ownIndex - 1 : 0,
    unrankedIndex: displayed.findIndex(({ rank }) => rank === UNRANKED),
    neighboursIndex: hasSelectedUsername && !isInTop ? TOP_COUNT : -1,
  };
}
