import type { CourseTab } from '@/domain/records/course';
import { rest } from './rest';

export const CourseTabsAPI = { getActive: () => rest.list<CourseTab>('/course-tabs/active') };
