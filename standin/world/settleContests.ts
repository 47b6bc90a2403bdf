import { PrizeDrawBannerTypeLocal, UserPrizeSourceLocal } from '@/domain/LocalEnums';
import type { Backend } from '../Backend';
import { bandAt, isPast, tournamentBoard } from './boards';
import { settleLeagues } from './settleLeagues';
import { award } from './wallet';

/** Players see that the winners are being selected. */
const SELECTION_MS = 8000;

function drawWinners({ world, clock }: Backend) {
  for (const draw of Object.values(world.prizeDraws)) {
    if (draw.isCompleted || !isPast(draw.endDate, clock.now() - SELECTION_MS)) continue;
    draw.isCompleted = true;
    // "Ends soon" is over, too.
    draw.bannerType = PrizeDrawBannerTypeLocal.NoBanner;
    const byEntries = Object.entries(draw.entries ?? {}).sort(([, a], [, b]) => b - a);
    const winners = byEntries
      .slice(0, draw.places ?? 1)
      .flatMap(([id]) => world.users[id]?.userDisplay ?? []);
    draw.winningRanksAndUsersDict = Object.fromEntries(winners.map((winner, i) => [i + 1, winner]));
    for (const { id } of winners)
      if (id) award(world, clock, id, draw.prizes?.[0] ?? {}, UserPrizeSourceLocal.PrizeDrawPrize);
  }
}

function payTournaments({ world, clock }: Backend) {
  for (const { id, isCompleted, endDate, startDate, prizes, course } of Object.values(world.tournaments)) {
    if (isCompleted || !isPast(endDate, clock.now())) continue;
    Object.assign(world.tournaments[id] ?? {}, { isCompleted: true });
    for (const { userId, rank, points: pointsScored } of tournamentBoard(world, id)) {
      const place = rank ?? 0;
      const band = bandAt(prizes, place);
      if (!userId || !band?.prize) continue;
      award(world, clock, userId, band.prize, UserPrizeSourceLocal.TournamentPrize, {
        courseName: course?.displayName,
        leaderboardPosition: place,
        userLeaderboardPosition: place,
        pointsScored,
        tournamentStartDate: startDate,
      });
    }
  }
}

/** Ends what has run out since the last request. */
export function settleContests(backend: Backend) {
  drawWinners(backend);
  payTournaments(backend);
  settleLeagues(backend);
}
