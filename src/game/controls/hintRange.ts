import type { GoalHint } from '@/domain/records/hubs';

/** What the player should do to the force: set more, set less, or leave it. */
export const HintRangeStatus = { More: 'more', Less: 'less', InRange: 'in-range' } as const;
export type HintRangeStatus = (typeof HintRangeStatus)[keyof typeof HintRangeStatus];

export function hintRangeOf(force: number, { minPowerHint, maxPowerHint }: GoalHint): HintRangeStatus {
  if (force < minPowerHint) return HintRangeStatus.More;
  return force > maxPowerHint ? HintRangeStatus.Less : HintRangeStatus.InRange;
}
