import { UserFriendsAPI } from '@/services/UserFriendsAPI';
import { useRelations } from './friends/useRelations';

/** The players whom a user follows. */
export function useGetFriends({ userId }: { userId: string | undefined }) {
  const { list, load, ...state } = useRelations(UserFriendsAPI.getFriends, userId);
  return { ...state, friends: list, loadFriends: load };
}
