import type { CourseAggregateView } from '@/domain/records/course';
import { serverNow } from '@/domain/serverClock';

/** The course's tournament, unless it has ended. */
export function runningTournament({ tournament }: CourseAggregateView) {
  const { endDate } = tournament?.details ?? {};
  const isOver = tournament?.isCompleted || (endDate && Date.parse(endDate) <= serverNow());
  return tournament?.details && !isOver ? tournament : undefined;
}
