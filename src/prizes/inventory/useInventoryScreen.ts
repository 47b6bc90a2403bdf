import { useCallback, useEffect, useState } from 'react';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { errorRecord } from '@/services/errorRecord';
import { useInventory } from '@/services/useInventory';
import { useWayToCourse } from '@/shell/useWayToCourse';
import { useIsLookedAt } from '@/ui/useIsLookedAt';
import { useOneAtATime } from '@/ui/useOneAtATime';
import { openPrizeBoxes } from '../openPrizeBoxes';
import { readInventory } from './holdings';

const log = new ZbqLogger('InventoryModal');

export function useInventoryScreen() {
  const { inventory, getInventory } = useInventory();
  const [status, setStatus] = useState<'loading' | 'failed' | 'ready'>('loading');
  const [errorKey, setErrorKey] = useState<ServerTextKey>();
  const { run, isRunning: isOpening } = useOneAtATime();
  const { goToCourseProfile } = useWayToCourse(setErrorKey);
  const isLookedAt = useIsLookedAt();

  const load = useCallback(async () => {
    setStatus('loading');
    const answer = await getInventory();
    setStatus(answer instanceof Error ? 'failed' : 'ready');
  }, [getInventory]);
  useEffect(() => {
    void load();
  }, [load]);

  return {
    ...readInventory(inventory),
    status,
    errorKey,
    isOpening,
    load,
    goToCourseProfile,
    refreshExpired: useCallback(
      () => void getInventory({ onlyCourseTickets: true, onlyBoosts: true }),
      [getInventory],
    ),
    open: (userPrizeIds: string[]) =>
      run(async () => {
        setErrorKey(undefined);
        try {
          // None come back when the network repeated the request, though their prizes are credited.
          await openPrizeBoxes(userPrizeIds, isLookedAt);
        } catch (error) {
          log.error('Error opening prize box', errorRecord(error));
          setErrorKey(ServerTextKey.PRIZEBOX_OPEN_ERROR);
        }
        // Only the answer may have been lost.
        await getInventory();
      }),
  };
}
