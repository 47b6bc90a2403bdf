/*
 * Serves tournaments from the world: one by its id as it is stored, or a search whose hits are
 * copied with a leaderboard worked out at that moment. The search filters first, so boards are
 * computed for the hits only and the stored tournaments stay unchanged.
 */
import type { Tournament } from '@/domain/records/tournament';
import { record } from '../server/input';
import { found, type Routes } from '../server/router';
import { isPast, tournamentBoard } from '../world/boards';
import type { World } from '../world/World';
import { endedWithin } from './endedWithin';

/** Rounds played since count, too. */
const withLeaders = (world: World, tournament: Tournament): Tournament => ({
  ...tournament,
  tournamentLeaderboards: tournamentBoard(world, tournament.id).map(({ userName: playerName, points }) => ({
    playerName,
    points,
  })),
});

export const tournamentsRoutes: Routes = {
  'GET /tournaments/v2/:tournamentId': ({ backend, params: { tournamentId = '' } }) =>
    found(backend.world.tournaments[tournamentId], 'tournament'),
  'POST /tournaments/v2/search': ({ backend, body }): Tournament[] => {
    // Only an exact true asks for running tournaments; otherwise the rest of the body is the
    // period in which completed ones must have ended.
    const { activeOnly, ...period } = record(body);
    return Object.values(backend.world.tournaments)
      .filter(({ isCompleted, startDate, endDate }) =>
        activeOnly === true
          ? !isCompleted && isPast(startDate, backend.clock.now())
          : isCompleted && endedWithin(endDate, period),
      )
      .map((tournament) => withLeaders(backend.world, tournament));
  },
};
