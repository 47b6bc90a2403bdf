/*
 * Settles in two passes over the contestants. The first turns ranks into trophies, moves the
 * standings, uses up boosts and counts the match. The second stores one shared summary under each
 * round and settles that round, or just counts it for a contestant who has none. The summary needs
 * the trophies of the first pass, so the passes cannot be merged.
 */
import type { MultiplayerHoleResult } from '@/domain/records/round';
import type { Backend } from '../Backend';
import { settleRound } from '../round/settleRound';
import { countMatch, countRound } from '../world/careers';
import { type StoredMatch, standingOf } from '../world/leagues';
import type { Contestant } from './Match';
import { winnerOf } from './matchupOf';
import { priceOf, spendBoosts, stakesOf, trophies } from './pricing';

/** Turns a finished match into its summary, and moves both players in their league. */
export function settleMatch(
  backend: Backend,
  match: StoredMatch,
  contestants: readonly Contestant[],
  results: readonly MultiplayerHoleResult[],
  resignedUserId?: string,
) {
  const { world, clock } = backend;
  const userIds = contestants.map(({ userId }) => userId);
  const scoreOf = (userId: string) =>
    results.reduce((sum, result) => sum + (result.userId === userId ? (result.score ?? 0) : 0), 0);
  // A resignation overrides the scores: whoever resigned is beaten, and nobody else is.
  const isBeaten = (userId: string, other: string) =>
    resignedUserId ? userId === resignedUserId : scoreOf(userId) < scoreOf(other);
  // Scores of 30 and 20 give ranks 1 and 2; equal scores give 1 to both, as only a strictly lower
  // score is beaten.
  const userIdsAndRanksDict = Object.fromEntries(
    userIds.map((userId) => [userId, userIds.some((other) => isBeaten(userId, other)) ? 2 : 1]),
  );
  const winner = winnerOf(userIdsAndRanksDict);
  // Keeps the order of the contestants, since the prizes below are matched to the users by index.
  const trophiesWon = contestants.map(({ userId, boostIds = [] }) => {
    // Must be read before the score changes, because the loss is capped by the score held.
    const { won, lost } = stakesOf(backend, userId, boostIds);
    const change = !winner ? 0 : userId === winner ? won : -lost;
    standingOf(world, userId).score += change;
    spendBoosts(backend, userId, boostIds);
    countMatch(world, userId, userId === winner);
    return change;
  });
  const summary = {
    userIds,
    holes: (match.orderedHoleMetadatas ?? []).map(({ id, displayName }) => ({ id, displayName })),
    holeResults: results.map(({ userId, holeId, score }) => ({ userId, holeId, score })),
    userIdsAndRanksDict,
    resignedUserIds: resignedUserId ? [resignedUserId] : [],
    userIdsAndPrizesDict: Object.fromEntries(
      userIds.map((userId, i) => [userId, [trophies(backend, trophiesWon[i] ?? 0)]]),
    ),
    multiplayerType: match.config?.multiplayerType,
  };
  for (const { round, userId } of contestants) {
    if (!round) {
      // Without a round, each result counts as one putt, and each one with points as a hole in
      // one.
      const own = results.filter((result) => result.userId === userId);
      const holesInOne = own.filter(({ points }) => points).length;
      countRound(world, clock, userId, { putts: own.length, holesInOne, points: scoreOf(userId) });
      continue;
    }
    world.matchSummaries[round.id] = summary;
    settleRound(backend, round, userId, priceOf(backend, { config: match.config }, userId));
  }
}
