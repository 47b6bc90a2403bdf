import type { Course } from '@/domain/records/course';
import { encodeURIString } from '@/domain/utils/text';
import { rest } from './rest';

export const CoursesAPI = {
  get: (courseId: string) => rest.get<Course>(`/courses/course/${encodeURIString(courseId)}`),
  getCourseWithHosts: () => rest.list<Course>('/courses/with-hosts/'),
};
