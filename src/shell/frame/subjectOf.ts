import type { RouteParams } from '@/domain/NavScreenKeys';

type Subjects = { [Name in keyof RouteParams]?: (params: NonNullable<RouteParams[Name]>) => unknown };

/** What a screen is about, where it can be opened on something else while it is already there. */
const SUBJECTS: Subjects = {
  CourseDetail: ({ courseAggregateView }) => courseAggregateView.course.id,
  // The global camera moves from course to course by itself.
  WatchLiveScreen: ({ isGlobalWatchCam, courseAggregateView }) =>
    isGlobalWatchCam ? 'global' : courseAggregateView?.course.id,
  CourseSelect: ({ courseTabId }) => courseTabId,
  TournamentDetails: ({ tournament }) => tournament.id,
  PrizeProfile: ({ prize }) => prize.id,
  Friends: ({ friendsScreenEnum }) => friendsScreenEnum,
};

/** Another subject means a new screen: nothing that it held of the former one may stay. */
export function subjectOf({ name, params }: { name: string; params?: object }) {
  const read = SUBJECTS[name as keyof RouteParams] as ((params: object) => unknown) | undefined;
  return String((params && read?.(params)) ?? '');
}
