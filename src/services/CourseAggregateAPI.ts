import type { CourseAggregatePage, CourseAggregateView } from '@/domain/records/course';
import { encodeURIString } from '@/domain/utils/text';
import { rest } from './rest';

export const CourseAggregateAPI = {
  getCourseAggregatesByTabId: (
    tabId: string,
    startIndex: number,
    numCourses: number,
    { signal }: AbortController,
  ) =>
    rest.get<CourseAggregatePage | null>(
      `/courses-aggregate/v3/by-tab-id?tabId=${encodeURIString(tabId)}&startIndex=${startIndex}&numCourses=${numCourses}`,
      { signal },
    ),
  getByCourseId: (courseId: string) =>
    rest.get<CourseAggregateView>(`/courses-aggregate/v2/course/${encodeURIString(courseId)}`, {
      timeoutMs: 6500,
    }),
  getByWatchCameraId: (watchCameraId: string) =>
    rest.get<CourseAggregateView>(`/courses-aggregate/watch-camera-id/${encodeURIString(watchCameraId)}`, {
      timeoutMs: 3500,
    }),
};
