import type { UserPrizeBox } from '@/domain/records/prize';
import { rest } from './rest';

export const UserPrizeBoxesAPI = {
  openPrizeBoxByUserPrizeId: (userPrizeIds: string[]) =>
    rest.post<UserPrizeBox[] | null>('/user-prize-boxes/open/user-prize-ids', userPrizeIds),
};
