import type { ProgressionLevel, ProgressionResult } from '@/domain/records/round';

const needed = (level: ProgressionLevel | null | undefined) => level?.totalXPNeeded ?? 0;

/** The round's makes as the bar plays them: up to the next level, and what is left for the one after. */
export function readGain(result: ProgressionResult) {
  const gained = result.gainedXP ?? 0;
  const before = result.previousTotalXP ?? 0;
  const first = result.hasAdvancedLevel ? needed(result.nextLevel) - before : gained;
  return { start: before - needed(result.currentLevel), first, rest: gained - first };
}

/** How many makes the bar holds. `afterNext` counts once the player stands on the next level. */
export function barSpan({ currentLevel, nextLevel }: ProgressionResult, afterNext?: ProgressionLevel | null) {
  if (afterNext?.totalXPNeeded) return afterNext.totalXPNeeded - needed(nextLevel);
  return needed(nextLevel) - needed(currentLevel);
}

/** Part of the bar, from 0 to 1, whatever the levels say. */
export function barShare(makes: number, span: number) {
  'worklet';
  return span > 0 ? Math.min(Math.max(makes / span, 0), 1) : 1;
}
