import type { Tournament } from '@/domain/records/tournament';
import { holesOf, type World } from './World';

/** The first place's share of the most that a round can bring, and what each further one lacks to it. */
const LEADER_SHARE = 64 / 75;
const NEXT_LACKS = 10;

/** The leaders holed every ball, some of them sooner than others. */
export function addTournament(world: World, tournament: Tournament, leaders: readonly string[]) {
  const most = holesOf(world, tournament.course?.id).reduce(
    (sum, { maxPoints, maxTimeBonusPoints }) => sum + (maxPoints ?? 0) + (maxTimeBonusPoints ?? 0),
    0,
  );
  const tournamentLeaderboards = leaders.map((playerName, place) => ({
    playerName,
    points: Math.round(most * LEADER_SHARE) - NEXT_LACKS * place,
  }));
  world.tournaments[tournament.id] = { ...tournament, tournamentLeaderboards };
  return tournamentLeaderboards;
}
