import { UserCurrencyTypeLocal } from '@/domain/LocalEnums';
import type { CourseAggregate, HoleViewModel, UserInstantWinViewModel } from '@/domain/records/course';

export const PlayFlowStep = {
  Network: 'Network',
  Enable_Notifications: 'Enable Notifications',
  Confirm: 'Confirm',
} as const;
export type PlayFlowStep = (typeof PlayFlowStep)[keyof typeof PlayFlowStep];

export function firstStep(isConnectionWeak: boolean, notificationDue: boolean): PlayFlowStep {
  if (isConnectionWeak) return PlayFlowStep.Network;
  return notificationDue ? PlayFlowStep.Enable_Notifications : PlayFlowStep.Confirm;
}

/** A full course ("max") has no place to be notified of. */
export const isNotificationDue = (
  info: { enabled: boolean; notificationQueue: number | null },
  queueCount: string,
) => !info.enabled && !!info.notificationQueue && Number.parseInt(queueCount, 10) >= info.notificationQueue;

/** Tokens that the player lacks for a round; 0 on courses that cost none. */
export function tokensMissing({ coursePricingDTO }: CourseAggregate, balance: number) {
  if (coursePricingDTO?.currencyTypeToBeConsumed !== UserCurrencyTypeLocal.Tokens) return 0;
  return Math.max(0, (coursePricingDTO.currencyAmountToBeConsumed ?? 0) - balance);
}

/** The most valuable prize that the player can win now, on the earliest hole that has it. */
export function bestInstantWin(holes: readonly HoleViewModel[]): UserInstantWinViewModel | undefined {
  const value = (win: UserInstantWinViewModel) => win.prizeToAward?.pointValue ?? 0;
  const open = holes.flatMap((hole) => hole.userInstantWins).filter((win) => win.isAvailable);
  return open.reduce<UserInstantWinViewModel | undefined>(
    (best, win) => (best && value(best) >= value(win) ? best : win),
    undefined,
  );
}
