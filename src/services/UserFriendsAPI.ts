import type { AddFriendDTO, DeleteFriendDTO, UserFriend } from '@/domain/records/social';
import { encodeURIString } from '@/domain/utils/text';
import { rest } from './rest';

export const UserFriendsAPI = {
  addFriend: (body: AddFriendDTO) => rest.repeatable.post<unknown>('/user-friends/add', body),
  deleteFriend: (body: DeleteFriendDTO) => rest.repeatable.post<unknown>('/user-friends/remove', body),
  getAllFollowers: (userId: string) =>
    rest.list<UserFriend>(`/user-friends/followers?userId=${encodeURIString(userId)}`),
  /** The players whom the user follows. */
  getFriends: (userId: string) => rest.list<UserFriend>(`/user-friends/friends/${encodeURIString(userId)}`),
};
