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

const turns = new Map<string, Promise<unknown>>();

/** Several buttons may be about one player: their calls reach the backend one by one, in the order of the presses. */
function inTurn<T>(playerId: string, call: () => Promise<T>) {
  const turn = (turns.get(playerId) ?? Promise.resolve()).then(() => inTime(call()));
  turns.set(
    playerId,
    turn.catch(() => {}),
  );
  return turn;
}

/** Follows and unfollows. Both answer undefined when it failed, and never reject. */
export function useManageFriend() {
  const [error, setError] = useState('');

  const addFriend = useCallback(async (friendUserId: string, userId: string, friendUsername: string) => {
    const befriendedDate = new Date().toISOString();
    try {
      const request = { userId, friendUserId, friendUsername, befriendedDate };
      return await inTurn(friendUserId, () => UserFriendsAPI.addFriend(request));
    } catch (failure) {
      if (failure instanceof HttpError && failure.body.errorCode === LIMIT_REACHED)
        setError(appStore.get(serverTextDictAtom)[ServerTextKey.ADD_FRIEND_ERROR]);
      else log.error('following a player failed', errorRecord(failure));
      return undefined;
    }
  }, []);

  const unfriendFriend = useCallback(async (friendUserId: string, userId: string) => {
    try {
      return await inTurn(friendUserId, () => UserFriendsAPI.deleteFriend({ friendUserId, userId }));
    } catch (failure) {
      log.error('unfollowing a player failed', errorRecord(failure));
      return undefined;
    }
  }, []);

  return { addFriend, unfriendFriend, error, setError };
}
