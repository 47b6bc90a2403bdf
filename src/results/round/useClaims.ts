import { useState } from 'react';
import { PrizeTypeLocal } from '@/domain/LocalEnums';
import type { UserPrize } from '@/domain/records/prize';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { openPrizeBoxes } from '@/prizes/openPrizeBoxes';
import { errorRecord } from '@/services/errorRecord';
import { getUnclaimedPrizes } from '@/services/useGetUnclaimedPrizes';
import { getUserDataState } from '@/services/useGetUserDataState';
import { useCommonRootContext } from '@/shell/CommonRootContext';
import { Sounds } from '@/ui/Sounds';
import { useSoundPlayer } from '@/ui/useSoundPlayer';
import type { FinishedRound } from './FinishedRound';

const log = new ZbqLogger('ResultScreen');

async function openBoxes(prizes: readonly UserPrize[], isWanted: () => boolean) {
  const boxes = prizes.filter(({ prizeAwarded }) => prizeAwarded?.prizeType === PrizeTypeLocal.PrizeBox);
  if (!boxes.length) return [];
  try {
    const ids = boxes.map(({ id }) => id);
    return await openPrizeBoxes(ids, isWanted);
  } catch (error) {
    log.error('Error opening prize box', errorRecord(error));
    return [];
  }
}

/** Claims what the round won, and shows what was in its boxes. */
export function useClaims(round: FinishedRound, prizes: readonly UserPrize[], claimedFrom: string) {
  const { toggleIsWinner } = useCommonRootContext();
  const { playSound } = useSoundPlayer();
  /** What the open sheet claims: prizes may arrive meanwhile. */
  const [batch, setBatch] = useState<readonly UserPrize[]>();
  const [claimedIds, setClaimedIds] = useState<ReadonlySet<string>>();
  const [error, setError] = useState('');

  const later = prizes.filter(({ id }) => !claimedIds?.has(id));
  const isClaimed = !!claimedIds && later.length === 0;

  const celebrate = async (claimed: readonly UserPrize[]) => {
    setBatch(undefined);
    setError('');
    setClaimedIds((ids = new Set()) => new Set([...ids, ...claimed.map(({ id }) => id)]));
    // Boxes don't cover what the player does by then: the clock of the next round may run.
    const isWanted = () => !round.wayOut;
    if (isWanted()) {
      const prizeBoxes = await openBoxes(claimed, isWanted);
      if (prizeBoxes.length === 0) void playSound(Sounds.ClaimReward);
    }
    toggleIsWinner((await getUnclaimedPrizes()).length > 0);
    await getUserDataState();
  };

  return {
    isClaimed,
    hasClaimed: !!claimedIds,
    error,
    /** What the page lists: all that was won, or what came after a claim. */
    listed: isClaimed ? prizes : later,
    hasUnclaimed: later.some((prize) => !prize.isClaimed),
    open() {
      setError('');
      setBatch(later);
    },
    sheet: batch && {
      prizesToClaim: batch.filter((prize) => !prize.isClaimed),
      claimedFrom,
      onSuccess: () => void celebrate(batch),
      onError: setError,
      onClose: () => setBatch(undefined),
    },
  };
}
