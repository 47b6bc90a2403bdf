import type { GeneralRewardType } from '@/domain/BackendEnums';
import type { GeneralReward } from '@/domain/records/reward';
import { rest } from './rest';

export const GeneralRewardsAPI = {
  getByType: (generalRewardType: GeneralRewardType) =>
    rest.get<GeneralReward | null>(`/general-rewards/${generalRewardType}`),
};
