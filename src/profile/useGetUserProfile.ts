import { useCallback, useEffect, useState } from 'react';
import { appStore } from '@/domain/atoms/appStore';
import { isStillPlayer } from '@/domain/atoms/isStillPlayer';
import { userIdAtom } from '@/domain/atoms/user';
import type { UserProfile } from '@/domain/records/social';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { errorRecord } from '@/services/errorRecord';
import { UsersAPI } from '@/services/UsersAPI';

const log = new ZbqLogger('useGetUserProfile');

/** The signed-in player's own profile, loaded once and whenever asked for. */
export function useGetUserProfile() {
  const [userProfile, setUserProfile] = useState<UserProfile>();

  const getUserProfile = useCallback(async () => {
    const userId = appStore.get(userIdAtom);
    if (!userId) return;
    try {
      const { data } = await UsersAPI.getProfile(userId);
      if (data && isStillPlayer(userId)) setUserProfile(data);
    } catch (error) {
      log.error(errorRecord(error));
    }
  }, []);
  useEffect(() => void getUserProfile(), [getUserProfile]);

  return { userProfile, getUserProfile };
}
