import type { UserRoundHoleResult } from '@/domain/records/round';
import type { UserVideoReplay } from '@/domain/records/social';

export const inHoleOrder = (results: readonly UserRoundHoleResult[]) =>
  [...results].sort((a, b) => (a.holeNumber ?? 0) - (b.holeNumber ?? 0));

/** The hole to begin with: the first of the best ones, or that of the last replay when none scored. */
export function bestHoleId(holes: readonly UserRoundHoleResult[], replays: readonly UserVideoReplay[]) {
  let best = { score: 0, holeId: replays.at(-1)?.holeId };
  for (const { holeId, totalScore } of holes) {
    if ((totalScore ?? 0) > best.score) best = { score: totalScore ?? 0, holeId };
  }
  return best.holeId ?? undefined;
}

/** The room for a clip of this size; undefined while the size says nothing. */
export function clipHeight(
  clip: { width: number; height: number },
  window: { width: number; height: number },
) {
  const height = clip.height * (window.width / clip.width) * (window.height > 850 ? 0.68 : 0.6);
  // The holes' buttons need room below, also on tablets.
  return Number.isFinite(height) && height > 0 ? Math.min(height, 0.5 * window.height) : undefined;
}
