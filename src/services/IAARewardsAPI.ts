import type { IAARewardTypeLocal } from '@/domain/LocalEnums';
import type { IAAReward } from '@/domain/records/reward';
import { rest } from './rest';

export const IAARewardsAPI = {
  getAvailable: (type: IAARewardTypeLocal) => rest.list<IAAReward>(`/iaa-rewards/available?type=${type}`),
};
