/*
 * Serves rankings of players and the standings drawn from them. The boards are computed on request
 * from the world by the helpers of world/boards, so nothing is stored here. Routes wrapped in
 * filtered build the full board first and then, if asked, cut it down to the asker and those they
 * follow. The current-standings route works the other way round: it looks one player up on several
 * boards and collects the rows.
 */
import {
  CourseAttributesLocal,
  LeaderboardFilterTypeEnumLocal,
  TimeFrameEnumLocal,
} from '@/domain/LocalEnums';
import type { LeaderboardEntry, UserStanding } from '@/domain/records/social';
import type { Backend } from '../Backend';
import { DAY } from '../server/Clock';
import { found, type Routes } from '../server/router';
import {
  endOfDay,
  instantWinBoard,
  leagueBoard,
  rankBoard,
  scoreBoard,
  scoresOf,
  tournamentBoard,
} from '../world/boards';
import { careerOf, daysInARow, scoreOf } from '../world/careers';
import { standingOf } from '../world/leagues';
import { tokens } from '../world/prizes';

type Board = (backend: Backend, query: URLSearchParams) => LeaderboardEntry[];

/** Friends see a board of their own, with its own ranks. */
const filtered =
  (getBoard: Board): Routes[`GET /${string}`] =>
  ({ backend, query, userId }) => {
    const board = getBoard(backend, query);
    // Query values are text, so the enum number is turned into text to compare; any other or
    // missing filter gives the whole board.
    if (query.get('filterType') !== String(LeaderboardFilterTypeEnumLocal.Friends)) return board;
    const circle = Object.values(backend.world.friendships)
      .filter((one) => one.userId === userId)
      .map((one) => one.friendUserId);
    // The board's order is kept and places are counted afresh: ranks 3, 7 and 12 become 1, 2 and
    // 3. A rank of -1 is passed on unchanged.
    return board
      .filter((entry) => [userId, ...circle].includes(entry.userId ?? ''))
      .map((entry, i) => ({ ...entry, rank: entry.rank === -1 ? -1 : i + 1 }));
  };

const boardOf = (what: 'holesInOne' | 'points') =>
  filtered(({ world }, query) => {
    const timeFrame = query.get('timeFrame');
    // The raw query text goes to scoreOf, null included when the client names no time frame.
    const scores = scoresOf(world, (id) => scoreOf(world, id, timeFrame)[what]);
    return scoreBoard(world, scores, timeFrame === String(TimeFrameEnumLocal.AllTime));
  });

export const leaderboardsRoutes: Routes = {
  'GET /leaderboards/consecutive-days': filtered(({ world, clock }) =>
    rankBoard(
      world,
      scoresOf(world, (id) => daysInARow(clock, careerOf(world, id).daysPlayed).current),
    ),
  ),
  'GET /leaderboards/holes-in-one': boardOf('holesInOne'),
  'GET /leaderboards/lifetime-points': boardOf('points'),
  'GET /leaderboards/tournament': filtered(({ world }, query) =>
    tournamentBoard(world, query.get('tournamentId') ?? ''),
  ),
  'GET /leaderboards/course-leaders': filtered(({ world, clock }, query) =>
    instantWinBoard(world, query.get('courseId') ?? '', clock.day(-6 * DAY)),
  ),
  'GET /leaderboards/user-leaderboard-history-latest-leader/:courseId/:type/:timeFrame': ({
    backend: { world, clock, picture },
    params: { courseId = '', type, timeFrame },
  }) => {
    // Renames userName and points to what this answer calls them, while the rest of the entry is
    // spread into it. An empty board has no first entry, so found then gets undefined.
    const {
      userName: username,
      points: score,
      ...leader
    } = found(instantWinBoard(world, courseId, clock.day(-DAY), clock.day())[0], 'leader');
    const prize = tokens(50, picture);
    return {
      ...leader,
      username,
      score,
      courseId,
      leaderboardType: Number(type),
      timeFrame: Number(timeFrame),
      prize,
    };
  },
  'GET /leaderboards/current-prizes-and-latest-winners/:courseId/:type/:timeFrame/:count': ({ backend }) => ({
    currentPrizes: [{ startLeaderboardRank: 1, endLeaderboardRank: 1, prize: tokens(50, backend.picture) }],
  }),
  'GET /leaderboards/current-standings/:userId': ({ backend: { world, clock }, params: { userId = '' } }) => {
    // Gives one row or none, so that flatMap leaves out boards where the player has no entry and
    // tournaments without a known course.
    const standing = (
      board: LeaderboardEntry[],
      courseId: string | undefined,
      leaderboardEndDate: string | undefined,
    ): UserStanding[] => {
      const entry = board.find((one) => one.userId === userId);
      const course = world.courses[courseId ?? ''];
      if (!entry || !course) return [];
      return [
        {
          courseId,
          courseImageUrl: course.profileImageUrl,
          courseTopGradientValue: course.topGradientValue,
          courseBottomGradientValue: course.bottomGradientValue,
          score: entry.points,
          rank: entry.rank,
          leaderboardEndDate,
        },
      ];
    };
    const { leagueId } = standingOf(world, userId);
    // Without a place on the league board, leagueStandings is undefined and JSON leaves the field
    // out, whereas the other two lists become empty.
    const place = leagueBoard(world, leagueId).find((one) => one.userId === userId);
    return {
      leagueStandings: place && [
        {
          courseImageUrl: world.leagues[leagueId]?.unlockedImageUrl,
          score: place.score,
          rank: place.rank,
          leaderboardEndDate: world.leagueSeason.endDate,
        },
      ],
      tournamentStandings: Object.values(world.tournaments)
        .filter((tournament) => !tournament.isCompleted)
        .flatMap(({ id, course, endDate }) =>
          standing(tournamentBoard(world, id), course?.id, endDate ?? undefined),
        ),
      courseStandings: Object.values(world.courses)
        .filter((course) => course.courseAttributes?.includes(CourseAttributesLocal.InstantWin))
        .flatMap(({ id }) => standing(instantWinBoard(world, id, clock.day()), id, endOfDay(clock))),
    };
  },
};
