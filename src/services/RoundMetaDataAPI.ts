import type { RoundMetaData } from '@/domain/records/course';
import { encodeURIString } from '@/domain/utils/text';
import { rest } from './rest';

export const RoundMetaDataAPI = {
  GetByUserAndCourse: (userId: string, courseId: string) =>
    rest.repeatable.get<RoundMetaData | null>(
      `/round-metadata/v2?userId=${encodeURIString(userId)}&courseId=${encodeURIString(courseId)}`,
    ),
};
