import { useCallback, useRef, useState } from 'react';
import { appStore } from '@/domain/atoms/appStore';
import { isStillPlayer } from '@/domain/atoms/isStillPlayer';
import { userIdAtom } from '@/domain/atoms/user';
import type { UserProfile } from '@/domain/records/social';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { errorRecord } from '@/services/errorRecord';
import { inTime } from '@/services/inTime';
import { UsersAPI } from '@/services/UsersAPI';

const log = new ZbqLogger('useGetUserProfile');

/** The signed-in player's own profile, loaded whenever asked for. After a failure the last one stays. */
export function useGetUserProfile() {
  const [userProfile, setUserProfile] = useState<UserProfile>();
  const [hasFailed, setHasFailed] = useState(false);
  const newest = useRef(0);

  const getUserProfile = useCallback(async () => {
    const userId = appStore.get(userIdAtom);
    if (!userId) return;
    newest.current += 1;
    const load = newest.current;
    const isWanted = () => load === newest.current && isStillPlayer(userId);
    setHasFailed(false);
    try {
      const { data } = await inTime(UsersAPI.getProfile(userId));
      if (!data) throw new Error('The answer holds no profile');
      if (isWanted()) setUserProfile(data);
    } catch (error) {
      log.error(errorRecord(error));
      if (isWanted()) setHasFailed(true);
    }
  }, []);

  return { userProfile, hasFailed, getUserProfile };
}
