import type { HoleViewModel } from '@/domain/records/course';
import type { UserRoundResultDTO } from '@/domain/records/round';

/** What each hole brought, in the order of the holes. */
export const holeScores = (holes: readonly HoleViewModel[], round: UserRoundResultDTO | undefined) =>
  holes.map(({ id }) => {
    const result = round?.results?.find(({ holeId }) => holeId === id);
    return (result?.scoreValue ?? 0) + (result?.timeBonus ?? 0);
  });

/** The score card adds up one hole after another. */
type ScoreCount = {
  /** The hole that counts up now. */
  index: number;
  total: number;
  /** How fast the total runs; it keeps the pace of the last hole that brought any points. */
  step?: number;
};

const stepFor = (score: number, before?: number) => (score > 0 ? Math.ceil(score / 45) : before);

export const firstCount = ([score = 0]: readonly number[]): ScoreCount => ({
  index: 0,
  total: score,
  step: stepFor(score),
});

/** A hole has counted up, and the one at `next` begins. A row may say so twice. */
export function nextCount(
  count: ScoreCount,
  next: number,
  scores: readonly number[],
  points: number,
): ScoreCount {
  const score = scores[next];
  if (score === undefined || next !== count.index + 1) return count;
  const isLast = next === scores.length - 1;
  return { index: next, total: isLast ? points : count.total + score, step: stepFor(score, count.step) };
}
