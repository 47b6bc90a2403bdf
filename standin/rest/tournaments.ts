import type { Tournament } from '@/domain/records/tournament';
import { record } from '../server/input';
import { found, type Routes } from '../server/router';
import { endedWithin } from './endedWithin';

export const tournamentsRoutes: Routes = {
  'GET /tournaments/v2/:tournamentId': ({ backend, params: { tournamentId = '' } }) =>
    found(backend.world.tournaments[tournamentId], 'tournament'),
  'POST /tournaments/v2/search': ({ backend, body }): Tournament[] => {
    const { activeOnly, ...period } = record(body);
    return Object.values(backend.world.tournaments).filter(({ isCompleted, endDate }) =>
      activeOnly === true ? !isCompleted : isCompleted && endedWithin(endDate, period),
    );
  },
};
