import type { UserAchievement } from '@/domain/records/user';
import { encodeURIString } from '@/domain/utils/text';
import { rest } from './rest';

export const UserAchievementsAPI = {
  getUserAchievementsByUserId: (userId: string) =>
    rest.get<UserAchievement[] | null>(`/user-achievements/${encodeURIString(userId)}`),
};
