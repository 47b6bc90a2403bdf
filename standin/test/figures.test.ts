/** @jest-environment ./standin/test/nodeEnvironment.js */
import type { LeaderboardEntry, UserStandings } from '@/domain/records/social';
import { profileOf } from '../rest/profileOf';
import { DAY } from '../server/Clock';
import { startStandin } from '../startStandin';
import { achievementsOf } from '../world/badges';
import { playerIds } from '../world/players';
import { progressionAt } from '../world/progression';
import { holesOf } from '../world/World';
import { ask, type Standin, signIn } from './client';

let standin: Standin;
let me: Awaited<ReturnType<typeof signIn>>;
beforeAll(async () => {
  standin = await startStandin();
  me = await signIn(standin);
});
afterAll(() => standin.stop());

const read = async <T>(path: string): Promise<T> =>
  (await ask(standin, 'GET', `/leaderboards/${path}`, undefined, me.token)).body;

type Count = number | null | undefined;
const isSorted = (counts: Count[]) =>
  counts.every((count, i) => count != null && (i === 0 || (counts[i - 1] ?? 0) <= count));

async function board(path: string) {
  const scores = new Map((await read<LeaderboardEntry[]>(path)).map((one) => [one.userId, one.points]));
  return (userId: string) => scores.get(userId) ?? 0;
}
/** Of the week, the month and all time. */
const boards = (what: string) =>
  Promise.all([1, 2, 3].map((timeFrame) => board(`${what}?timeFrame=${timeFrame}`)));

/** What can be seen of the players in several places. */
async function contradictionsOfPlayers() {
  const { backend } = standin;
  const { world, clock } = backend;
  const [points, holesInOne, days] = [
    await boards('lifetime-points'),
    await boards('holes-in-one'),
    await board('consecutive-days'),
  ];
  return Object.values(world.users).flatMap((user) => {
    const { userStats: stats, userLevel } = profileOf(backend, user);
    const { multiplayerStats: match, predictionStats: bet, puttStats: putt } = stats ?? {};
    const { consecutiveDays: played, consecutiveDaysLogin: signedIn, roundStats: round } = stats ?? {};
    const { matches = 0 } = world.careers[user.id] ?? {};
    const { totalXP = 0 } = world.dataStates[user.id] ?? {};
    const daysKnown = Math.ceil((clock.now() - Date.parse(user.dateCreated ?? '')) / DAY) + 1;
    const worn = user.userDisplay?.badge?.id;
    const badge = achievementsOf(world, user.id).find((one) => one.achievement?.badgeId === worn);

    const ascending: Record<string, Count[]> = {
      wins: [match?.currentWinStreak, match?.longestWinStreak, match?.wins, matches, round?.count],
      putts: [putt?.holeInOnes, putt?.putts],
      predictions: [bet?.predictionsWon, bet?.predictionsMade],
      'days played': [played?.current, played?.allTimeHigh, signedIn?.allTimeHigh, daysKnown],
      'days signed in': [signedIn?.current, signedIn?.allTimeHigh],
      points: points.map((of) => of(user.id)),
      'holes in one': holesInOne.map((of) => of(user.id)),
      'trophies need a win': [Math.min(1, world.leagueStandings[user.id]?.score ?? 0), match?.wins],
      'badge worn': [worn ? 1 : 0, badge?.milestonesPassed ?? 0],
    };
    const equal: Record<string, [Count, Count]> = {
      'share of wins': [match?.winPercentage, matches && (100 * (match?.wins ?? 0)) / matches],
      'board of points': [points[2]?.(user.id), stats?.pointStats?.lifetimePoints],
      'board of holes in one': [holesInOne[2]?.(user.id), putt?.holeInOnes],
      'board of days': [days(user.id), played?.current],
      level: [userLevel, progressionAt(world, totalXP).currentLevel?.levelNumber],
    };
    return [
      ...Object.entries(ascending).filter(([, counts]) => !isSorted(counts)),
      ...Object.entries(equal).filter(([, [one, other]]) => one !== other),
    ].map((contradiction) => [user.username, ...contradiction]);
  });
}

async function wrongEnds() {
  const wrong: unknown[] = [];
  for (const userId of [...playerIds, me.userId]) {
    const standings = await read<UserStandings>(`current-standings/${userId}`);
    for (const [kind, period] of [
      ['leagueStandings', 7 * DAY],
      ['tournamentStandings', 7.5 * DAY],
      ['courseStandings', DAY],
    ] as const) {
      for (const { leaderboardEndDate } of standings[kind] ?? []) {
        const left = Date.parse(leaderboardEndDate ?? '') - standin.backend.clock.now();
        if (!(left > 0 && left <= period)) wrong.push([kind, left / DAY]);
      }
    }
  }
  return wrong;
}

function impossibleTournaments() {
  const { world, clock } = standin.backend;
  return Object.values(world.tournaments).filter((tournament) => {
    const [start, end] = [tournament.startDate, tournament.endDate].map((date) => Date.parse(date ?? ''));
    const most = holesOf(world, tournament.course?.id).reduce(
      (sum, hole) => sum + (hole.maxPoints ?? 0) + (hole.maxTimeBonusPoints ?? 0),
      0,
    );
    const best = tournament.tournamentLeaderboards?.[0]?.points ?? 0;
    const hasBegun = (start ?? 0) <= clock.now();
    const isOver = (end ?? 0) <= clock.now();
    return best > (hasBegun ? most : 0) || isOver !== tournament.isCompleted || !isSorted([start, end]);
  });
}

const contradictions = async () => [
  ...(await contradictionsOfPlayers()),
  ...(await wrongEnds()),
  ...impossibleTournaments(),
];

test('no figure contradicts another, neither in a new world nor after everything in it has ended', async () => {
  expect(await contradictions()).toEqual([]);
  const { clock } = standin.backend;
  clock.offsetMs = 8 * DAY;
  me = await signIn(standin);
  // The season's results are worked out for a moment.
  clock.offsetMs += DAY / 24;
  expect(await contradictions()).toEqual([]);
});
