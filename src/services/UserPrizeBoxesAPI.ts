import type { UserPrizeBox } from '@/domain/records/prize';
import { final } from './final';

export const UserPrizeBoxesAPI = {
  openPrizeBoxByUserPrizeId: (userPrizeIds: string[]) =>
    final.post<UserPrizeBox[] | null>('/user-prize-boxes/open/user-prize-ids', userPrizeIds, {
      isList: true,
    }),
};
