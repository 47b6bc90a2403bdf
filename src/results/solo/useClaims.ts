import { useState } from 'react';
import { PrizeTypeLocal } from '@/domain/LocalEnums';
import type { UserPrize } from '@/domain/records/prize';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { errorRecord } from '@/services/errorRecord';
import { inTime } from '@/services/inTime';
import { UserPrizeBoxesAPI } from '@/services/UserPrizeBoxesAPI';
import { getUnclaimedPrizes } from '@/services/useGetUnclaimedPrizes';
import { getUserDataState } from '@/services/useGetUserDataState';
import { useCommonRootContext } from '@/shell/CommonRootContext';
import { openModal } from '@/shell/modalStack';
import { Sounds } from '@/ui/Sounds';
import { useSoundPlayer } from '@/ui/useSoundPlayer';
import { unclaimedOf } from './facts';
import type { Visit } from './Visit';

const log = new ZbqLogger('ResultScreen');

async function openBoxes(prizes: readonly UserPrize[]) {
  const boxes = prizes.filter(({ prizeAwarded }) => prizeAwarded?.prizeType === PrizeTypeLocal.PrizeBox);
  if (!boxes.length) return [];
  try {
    const ids = boxes.map(({ id }) => id);
    return (await inTime(UserPrizeBoxesAPI.openPrizeBoxByUserPrizeId(ids))).data ?? [];
  } catch (error) {
    log.error('Error opening prize box', errorRecord(error));
    return [];
  }
}

/** Claims what the round won, and shows what was in its boxes. */
export function useClaims(visit: Visit) {
  const { toggleIsWinner } = useCommonRootContext();
  const { playSound } = useSoundPlayer();
  const [claim, setClaim] = useState({ isOpen: false, isClaimed: false, error: '' });
  const change = (news: Partial<typeof claim>) => setClaim((now) => ({ ...now, ...news }));

  const celebrate = async () => {
    change({ isOpen: false, isClaimed: true, error: '' });
    // Boxes wait closed in the inventory rather than cover the next round, whose clock runs.
    if (visit.wayOut !== 'nextRound') {
      const prizeBoxes = await openBoxes(visit.results.prizes);
      if (prizeBoxes.length) openModal('PrizeBoxModal', { prizes: [], prizeBoxes });
      else void playSound(Sounds.ClaimReward);
    }
    toggleIsWinner((await getUnclaimedPrizes()).length > 0);
    await getUserDataState().catch((error) => log.warn(errorRecord(error)));
  };

  return {
    ...claim,
    open: () => change({ isOpen: true, error: '' }),
    sheet: {
      prizesToClaim: unclaimedOf(visit.results),
      claimedFrom: 'Results',
      onSuccess: () => void celebrate(),
      onError: (error: string) => change({ error }),
      onClose: () => change({ isOpen: false }),
    },
  };
}
