import type { CourseTab } from '@/domain/records/course';
import { rest } from './rest';

export const CourseTabsAPI = { getActive: () => rest.get<CourseTab[] | null>('/course-tabs/active') };
