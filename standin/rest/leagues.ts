/*
 * Shows the league ladder and a player's place on it, and sells an early step up. The board and
 * the advance both ask nextLeagueOf, so the league that is offered is also the one that is
 * entered.
 */
import { UserCurrencyTypeLocal } from '@/domain/LocalEnums';
import { found, Problem, type Routes } from '../server/router';
import { badgeOf, leagueBoard } from '../world/boards';
import { orderedLeagues, standingOf } from '../world/leagues';
import type { World } from '../world/World';
import { pay } from '../world/wallet';

const EARLY_ADVANCE = { minimumTrophies: 100, tokenFee: 25 };

const nextLeagueOf = (world: World, userId: string) => {
  const leagues = orderedLeagues(world);
  // With three leagues, a player at index 1 gets index 2, and one at index 2 gets undefined, as
  // there is nothing above.
  return leagues[leagues.findIndex(({ id }) => id === standingOf(world, userId).leagueId) + 1];
};

export const leaguesRoutes: Routes = {
  'GET /leagues/ordered-leagues': ({ backend }) => orderedLeagues(backend.world),
  'GET /league-leaderboards/league-leaders-DTO/user-id/:userId': ({ backend, params: { userId = '' } }) => {
    const { world } = backend;
    const { endDate, settlesAt } = world.leagueSeason;
    const { leagueId } = standingOf(world, userId);
    const board = leagueBoard(world, leagueId);
    const nextLeague = nextLeagueOf(world, userId);
    return {
      leagueLeaderboard: { league: world.leagues[leagueId], isActive: !settlesAt, endDate },
      leagueLeaderboardStandings: board.map((place) => {
        const user = world.users[place.userId];
        return {
          ...place,
          username: user?.username,
          userBadge: badgeOf(user?.userDisplay),
          userDisplay: user?.userDisplay,
        };
      }),
      allLeagues: orderedLeagues(world),
      availableEarlyAdvance: { isAvailable: nextLeague !== undefined, skipConfig: EARLY_ADVANCE, nextLeague },
      userRank: board.find((place) => place.userId === userId)?.rank ?? -1,
    };
  },
  'POST /league-leaderboards/early-advance': ({ backend: { world }, userId }) => {
    // The checks for a next league, a running season and enough trophies come before the payment,
    // so a refusal costs no tokens.
    const { id: leagueId } = found(nextLeagueOf(world, userId), 'league');
    if (world.leagueSeason.settlesAt) throw new Problem(400, 'The season is over.');
    if (standingOf(world, userId).score < EARLY_ADVANCE.minimumTrophies) {
      throw new Problem(400, 'You need more trophies for that.');
    }
    pay(world, userId, UserCurrencyTypeLocal.Tokens, EARLY_ADVANCE.tokenFee);
    // A whole new standing replaces the old one: trophies start again at 0 in the new league.
    world.leagueStandings[userId] = { leagueId, score: 0 };
    return {};
  },
};
