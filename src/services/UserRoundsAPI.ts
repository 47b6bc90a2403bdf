import type { UserRoundResultDTO } from '@/domain/records/round';
import { encodeURIString } from '@/domain/utils/text';
import { rest } from './rest';

export const UserRoundsAPI = {
  getByUserIdAndRoundId: (userId: string, roundId: string) =>
    rest.get<UserRoundResultDTO | null>(`/user-rounds/${userId}/${encodeURIString(roundId)}`),
};
