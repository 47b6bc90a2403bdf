import type { ProgressionLevel, UserProgression } from '@/domain/records/round';
import type { World } from './World';

const levelsOf = (world: World): ProgressionLevel[] =>
  Object.values(world.progressionLevels).sort((a, b) => (a.levelNumber ?? 0) - (b.levelNumber ?? 0));

/** Where so much experience has brought a player. */
export function progressionAt(world: World, totalXP: number): UserProgression {
  const levels = levelsOf(world);
  const nextLevel = levels.find((level) => (level.totalXPNeeded ?? 0) > totalXP);
  const currentLevel = levels.filter((level) => (level.totalXPNeeded ?? 0) <= totalXP).at(-1);
  return { totalXP, currentLevel, nextLevel };
}
