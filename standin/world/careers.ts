import { TimeFrameEnumLocal } from '@/domain/LocalEnums';
import { type Clock, DAY } from '../server/Clock';
import type { Tools } from './buildWorld';
import { playerIds } from './players';
import type { Records, World } from './World';
import { addExperience, addPoints, dataStateOf } from './wallet';

type Score = { holesInOne: number; points: number };

/** How good the invented players are. Whoever has holed many putts has learned from them. */
const makeRateAfter = (makes: number) => 0.25 + (0.35 * makes) / (makes + 60);

type DaysInARow = { count: number; longest: number; lastDay: string };

/** What a player did so far. Holes in one and points are in the data state. */
type Career = {
  rounds: number;
  putts: number;
  matches: number;
  matchesWon: number;
  winsInARow: number;
  longestWinsInARow: number;
  predictions: number;
  predictionsWon: number;
  tokensPredicted: number;
  pointsSpent: number;
  daysPlayed: DaysInARow;
  daysSignedIn: DaysInARow;
  /** The score before the running week and month. */
  scoreBefore: Partial<Record<TimeFrameEnumLocal, Score>>;
};
export type Careers = Records<Career>;

const NO_DAYS: DaysInARow = { count: 0, longest: 0, lastDay: '' };

/** Made on demand, as tests may patch in a user without it. */
export function careerOf(world: World, userId: string) {
  world.careers[userId] ??= {
    rounds: 0,
    putts: 0,
    matches: 0,
    matchesWon: 0,
    winsInARow: 0,
    longestWinsInARow: 0,
    predictions: 0,
    predictionsWon: 0,
    tokensPredicted: 0,
    pointsSpent: 0,
    daysPlayed: NO_DAYS,
    daysSignedIn: NO_DAYS,
    scoreBefore: {},
  };
  return world.careers[userId];
}

/** What a player scored in a time frame, or in all. */
export function scoreOf(world: World, userId: string, timeFrame?: string | null): Score {
  const { userPoints, totalXP } = dataStateOf(world, userId);
  const { pointsSpent, scoreBefore } = careerOf(world, userId);
  const before = Object.entries(scoreBefore).find(([frame]) => frame === timeFrame)?.[1];
  const since = (total: number, earlier = 0) => Math.max(0, total - earlier);
  return {
    holesInOne: since(totalXP ?? 0, before?.holesInOne),
    points: since((userPoints ?? 0) + pointsSpent, before?.points),
  };
}

/** How often this player's ball drops, from 0 to 1. Nobody knows it of a newcomer. */
export function makeRateOf(world: World, userId: string) {
  const { putts } = careerOf(world, userId);
  return putts ? scoreOf(world, userId).holesInOne / putts : 0.5;
}

/** Unbroken until a whole day has passed without one more. */
export const daysInARow = (clock: Clock, { count, longest, lastDay }: DaysInARow) => ({
  current: lastDay >= clock.day(-DAY) ? count : 0,
  allTimeHigh: longest,
});

function withToday(clock: Clock, days: DaysInARow): DaysInARow {
  if (days.lastDay === clock.day()) return days;
  const count = daysInARow(clock, days).current + 1;
  return { count, longest: Math.max(days.longest, count), lastDay: clock.day() };
}

export function countSignIn(world: World, clock: Clock, userId: string) {
  const career = careerOf(world, userId);
  career.daysSignedIn = withToday(clock, career.daysSignedIn);
}

type Round = { putts: number; holesInOne: number; points: number };

/** Adds a finished round to all that is counted. Each holed putt is one unit of experience. */
export function countRound(world: World, clock: Clock, userId: string, round: Round) {
  const career = careerOf(world, userId);
  career.rounds += 1;
  career.putts += round.putts;
  countSignIn(world, clock, userId);
  const isFirstToday = career.daysPlayed.lastDay !== clock.day();
  career.daysPlayed = withToday(clock, career.daysPlayed);
  addPoints(world, userId, round.points);
  return { isFirstToday, ...addExperience(world, userId, round.holesInOne) };
}

export function countMatch(world: World, userId: string, hasWon: boolean) {
  const career = careerOf(world, userId);
  career.matches += 1;
  career.matchesWon += Number(hasWon);
  career.winsInARow = hasWon ? career.winsInARow + 1 : 0;
  career.longestWinsInARow = Math.max(career.longestWinsInARow, career.winsInARow);
}

/** How much of their score players made lately; by far not all of them play each week. */
const LATELY: [TimeFrameEnumLocal, (eagerness: number) => number][] = [
  [TimeFrameEnumLocal.Weekly, (eagerness) => (eagerness < 0.7 ? 0 : eagerness / 5)],
  [TimeFrameEnumLocal.Monthly, (eagerness) => (eagerness < 0.4 ? 0 : eagerness / 3)],
];

/** What the invented players have behind them, as their experience tells. */
export function buildCareers(world: World, { clock }: Tools) {
  for (const userId of Object.keys(world.users)) {
    const total = scoreOf(world, userId);
    const makes = total.holesInOne;
    const putts = Math.round(makes / makeRateAfter(makes));
    const matches = Math.ceil(makes / 2);
    const matchesWon = Math.ceil(matches * 0.55);
    const longestWinsInARow = Math.ceil(matchesWon / 5);
    const predictionsWon = Math.floor(makes / 6);
    const known = playerIds.indexOf(userId);
    // Who has a place in a league has played this week.
    const eagerness = world.leagueStandings[userId] ? 1 : Number.parseInt(userId.slice(0, 4), 16) / 0xffff;
    const count = known < 0 ? Math.floor(eagerness / 0.7) : playerIds.length + 2 - known;
    const days = { count, longest: count, lastDay: clock.day(-DAY) };
    world.careers[userId] = {
      rounds: Math.ceil(putts / 2),
      putts,
      matches,
      matchesWon,
      winsInARow: makes % (longestWinsInARow + 1),
      longestWinsInARow,
      predictions: Math.floor(makes / 3),
      predictionsWon,
      tokensPredicted: 9 * predictionsWon,
      pointsSpent: 0,
      daysPlayed: days,
      daysSignedIn: days,
      scoreBefore: Object.fromEntries(
        LATELY.map(([timeFrame, share]) => {
          const before = (score: number) => Math.floor(score * (1 - share(eagerness)));
          return [timeFrame, { holesInOne: before(makes), points: before(total.points) }];
        }),
      ),
    };
  }
}
