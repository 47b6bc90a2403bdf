import type { CourseAggregateView } from '@/domain/records/course';
import { runningTournament } from './round/runningTournament';

/** A course that is fetched anew comes without some of what its screen already knows. */
export function withCourseNews(held: CourseAggregateView, news: CourseAggregateView): CourseAggregateView {
  return {
    ...held,
    ...news,
    // The live view and the hand-over of a running round rely on the cameras that the player came with.
    course: { ...news.course, watchCameras: held.course.watchCameras },
    tournament: news.tournament?.details ? news.tournament : runningTournament(held),
  };
}
