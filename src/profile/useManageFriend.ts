import { useCallback, useState } from 'react';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { appStore } from '@/domain/atoms/appStore';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { errorRecord } from '@/services/errorRecord';
import { inTime } from '@/services/inTime';
import { HttpError } from '@/services/rest';
import { UserFriendsAPI } from '@/services/UserFriendsAPI';

const log = new ZbqLogger('useManageFriend');
const LIMIT_REACHED = 'UserFriendsController-E409';

/** Follows and unfollows. Both answer undefined when it failed, and never reject. */
export function useManageFriend() {
  const [error, setError] = useState('');

  const addFriend = useCallback(async (friendUserId: string, userId: string, friendUsername: string) => {
    const befriendedDate = new Date().toISOString();
    try {
      return await inTime(UserFriendsAPI.addFriend({ userId, friendUserId, friendUsername, befriendedDate }));
    } catch (failure) {
      if (failure instanceof HttpError && failure.body.errorCode === LIMIT_REACHED)
        setError(appStore.get(serverTextDictAtom)[ServerTextKey.ADD_FRIEND_ERROR]);
      else log.error('following a player failed', errorRecord(failure));
      return undefined;
    }
  }, []);

  const unfriendFriend = useCallback(async (friendUserId: string, userId: string) => {
    try {
      return await inTime(UserFriendsAPI.deleteFriend({ friendUserId, userId }));
    } catch (failure) {
      log.error('unfollowing a player failed', errorRecord(failure));
      return undefined;
    }
  }, []);

  return { addFriend, unfriendFriend, error, setError };
}
