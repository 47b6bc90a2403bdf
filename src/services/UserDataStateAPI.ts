import type { UserDataState } from '@/domain/records/user';
import { encodeURIString } from '@/domain/utils/text';
import { rest } from './rest';

export const UserDataStateAPI = {
  getUserDataState: (userId: string) =>
    rest.get<UserDataState | null>(`/user-data-states/${encodeURIString(userId)}`),
};
