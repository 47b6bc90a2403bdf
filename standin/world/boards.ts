import { UserPrizeSourceLocal } from '@/domain/LocalEnums';
import type { PrizeBand } from '@/domain/records/prize';
import type { LeaderboardEntry } from '@/domain/records/social';
import type { UserBadge, UserDisplay } from '@/domain/records/user';
import { type Clock, DAY } from '../server/Clock';
import type { World } from './World';

/** The next Monday, when all weekly boards start anew. */
export function endOfWeek(clock: Clock) {
  const day = Math.floor(clock.now() / DAY);
  const MONDAY = 4; // 1 January 1970 was a Thursday
  return new Date((day + 7 - ((day - MONDAY) % 7)) * DAY).toISOString();
}

/** The next midnight. */
export const endOfDay = (clock: Clock) => `${clock.day(DAY)}T00:00:00.000Z`;

export const isPast = (endDate: string | null | undefined, now: number) => Date.parse(endDate ?? '') <= now;

/** What a place on a board is worth. */
export const bandAt = (prizes: readonly PrizeBand[] | null | undefined, place: number) =>
  prizes?.find(
    ({ startLeaderboardRank: first, endLeaderboardRank: last }) =>
      (first ?? 0) <= place && place <= (last ?? first ?? 0),
  );

type Scores = Map<string, number>;

export const scoresOf = (world: World, score: (userId: string) => number | null | undefined): Scores =>
  new Map(Object.keys(world.users).map((userId) => [userId, score(userId) ?? 0]));

function entryOf({ users }: World, userId: string, rank: number, points: number): LeaderboardEntry {
  return { userId, userName: users[userId]?.username, rank, points, userDisplay: users[userId]?.userDisplay };
}

export function rankBoard(world: World, scores: Scores): LeaderboardEntry[] {
  return [...scores]
    .filter(([, points]) => points > 0)
    .sort(([, a], [, b]) => b - a)
    .map(([userId, points], i) => entryOf(world, userId, i + 1, points));
}

/** Those who never scored stand at the end of the board of all time. */
export function scoreBoard(world: World, scores: Scores, isOfAllTime: boolean) {
  const unranked = [...scores].filter(([, points]) => isOfAllTime && points === 0);
  return [...rankBoard(world, scores), ...unranked.map(([userId]) => entryOf(world, userId, -1, 0))];
}

export function tournamentBoard(world: World, tournamentId: string) {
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

/** Who won most on a course in some days; without an end they reach until now. */
export function instantWinBoard(world: World, courseId: string, firstDay: string, endDay?: string) {
  const courseName = world.courses[courseId]?.displayName;
  const scores: Scores = new Map();
  for (const { userId, source, sourceData, createdDate } of Object.values(world.userPrizes)) {
    if (source !== UserPrizeSourceLocal.InstantWinPrize || sourceData?.courseName !== courseName) continue;
    if (!createdDate || createdDate < firstDay || (endDay && createdDate >= endDay)) continue;
    scores.set(userId, (scores.get(userId) ?? 0) + 1);
  }
  return rankBoard(world, scores);
}

/** Players with as many trophies share a rank. */
export function leagueBoard(world: World, leagueId: string) {
  const inLeague = Object.entries(world.leagueStandings).filter(
    ([, standing]) => standing.leagueId === leagueId,
  );
  return inLeague
    .sort(([, a], [, b]) => b.score - a.score)
    .map(([userId, { score }], _place, all) => {
      const rank = all.findIndex(([, other]) => other.score === score) + 1;
      return { userId, score, rank };
    });
}

export const badgeOf = (userDisplay: UserDisplay | null | undefined): UserBadge => {
  const { id, imageUrl } = userDisplay?.badge ?? {};
  return { badgeAwarded: id ? { id, imageUrl } : null };
};
