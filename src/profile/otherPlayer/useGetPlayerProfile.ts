/*
 * Loads one player's profile through useLoad, with a fetch function that is renewed only when
 * playerId changes.
 */
import { useCallback } from 'react';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { errorRecord } from '@/services/errorRecord';
import { UsersAPI } from '@/services/UsersAPI';
import { useLoad } from '@/ui/useLoad';

const log = new ZbqLogger('useGetPlayerProfile');

export function useGetPlayerProfile({ playerId }: { playerId: string }) {
  const fetchProfile = useCallback(async () => {
    try {
      const { data } = await UsersAPI.getProfile(playerId);
      return data;
    } catch (error) {
      log.error('Error UsersAPI.getProfile', errorRecord(error), playerId);
      // Thrown on after logging, since otherwise useLoad would take the failure for a load that
      // ended in undefined.
      throw error;
    }
  }, [playerId]);
  return useLoad(fetchProfile);
}
