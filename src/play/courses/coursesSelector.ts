import type { CourseAggregateView } from '@/domain/records/course';

const LAST = 9999;

const sortKey = ({ course }: CourseAggregateView) => course.displaySortOrder || LAST;

export const sortByDisplaySortOrder = (first: CourseAggregateView, second: CourseAggregateView) =>
  sortKey(first) - sortKey(second);

/** A page's courses in display order; those without a place come last, as the backend sent them. */
export const coursesSelector = (entries: readonly CourseAggregateView[]) =>
  // A course that was taken away leaves its entry for a while.
  entries.filter(({ course }) => !!course).sort(sortByDisplaySortOrder);
