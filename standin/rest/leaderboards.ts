import {
  CourseAttributesLocal,
  LeaderboardFilterTypeEnumLocal,
  PuttResultTypeLocal,
  UserPrizeSourceLocal,
} from '@/domain/LocalEnums';
import type { LeaderboardEntry, UserProfile, UserStanding } from '@/domain/records/social';
import type { UserBadge, UserDisplay } from '@/domain/records/user';
import type { Backend } from '../Backend';
import { type Clock, DAY } from '../server/Clock';
import { found, type Routes } from '../server/router';
import { standingOf } from '../world/leagues';
import { tokens } from '../world/prizes';
import type { StoredUser, World } from '../world/World';
import { dataStateOf } from '../world/wallet';

/** The next Monday, when all weekly boards start anew. */
export function endOfWeek(clock: Clock) {
  const day = Math.floor(clock.now() / DAY);
  const MONDAY = 4; // 1 January 1970 was a Thursday
  return new Date((day + 7 - ((day - MONDAY) % 7)) * DAY).toISOString();
}

type Scores = Map<string, number>;

const scoresOf = (world: World, score: (userId: string) => number | null | undefined): Scores =>
  new Map(Object.keys(world.users).map((userId) => [userId, score(userId) ?? 0]));

function rankBoard(world: World, scores: Scores): LeaderboardEntry[] {
  return [...scores]
    .filter(([, points]) => points > 0)
    .sort(([, a], [, b]) => b - a)
    .map(([userId, points], i) => {
      const user = world.users[userId];
      return { userId, userName: user?.username, rank: i + 1, points, userDisplay: user?.userDisplay };
    });
}

function tournamentBoard(world: World, tournamentId: string) {
  const scores: Scores = new Map();
  for (const { playerName, points } of world.tournaments[tournamentId]?.tournamentLeaderboards ?? []) {
    const user = Object.values(world.users).find((one) => one.username === playerName);
    if (user) scores.set(user.id, points ?? 0);
  }
  for (const { id, userId, tournamentId: playedFor } of Object.values(world.rounds)) {
    const points = world.roundResults[id]?.points ?? 0;
    if (userId && playedFor === tournamentId) scores.set(userId, Math.max(points, scores.get(userId) ?? 0));
  }
  return rankBoard(world, scores);
}

function instantWinBoard(world: World, courseId: string) {
  const courseName = world.courses[courseId]?.displayName;
  const scores: Scores = new Map();
  for (const { userId, source, sourceData } of Object.values(world.userPrizes)) {
    if (source !== UserPrizeSourceLocal.InstantWinPrize || sourceData?.courseName !== courseName) continue;
    scores.set(userId, (scores.get(userId) ?? 0) + 1);
  }
  return rankBoard(world, scores);
}

export function leagueBoard(world: World, leagueId: string) {
  const inLeague = Object.entries(world.leagueStandings).filter(
    ([, standing]) => standing.leagueId === leagueId,
  );
  return inLeague
    .sort(([, a], [, b]) => b.score - a.score)
    .map(([userId, { score }], i) => ({ userId, score, rank: i + 1 }));
}

export const badgeOf = (userDisplay: UserDisplay | null | undefined): UserBadge => {
  const { id, imageUrl } = userDisplay?.badge ?? {};
  return { badgeAwarded: id ? { id, imageUrl } : null };
};

