import { encodeURIString } from '@/domain/utils/text';
import { final } from './final';
import { rest } from './rest';

/** One rewarded view: started before the advertisement shows, completed once it earned its reward. */
export const UserIAARewardAPI = {
  start: (rewardId: string) =>
    rest.repeatable.post<unknown>(`/user-iaa-rewards/start/${encodeURIString(rewardId)}`),
  complete: (rewardId: string) =>
    final.post<unknown>(`/user-iaa-rewards/complete/${encodeURIString(rewardId)}`, undefined, {
      isRefusedOnceDone: true,
    }),
};
