import type { UserAchievement } from '@/domain/records/user';

/** How far the next milestone is, from 0 to 100. */
export function milestoneProgress({ totalAmount, nextMilestone }: UserAchievement) {
  const goal = nextMilestone ?? 1;
  // No goal is left once the last milestone is passed.
  return goal <= 0 ? 100 : Math.min(100, ((totalAmount ?? 1) / goal) * 100);
}
