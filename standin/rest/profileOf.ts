import { PuttResultTypeLocal, UserPrizeSourceLocal } from '@/domain/LocalEnums';
import type { UserProfile } from '@/domain/records/social';
import type { Backend } from '../Backend';
import { badgeOf, tournamentBoard } from '../world/boards';
import { standingOf } from '../world/leagues';
import type { StoredUser } from '../world/World';
import { dataStateOf } from '../world/wallet';

export function profileOf({ world }: Backend, user: StoredUser): UserProfile {
  const { id, username, dateCreated, userDisplay } = user;
  const { userLevel, userPoints, totalXP = 0 } = dataStateOf(world, id);
  const league = world.leagues[standingOf(world, id).leagueId];
  const prizes = Object.values(world.userPrizes).filter((prize) => prize.userId === id);
  const rounds = Object.values(world.rounds).filter((round) => round.userId === id && round.isOver);
  const putts = rounds.flatMap((round) => round.results ?? []);
  const makes = putts.filter((result) => result.resultType === PuttResultTypeLocal.SwitchTriggered);
  // Each holed putt is one unit of experience. What players brought along came from rounds of two holes, one made.
  const earlierRounds = Math.max(0, totalXP - makes.length);
  const countWon = (source: UserPrizeSourceLocal) => prizes.filter((prize) => prize.source === source).length;
  const leading = Object.values(world.tournaments).filter(
    (tournament) => !tournament.isCompleted && tournamentBoard(world, tournament.id)[0]?.userId === id,
  );
  const earnings = {
    prizeDrawsWon: countWon(UserPrizeSourceLocal.PrizeDrawPrize),
    tournamentsWon: countWon(UserPrizeSourceLocal.TournamentPrize),
  };
  const streak = world.streaks[id]?.streakCount ?? 0;
  // The first round counts before the day's rewards are collected.
  const daysPlayed = Math.max(streak, rounds.length > 0 ? 1 : 0);
  return {
    user: { id, username, dateCreated, userDisplay, userBadge: badgeOf(userDisplay) },
    userLevel,
    userLeagueStanding: { leagueName: league?.name, leagueImageUrl: league?.unlockedImageUrl },
    userStats: {
      // Nobody counts these here; the better player has the greater numbers.
      multiplayerStats: {
        wins: Math.floor(totalXP / 4),
        winPercentage: totalXP / 2.2,
        currentWinStreak: totalXP % 4,
        longestWinStreak: Math.ceil(totalXP / 20),
      },
      predictionStats: {
        predictionsMade: totalXP,
        predictionsWon: Math.floor(totalXP / 3),
        tokensWon: totalXP,
      },
      consecutiveDays: { current: daysPlayed, allTimeHigh: daysPlayed },
      consecutiveDaysLogin: { current: streak, allTimeHigh: streak },
      pointStats: { lifetimePoints: userPoints },
      puttStats: { holeInOnes: totalXP, putts: putts.length + 2 * earlierRounds },
      roundStats: { count: rounds.length + earlierRounds },
      earnings,
    },
    ...earnings,
    redeemedPrizeCount: countWon(UserPrizeSourceLocal.Redemption),
    currentlyLeadingCount: leading.length,
  };
}
