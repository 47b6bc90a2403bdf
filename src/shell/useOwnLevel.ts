import { useAtomValue } from 'jotai';
import { useEffect, useState } from 'react';
import { userIdAtom, userLevelAtom, userPointsAtom } from '@/domain/atoms/user';
import type { UserProgression } from '@/domain/records/round';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { askUntil } from '@/services/askUntil';
import { errorRecord } from '@/services/errorRecord';
import { UserProgressionsAPI } from '@/services/UserProgressionsAPI';

const log = new ZbqLogger('useOwnLevel');
const PATIENCE_MS = 60_000;

/** The player's level and the way to the next one; that is missing at the last level. */
export function useOwnLevel() {
  const userId = useAtomValue(userIdAtom);
  // Whoever earned points has come further, too.
  const points = useAtomValue(userPointsAtom);
  const userLevel = useAtomValue(userLevelAtom);
  const [progression, setProgression] = useState<UserProgression | null>();
  // biome-ignore lint/correctness/useExhaustiveDependencies: the way is asked for again when the player has moved on it
  useEffect(() => {
    if (!userId) return;
    let wanted = true;
    const ask = async () => {
      const { data } = await UserProgressionsAPI.getUserProgressionsByUserId(userId);
      if (wanted) setProgression(data);
      return true;
    };
    askUntil(ask, { forMs: PATIENCE_MS, isWanted: () => wanted }).catch((error) =>
      log.error('Error in getting userProgression', errorRecord(error)),
    );
    return () => {
      wanted = false;
    };
  }, [userId, points, userLevel]);

  const { totalXP, currentLevel, nextLevel } = progression ?? {};
  const start = currentLevel?.totalXPNeeded;
  const end = nextLevel?.totalXPNeeded;
  const isKnown = totalXP != null && start != null && end != null && end !== start;
  return {
    level: currentLevel?.levelNumber,
    wayUp: isKnown
      ? {
          madeXP: totalXP - start,
          levelXP: end - start,
          nextLevel: nextLevel?.levelNumber,
          prizes: nextLevel?.prizes,
        }
      : undefined,
  };
}