export function profileOf({ world }: Backend, user: StoredUser): UserProfile {
  const { id, username, dateCreated, userDisplay } = user;
  const { userLevel, userPoints, totalXP = 0 } = dataStateOf(world, id);
  const league = world.leagues[standingOf(world, id).leagueId];
  const prizes = Object.values(world.userPrizes).filter((prize) => prize.userId === id);
  const rounds = Object.values(world.rounds).filter((round) => round.userId === id && round.isOver);
  const misses = rounds
    .flatMap((round) => round.results ?? [])
    .filter((result) => result.resultType !== PuttResultTypeLocal.SwitchTriggered);
  const countWon = (source: UserPrizeSourceLocal) => prizes.filter((prize) => prize.source === source).length;
  const leading = Object.values(world.tournaments).filter(
    (tournament) => !tournament.isCompleted && tournamentBoard(world, tournament.id)[0]?.userId === id,
  );
  const earnings = {
    prizeDrawsWon: countWon(UserPrizeSourceLocal.PrizeDrawPrize),
    tournamentsWon: countWon(UserPrizeSourceLocal.TournamentPrize),
  };
  const streak = world.streaks[id]?.streakCount ?? 0;
  return {
    user: { id, username, dateCreated, userDisplay, userBadge: badgeOf(userDisplay) },
    userLevel,
    userLeagueStanding: { leagueName: league?.name, leagueImageUrl: league?.unlockedImageUrl },
    userStats: {
      multiplayerStats: { wins: 0, winPercentage: 0, currentWinStreak: 0, longestWinStreak: 0 },
      predictionStats: { predictionsMade: 0, predictionsWon: 0, tokensWon: 0 },
      consecutiveDays: { current: streak, allTimeHigh: streak },
      consecutiveDaysLogin: { current: streak, allTimeHigh: streak },
      pointStats: { lifetimePoints: userPoints },
      // Each holed putt is one unit of experience.
      puttStats: { holeInOnes: totalXP, putts: totalXP + misses.length },
      roundStats: { count: rounds.length },
      earnings,
    },
    ...earnings,
    redeemedPrizeCount: countWon(UserPrizeSourceLocal.Redemption),
    currentlyLeadingCount: leading.length,
  };
}

type Board = (backend: Backend, query: URLSearchParams) => LeaderboardEntry[];

/** Friends see a board of their own, with its own ranks. */
const filtered =
  (getBoard: Board): Routes[`GET /${string}`] =>
  ({ backend, query, userId }) => {
    const board = getBoard(backend, query);
    if (query.get('filterType') !== String(LeaderboardFilterTypeEnumLocal.Friends)) return board;
    const circle = Object.values(backend.world.friendships)
      .filter((one) => one.userId === userId)
      .map((one) => one.friendUserId);
    return board
      .filter((entry) => [userId, ...circle].includes(entry.userId ?? ''))
      .map((entry, i) => ({ ...entry, rank: i + 1 }));
  };

export const leaderboardRoutes: Routes = {
  'GET /leaderboards/consecutive-days': filtered(({ world }) =>
    rankBoard(
      world,
      scoresOf(world, (id) => world.streaks[id]?.streakCount),
    ),
  ),
  'GET /leaderboards/holes-in-one': filtered(({ world }) =>
    rankBoard(
      world,
      scoresOf(world, (id) => world.dataStates[id]?.totalXP),
    ),
  ),
  'GET /leaderboards/lifetime-points': filtered(({ world }) =>
    rankBoard(
      world,
      scoresOf(world, (id) => world.dataStates[id]?.userPoints),
    ),
  ),
  'GET /leaderboards/tournament': filtered(({ world }, query) =>
    tournamentBoard(world, query.get('tournamentId') ?? ''),
  ),
  'GET /leaderboards/course-leaders': filtered(({ world }, query) =>
    instantWinBoard(world, query.get('courseId') ?? ''),
  ),
  'GET /leaderboards/user-leaderboard-history-latest-leader/:courseId/:type/:timeFrame': ({
    backend: { world, picture },
    params: { courseId = '', type, timeFrame },
  }) => {
    const {
      userName: username,
      points: score,
      ...leader
    } = found(instantWinBoard(world, courseId)[0], 'leader');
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
    const standing = (
      board: LeaderboardEntry[],
      courseId: string | undefined,
      leaderboardEndDate = endOfWeek(clock),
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
    const place = leagueBoard(world, leagueId).find((one) => one.userId === userId);
    return {
      leagueStandings: place && [
        {
          courseImageUrl: world.leagues[leagueId]?.unlockedImageUrl,
          score: place.score,
          rank: place.rank,
          leaderboardEndDate: endOfWeek(clock),
        },
      ],
      tournamentStandings: Object.values(world.tournaments)
        .filter((tournament) => !tournament.isCompleted)
        .flatMap(({ id, course, endDate }) =>
          standing(tournamentBoard(world, id), course?.id, endDate ?? undefined),
        ),
      courseStandings: Object.values(world.courses)
        .filter((course) => course.courseAttributes?.includes(CourseAttributesLocal.InstantWin))
        .flatMap(({ id }) => standing(instantWinBoard(world, id), id)),
    };
  },
};
