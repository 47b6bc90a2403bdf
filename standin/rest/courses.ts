/*
 * Answers the client's questions about courses from the records in the world: tabs, pages of a
 * tab, one course by id or camera, its holes and its tournament. Some answers pass through
 * backend.courseView, others send the stored course as it is. For round metadata, instantWinsFor
 * adds what the asking player has already won.
 */
import type { Backend } from '../Backend';
import { found, type Routes } from '../server/router';
import { courseOfCamera, holesOf } from '../world/World';

const DEFAULT_PAGE_LENGTH = 20;

function instantWinsFor({ world, clock }: Backend, userId: string, courseId: string) {
  return Object.fromEntries(
    holesOf(world, courseId).map((hole) => {
      const wins = Object.values(world.instantWins).filter((win) => win.holeId === hole.id);
      const views = wins.map(({ wonUntil, ...win }) => {
        // wonUntil maps user ids to dates, and is taken out of the view so that a player sees only
        // their own state. A date still ahead makes the win unavailable until then; a past or
        // missing one leaves it as stored.
        const until = wonUntil?.[userId];
        const isWon = until !== undefined && Date.parse(until) > clock.now();
        return isWon ? { ...win, isAvailable: false, nextAvailabilityDate: until, awardCount: 1 } : win;
      });
      return [hole.id, views];
    }),
  );
}

export const courseRoutes: Routes = {
  'GET /course-tabs/active': ({ backend }) => Object.values(backend.world.courseTabs),
  'GET /courses-aggregate/v3/by-tab-id': ({ backend, query }) => {
    const courseIds = backend.world.courseTabs[query.get('tabId') ?? '']?.courseIds ?? [];
    const start = Number(query.get('startIndex')) || 0;
    const nextPageIndex = start + (Number(query.get('numCourses')) || DEFAULT_PAGE_LENGTH);
    // Ids without a view drop out before the slice, so indexes count the courses that can be
    // shown. With startIndex 20 and no numCourses, the page is slice(20, 40) and nextPageIndex is
    // 40, even if fewer courses remain.
    const courses = courseIds.flatMap((id) => backend.courseView(id) ?? []);
    return { courses: courses.slice(start, nextPageIndex), nextPageIndex };
  },
  'GET /courses-aggregate/v2/course/:courseId': ({ backend, params: { courseId = '' } }) =>
    found(backend.courseView(courseId), 'course'),
  'GET /courses-aggregate/watch-camera-id/:cameraId': ({ backend, params }) => {
    const course = courseOfCamera(backend.world, params.cameraId);
    return found(backend.courseView(course?.id ?? ''), 'camera');
  },
  'GET /courses/course/:courseId': ({ backend, params: { courseId = '' } }) =>
    found(backend.world.courses[courseId], 'course'),
  'GET /courses/with-hosts/': ({ backend }) =>
    Object.values(backend.world.courses).filter((course) => course.hasLiveHost),
  'GET /round-metadata/v2': ({ backend, query, userId }) => {
    const courseId = query.get('courseId') ?? '';
    const played = Object.values(backend.world.rounds).filter(
      (round) => round.userId === userId && round.round?.courseId === courseId,
    );
    return {
      holes: holesOf(backend.world, courseId),
      userInstantWins: instantWinsFor(backend, userId, courseId),
      currentServerTime: backend.clock.iso(),
      userTournamentPlayCount: played.length,
      tournamentPlayLimit: 0,
    };
  },
  'GET /tournaments/v2/courses/active/:courseId': ({ backend, params: { courseId = '' } }) =>
    found(backend.courseView(courseId)?.tournament, 'tournament'),
  'GET /mediaproviders/:channel': ({ backend, params: { channel = '' } }) => ({
    status: found(backend.rounds.look(channel), 'channel') && 1,
  }),
};
