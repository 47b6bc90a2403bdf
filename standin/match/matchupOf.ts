/*
 * Works out the head-to-head record of two players. A match leads to its first stored round, whose
 * id leads to the summary; matches without a summary naming both players are left out.
 */
import type { MultiplayerMatchupStat } from '@/domain/records/multiplayer';
import type { World } from '../world/World';

export function winnerOf(ranks: Record<string, number> | null | undefined) {
  // Ranks 1 and 2 give a winner; 1 and 1 are a draw with none.
  const first = Object.entries(ranks ?? {}).filter(([, rank]) => rank === 1);
  return first.length === 1 ? first[0]?.[0] : undefined;
}

/** How earlier matches of the two ended. */
export function matchupOf(world: World, one: string, other: string): MultiplayerMatchupStat {
  const finished = Object.values(world.matches).flatMap(({ id }) => {
    const round = Object.values(world.rounds).find(({ matchId }) => matchId === id);
    const summary = world.matchSummaries[round?.id ?? ''];
    return summary?.userIds?.includes(one) && summary.userIds.includes(other) ? [summary] : [];
  });
  const timesWon = Object.fromEntries(
    [one, other].map((userId) => [
      userId,
      finished.filter(({ userIdsAndRanksDict }) => winnerOf(userIdsAndRanksDict) === userId).length,
    ]),
  );
  // A draw counts in `matchesFinished` alone.
  return { userIds: [one, other], timesWon, matchesFinished: finished.length };
}
