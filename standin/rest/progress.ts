/*
 * Reports achievements and progression levels, finding the player from the id in the path and the
 * current level from total experience, which counts as 0 if unset.
 */
import type { Routes } from '../server/router';
import { achievementsOf } from '../world/badges';
import { userOf } from '../world/people';
import { progressionAt } from '../world/progression';
import { dataStateOf } from '../world/wallet';

export const progressRoutes: Routes = {
  'GET /user-achievements/:userId': ({ backend, params }) =>
    achievementsOf(backend.world, userOf(backend.world, params.userId).id),
  'GET /progression-levels/range': ({ backend, query }) => {
    // Both ends belong to the range. A missing parameter becomes 0, and one that is not a number
    // becomes NaN and matches no level.
    const [start, end] = [Number(query.get('start')), Number(query.get('end'))];
    return Object.values(backend.world.progressionLevels).filter(
      ({ levelNumber }) => levelNumber != null && levelNumber >= start && levelNumber <= end,
    );
  },
  'GET /user-progressions/:userId': ({ backend: { world }, params }) =>
    progressionAt(world, dataStateOf(world, userOf(world, params.userId).id).totalXP ?? 0),
};
