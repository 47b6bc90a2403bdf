import { UserFriendsAPI } from '@/services/UserFriendsAPI';
import { useRelations } from './useRelations';

/** The players who follow a user; `following` are they. */
export function useGetFollowers({ userId }: { userId: string | undefined }) {
  const { list, load, ...state } = useRelations(UserFriendsAPI.getAllFollowers, userId);
  return { ...state, following: list, loadFollowers: load };
}
