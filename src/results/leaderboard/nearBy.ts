import type { LeaderboardEntry } from '@/domain/records/social';

/** A text is a heading. */
export type BoardEntry = string | LeaderboardEntry;

export const positionOf = (entries: readonly BoardEntry[], playerId: string | undefined) =>
  entries.findIndex((entry) => typeof entry !== 'string' && !!playerId && entry.userId === playerId);

type Board = { entries: readonly BoardEntry[]; headings: readonly number[] };

/**
 * The first `most` entries of a long board. A player further down sees their neighbours below them, under a heading;
 * one just out of reach makes the list a little longer instead.
 */
export function withNeighbours(
  { entries, headings }: Board,
  most: number,
  playerId: string | undefined,
  title: string,
): Board & { isFarDown: boolean } {
  const own = positionOf(entries, playerId);
  const isFarDown = own > most + 2;
  const count = isFarDown ? most : Math.max(own + 2, most);
  const top = entries.slice(0, count);
  const topHeadings = headings.filter((position) => position < count);
  if (!isFarDown) return { entries: top, headings: topHeadings, isFarDown };

  const neighbours = entries.slice(own - 2, own + 2).filter((entry) => typeof entry !== 'string');
  return { entries: [...top, title, ...neighbours], headings: [...topHeadings, count], isFarDown };
}
