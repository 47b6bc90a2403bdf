import type { UserPrize } from '@/domain/records/prize';
import { encodeURIString } from '@/domain/utils/text';
import { final } from './final';
import { rest } from './rest';

export const UserPrizesAPI = {
  getAllUnclaimedUserPrizes: (userId: string) => rest.list<UserPrize>(`/user-prizes/v2/unclaimed/${userId}`),
  getInstantWinUserPrizes: (userId: string, roundId: string) =>
    rest.list<UserPrize>(
      `/user-prizes/v2/instant-win?userId=${encodeURIString(userId)}&roundId=${encodeURIString(roundId)}`,
    ),
  claimByUserPrizeIds: (userId: string | null | undefined, userPrizeIds: string[]) =>
    final.post<unknown>(`/user-prizes/claim-by-ids/${encodeURIString(userId ?? '')}`, userPrizeIds, {
      isRefusedOnceDone: true,
    }),
};
