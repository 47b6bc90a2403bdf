/** @jest-environment ./standin/test/nodeEnvironment.js */
import type { LeagueLeadersDTO } from '@/domain/records/league';
import type { LeaderboardEntry, UserProfile, UserStandings } from '@/domain/records/social';
import type { Tournament } from '@/domain/records/tournament';
import type { UserAchievement } from '@/domain/records/user';
import { DAY } from '../server/Clock';
import { startStandin } from '../startStandin';
import { holesOf } from '../world/World';
import { ask, type Standin, signIn } from './client';

let standin: Standin;
let token: string;
beforeAll(async () => {
  standin = await startStandin();
  token = (await signIn(standin)).token;
});
afterAll(() => standin.stop());

const read = async <T>(path: string): Promise<T> => (await ask(standin, 'GET', path, undefined, token)).body;
const ALL_TIME = 3;

/** Pairs of figures of which the first may never be greater. */
type Bounds = Record<string, [smaller: Count, greater: Count]>;
type Count = number | null | undefined;

function boundsOf({ userStats, user }: UserProfile): Bounds {
  const { multiplayerStats: match, predictionStats: bet, puttStats: putt, ...stats } = userStats ?? {};
  const { consecutiveDays: played, consecutiveDaysLogin: signedIn } = stats;
  const age = standin.backend.clock.now() - Date.parse(user?.dateCreated ?? '');
  return {
    'win streak': [match?.currentWinStreak, match?.longestWinStreak],
    'longest win streak': [match?.longestWinStreak, match?.wins],
    'share of wins': [match?.winPercentage, match?.wins ? 100 : 0],
    'holes in one': [putt?.holeInOnes, putt?.putts],
    predictions: [bet?.predictionsWon, bet?.predictionsMade],
    'days played': [played?.current, played?.allTimeHigh],
    'days signed in': [signedIn?.current, signedIn?.allTimeHigh],
    'days played and signed in': [played?.allTimeHigh, signedIn?.allTimeHigh],
    'days since the first': [signedIn?.allTimeHigh, Math.ceil(age / DAY) + 1],
  };
}

async function contradictions() {
  const { world, clock } = standin.backend;
  const found: unknown[] = [];
  const expectEqual = (what: string, one: unknown, other: unknown) => {
    if (one !== other) found.push([what, one, other]);
  };
  const board = async (path: string) =>
    new Map(
      (await read<LeaderboardEntry[]>(`/leaderboards/${path}`)).map((one) => [one.userId, one.points ?? 0]),
    );
  const boardsOf = (what: string) =>
    Promise.all([1, 2, ALL_TIME].map((timeFrame) => board(`${what}?timeFrame=${timeFrame}`)));
  const points = await boardsOf('lifetime-points');
  const holesInOne = await boardsOf('holes-in-one');
  const days = await board('consecutive-days');

  for (const { id: userId, username } of Object.values(world.users)) {
    const profile = await read<UserProfile>(`/users/profile/${userId}`);
    const { userStats: stats, userLevel, userLeagueStanding } = profile;
    const bounds = boundsOf(profile);
    const career = world.careers[userId];
    bounds.matches = [career?.matches, stats?.roundStats?.count];
    for (const [what, boards] of Object.entries({ points, holesInOne })) {
      const [week, month, ever] = boards.map((one) => one.get(userId) ?? 0);
      bounds[`${what} of the week`] = [week, month];
      bounds[`${what} of the month`] = [month, ever];
    }
    for (const [what, [smaller, greater]] of Object.entries(bounds))
      if (!((smaller ?? Number.NaN) <= (greater ?? Number.NaN)))
        found.push([username, what, smaller, greater]);

    expectEqual(`${username}: points`, points[2]?.get(userId), stats?.pointStats?.lifetimePoints);
    expectEqual(`${username}: holes in one`, holesInOne[2]?.get(userId), stats?.puttStats?.holeInOnes);
    expectEqual(`${username}: days`, days.get(userId) ?? 0, stats?.consecutiveDays?.current);
    const { currentLevel } = await read<{ currentLevel: { levelNumber: number } }>(
      `/user-progressions/${userId}`,
    );
    expectEqual(`${username}: level`, currentLevel.levelNumber, userLevel);
    const won = stats?.multiplayerStats;
    const share = career?.matches ? (100 * (won?.wins ?? 0)) / career.matches : 0;
    expectEqual(`${username}: share of wins`, won?.winPercentage, share);
    const standing = world.leagueStandings[userId];
    if (standing?.score && !won?.wins) found.push([username, 'trophies without a win']);
    if (standing)
      expectEqual(
        `${username}: league`,
        userLeagueStanding?.leagueName,
        world.leagues[standing.leagueId]?.name,
      );
    const worn = profile.user?.userBadge?.badgeAwarded?.id;
    const earned = await read<UserAchievement[]>(`/user-achievements/${userId}`);
    if (worn && !earned.some((one) => one.achievement?.badgeId === worn && one.milestonesPassed))
      found.push([username, 'wears a badge that is not earned']);

    const standings = await read<UserStandings>(`/leaderboards/current-standings/${userId}`);
    for (const [kind, longest, rows] of [
      ['league', 7 * DAY, standings.leagueStandings],
      ['tournament', 7.5 * DAY, standings.tournamentStandings],
      ['day', DAY, standings.courseStandings],
    ] as const) {
      for (const { leaderboardEndDate } of rows ?? []) {
        const left = Date.parse(leaderboardEndDate ?? '') - clock.now();
        if (!(left > 0 && left <= longest)) found.push([username, kind, 'ends in', left / DAY]);
      }
    }
  }

  const tournaments: Tournament[] = Object.values(world.tournaments);
  for (const { id, startDate, endDate, isCompleted, course, tournamentLeaderboards } of tournaments) {
    const name = `${course?.displayName}, ${id}`;
    const [start, end] = [startDate, endDate].map((date) => Date.parse(date ?? ''));
    if (!(Number(start) < Number(end)) || isCompleted !== Number(end) <= clock.now())
      found.push([name, 'period']);
    if (Number(start) > clock.now() && tournamentLeaderboards?.length) found.push([name, 'leaders too soon']);
    const most = holesOf(world, course?.id).reduce(
      (sum, hole) => sum + (hole.maxPoints ?? 0) + (hole.maxTimeBonusPoints ?? 0),
      0,
    );
    for (const leader of tournamentLeaderboards ?? [])
      if ((leader.points ?? 0) > most) found.push([name, leader]);
  }
  const { leagueLeaderboardStandings: league } = await read<LeagueLeadersDTO>(
    `/league-leaderboards/league-leaders-DTO/user-id/${Object.keys(world.users)[0]}?isResultScreen=false`,
  );
  for (const { userId, score } of league ?? [])
    expectEqual('trophies', score, world.leagueStandings[userId ?? '']?.score);
  return found;
}

test("no figure of the world contradicts another, at its start or after everybody's week", async () => {
  expect(await contradictions()).toEqual([]);
  const { clock } = standin.backend;
  clock.offsetMs = 8 * DAY;
  token = (await signIn(standin)).token;
  // The season's results are worked out for a moment.
  await read('/courses/with-hosts/');
  clock.offsetMs += DAY / 24;
  expect(await contradictions()).toEqual([]);
});
