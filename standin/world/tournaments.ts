import type { Tournament } from '@/domain/records/tournament';
import { holesOf, type World } from './World';

/** What the first place leaves of a round's points, and each further one. */
const LEADER_LACKS = 40;
const NEXT_LACKS = 12;

/** The leaders holed every ball, some of them sooner than others. */
export function addTournament(world: World, tournament: Tournament, leaders: readonly string[]) {
  const most = holesOf(world, tournament.course?.id).reduce(
    (sum, { maxPoints, maxTimeBonusPoints }) => sum + (maxPoints ?? 0) + (maxTimeBonusPoints ?? 0),
    0,
  );
  const tournamentLeaderboards = leaders.map((playerName, place) => ({
    playerName,
    points: most - LEADER_LACKS - NEXT_LACKS * place,
  }));
  world.tournaments[tournament.id] = { ...tournament, tournamentLeaderboards };
  return tournamentLeaderboards;
}
