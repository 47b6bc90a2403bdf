import {
  LeagueLeaderboardResetTypeLocal,
  NotificationTypeLocal,
  UserPrizeSourceLocal,
} from '@/domain/LocalEnums';
import type { Backend } from '../Backend';
import { bandAt, endOfWeek, isPast, leagueBoard } from './boards';
import { EMPTY_GUID } from './guid';
import { orderedLeagues } from './leagues';
import { award, notify } from './wallet';

/** Players see that their results are being worked out. */
const SETTLING_MS = 6000;
/** Who won any starts the next season with some trophies, more for the better places. */
const headStart = (score: number, placesBelow: number) => score && Math.floor(score / 2) + 4 * placesBelow;

/** Moves everybody up or down once a season has ended, pays its prizes and starts the next. */
export function settleLeagues({ world, clock }: Backend) {
  const season = world.leagueSeason;
  if (!isPast(season.endDate, clock.now())) return;
  season.settlesAt ??= clock.iso(SETTLING_MS);
  if (!isPast(season.settlesAt, clock.now())) return;
  world.leagueSeason = { endDate: endOfWeek(clock) };

  const leagues = orderedLeagues(world);
  const boards = leagues.map((league) => ({ league, board: leagueBoard(world, league.id) }));
  const { Promoted, StayedTheSame, Demoted } = LeagueLeaderboardResetTypeLocal;
  boards.forEach(({ league, board }, at) => {
    for (const [place, { userId, rank, score }] of board.entries()) {
      const rises = rank <= (league.maxPromotionRank ?? 0) && !!leagues[at + 1];
      const falls = !rises && rank >= (league.minDemotionRank ?? Infinity) && !!leagues[at - 1];
      const next = leagues[at + (rises ? 1 : falls ? -1 : 0)] ?? league;
      world.leagueStandings[userId] = { leagueId: next.id, score: headStart(score, board.length - place) };
      const prize = bandAt(league.prizeList, rank)?.prize;
      if (prize) award(world, clock, userId, prize, UserPrizeSourceLocal.LeaguePrize);
      notify(world, userId, NotificationTypeLocal.LeagueEnd, {
        CurrentLeague: next.name,
        CurrentLeagueImageUrl: next.unlockedImageUrl,
        PreviousLeagueImageUrl: league.unlockedImageUrl,
        PreviousRank: rank,
        PreviousScore: score,
        LeagueMovement: rises ? Promoted : falls ? Demoted : StayedTheSame,
        IsFinalLeague: (next.promotionLeagueId ?? EMPTY_GUID) === EMPTY_GUID,
        PrizesWon: prize ? [{ Prize: prize }] : [],
        PrizeWonImage: prize?.imageUrl,
        PrizeWonAmount: prize?.amount,
        IsLeagueSkip: false,
      });
    }
  });
}
