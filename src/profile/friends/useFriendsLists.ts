import { useAtomValue } from 'jotai';
import { useCallback, useState } from 'react';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { userIdAtom } from '@/domain/atoms/user';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { capitalizeEachWord } from '@/domain/utils/text';
import { useGetFriends } from '@/profile/useGetFriends';
import { FriendsScreenEnum } from './FriendsScreenEnum';
import { useGetFollowers } from './useGetFollowers';

/** How many rows a shortened list has. */
export const FEW = 5;

/** The signed-in player's two lists, of which one is active, and what is open over them. */
export function useFriendsLists(initial: FriendsScreenEnum = FriendsScreenEnum.following) {
  const texts = useAtomValue(serverTextDictAtom);
  const userId = useAtomValue(userIdAtom);
  const [active, setActive] = useState(initial);
  const [openPlayerId, setOpenPlayerId] = useState<string | null>();
  const [isSearching, setIsSearching] = useState(false);
  const { friends, loadFriends, ...followed } = useGetFriends({ userId });
  const { following: followers, loadFollowers, ...follower } = useGetFollowers({ userId });

  const refresh = useCallback(() => {
    void loadFollowers(userId);
    void loadFriends(userId);
  }, [loadFollowers, loadFriends, userId]);

  const isFollowing = active === FriendsScreenEnum.following;
  const { isLoading, error } = isFollowing ? followed : follower;
  const loadingText = isFollowing
    ? texts[ServerTextKey.LOADING]
    : capitalizeEachWord(texts[ServerTextKey.LOADING_FOLLOWERS]);
  return {
    active,
    setActive,
    isFollowing,
    players: isFollowing ? friends : followers,
    loadingText: isLoading ? `${loadingText}...` : '',
    error,
    refresh,
    openPlayerId,
    setOpenPlayerId,
    isSearching,
    setIsSearching,
  };
}

export type FriendsLists = ReturnType<typeof useFriendsLists>;
