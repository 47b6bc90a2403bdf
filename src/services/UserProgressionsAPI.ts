import type { UserProgression } from '@/domain/records/round';
import { encodeURIString } from '@/domain/utils/text';
import { rest } from './rest';

export const UserProgressionsAPI = {
  getUserProgressionsByUserId: (userId: string) =>
    rest.get<UserProgression | null>(`/user-progressions/${encodeURIString(userId)}`),
};
