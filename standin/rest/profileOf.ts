/*
 * Builds the profile of one player from the shared world. Nothing is kept ready-made: wins, leads
 * and redeemed prizes are counted afresh from draws, tournament boards and prizes on each call,
 * while match and round figures come from the career record.
 */
import { UserPrizeSourceLocal } from '@/domain/LocalEnums';
import type { UserProfile } from '@/domain/records/social';
import type { Backend } from '../Backend';
import { badgeOf, tournamentBoard } from '../world/boards';
import { careerOf, daysInARow, scoreOf } from '../world/careers';
import { leagueIdOf } from '../world/leagues';
import type { StoredDraw } from '../world/prizeDraws';
import type { StoredUser } from '../world/World';
import { dataStateOf } from '../world/wallet';

/**
 * A player without matches has a whole of 0 and gets 0 instead of NaN. Winning 3 of 4 gives 75.
 */
const percentage = (part: number, whole: number) => (whole ? (100 * part) / whole : 0);

export function profileOf({ world, clock }: Backend, user: StoredUser): UserProfile {
  const { id, username, dateCreated, userDisplay } = user;
  const career = careerOf(world, id);
  const score = scoreOf(world, id);
  // The league may not be found, which is why its name and picture are read with optional access
  // below.
  const league = world.leagues[leagueIdOf(world, id)];
  const redeemed = Object.values(world.userPrizes).filter(
    ({ userId, source }) => userId === id && source === UserPrizeSourceLocal.Redemption,
  );
  // Being at any winning rank is enough, and a draw without winners yet counts as not won.
  const hasWon = (draw: StoredDraw) =>
    Object.values(draw.winningRanksAndUsersDict ?? {}).some((winner) => winner?.id === id);
  // Holds each tournament whose board has this player in first place, running or completed. An
  // empty board has no first row and matches nobody.
  const led = Object.values(world.tournaments).filter(
    (tournament) => tournamentBoard(world, tournament.id)[0]?.userId === id,
  );
  // First place is a win only once the tournament is over. Leading 5 with 2 of them completed
  // gives 2 won and 3 currently led.
  const tournamentsWon = led.filter(({ isCompleted }) => isCompleted).length;
  // Kept in one object because the profile shows the same two numbers under userStats and again at
  // its top level.
  const earnings = { prizeDrawsWon: Object.values(world.prizeDraws).filter(hasWon).length, tournamentsWon };
  return {
    user: { id, username, dateCreated, userDisplay, userBadge: badgeOf(userDisplay) },
    userLevel: dataStateOf(world, id).userLevel,
    userLeagueStanding: { leagueName: league?.name, leagueImageUrl: league?.unlockedImageUrl },
    userStats: {
      multiplayerStats: {
        wins: career.matchesWon,
        winPercentage: percentage(career.matchesWon, career.matches),
        currentWinStreak: career.winsInARow,
        longestWinStreak: career.longestWinsInARow,
      },
      predictionStats: {
        predictionsMade: career.predictions,
        predictionsWon: career.predictionsWon,
        tokensWon: career.tokensPredicted,
      },
      consecutiveDays: daysInARow(clock, career.daysPlayed),
      consecutiveDaysLogin: daysInARow(clock, career.daysSignedIn),
      pointStats: { lifetimePoints: score.points },
      puttStats: { holeInOnes: score.holesInOne, putts: career.putts },
      roundStats: { count: career.rounds },
      earnings,
    },
    ...earnings,
    redeemedPrizeCount: redeemed.length,
    currentlyLeadingCount: led.length - tournamentsWon,
  };
}
