import type { AddFriendDTO, DeleteFriendDTO, UserFriend } from '@/domain/records/social';
import { encodeURIString } from '@/domain/utils/text';
import { rest } from './rest';

export const UserFriendsAPI = {
  addFriend: (body: AddFriendDTO) => rest.post<unknown>('/user-friends/add', body),
  deleteFriend: (body: DeleteFriendDTO) => rest.post<unknown>('/user-friends/remove', body),
  getAllFollowers: (userId: string) =>
    rest.get<UserFriend[] | null>(`/user-friends/followers?userId=${encodeURIString(userId)}`),
  /** The players whom the user follows. */
  getFriends: (userId: string) =>
    rest.get<UserFriend[] | null>(`/user-friends/friends/${encodeURIString(userId)}`),
};
