import type { CourseAggregateView } from '@/domain/records/course';

/** The course's tournament, unless it has ended. */
export function runningTournament({ tournament }: CourseAggregateView) {
  const { endDate } = tournament?.details ?? {};
  const isOver = tournament?.isCompleted || (endDate && Date.parse(endDate) <= Date.now());
  return tournament?.details && !isOver ? tournament : undefined;
}
