import type { ConsecutiveDayRewardDTO } from '@/domain/records/reward';
import { rest } from './rest';

export const ConsecutiveDayLoginRewardsAPI = {
  getDailyPlayStreakRewards: () =>
    rest.once.post<ConsecutiveDayRewardDTO | null>('/consecutive-day-login-rewards'),
};
