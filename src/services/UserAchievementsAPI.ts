import type { UserAchievement } from '@/domain/records/user';
import { encodeURIString } from '@/domain/utils/text';
import { rest } from './rest';

export const UserAchievementsAPI = {
  getUserAchievementsByUserId: (userId: string) =>
    rest.list<UserAchievement>(`/user-achievements/${encodeURIString(userId)}`),
};
