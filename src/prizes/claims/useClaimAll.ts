/*
 * Holds the state behind claiming all waiting prizes at once. `claim` takes a snapshot of the
 * unclaimed list, which makes `sheet` defined; its fields are the options of a claim, and its
 * `onSuccess` leads to `celebrate`. That closes the sheet, opens the boxes, plays a sound if none
 * was opened, and fetches the data that the won prizes touch. Whether the screen is still looked
 * at is asked again along the way, since the player may leave it meanwhile.
 */
import { useState } from 'react';
import { appStore } from '@/domain/atoms/appStore';
import { unclaimedPrizesAtom } from '@/domain/atoms/prizes';
import { userDataStateAtom } from '@/domain/atoms/user';
import { PrizeTypeLocal } from '@/domain/LocalEnums';
import type { UserPrize, UserPrizeBox } from '@/domain/records/prize';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { errorRecord } from '@/services/errorRecord';
import { getUnclaimedPrizes } from '@/services/useGetUnclaimedPrizes';
import { fetchUnreadNotifications } from '@/services/useGetUnreadNotif';
import { getInventory } from '@/services/useInventory';
import { useCommonRootContext } from '@/shell/CommonRootContext';
import { Sounds } from '@/ui/Sounds';
import { useIsLookedAt } from '@/ui/useIsLookedAt';
import { useSoundPlayer } from '@/ui/useSoundPlayer';
import { openPrizeBoxes } from '../openPrizeBoxes';
import { missingForPrizes } from '../prizeRules';

const log = new ZbqLogger('UnclaimedPrizesScreen');

/** Claims everything that waits, then opens the boxes among it and fetches what has changed. */
export function useClaimAll() {
  const { toggleIsWinner } = useCommonRootContext();
  const { playSound } = useSoundPlayer();
  const isLookedAt = useIsLookedAt();
  /** What is being claimed: the list itself is empty by the time that the boxes are opened. */
  const [claiming, setClaiming] = useState<readonly UserPrize[]>();
  // Set once the first claim has succeeded, and not taken back afterwards.
  const [isClaimed, setIsClaimed] = useState(false);
  const [error, setError] = useState('');

  const openBoxes = async (prizes: readonly UserPrize[]): Promise<UserPrizeBox[]> => {
    // Boxes stay closed in the inventory rather than open over another screen.
    if (!isLookedAt()) return [];
    // A failure here is only logged: the prizes are claimed by now, so `celebrate` goes on as if
    // there had been no boxes.
    try {
      const ids = prizes.map(({ id }) => id);
      return await openPrizeBoxes(ids, isLookedAt);
    } catch (failure) {
      log.error('Error opening prize box', errorRecord(failure));
      return [];
    }
  };

  const celebrate = async (prizes: readonly UserPrize[]) => {
    setClaiming(undefined);
    setIsClaimed(true);
    const boxes = await openBoxes(prizes);
    // The sound stands in for the boxes: it is played only if none was opened and the player is
    // still here.
    if (boxes.length === 0 && isLookedAt()) void playSound(Sounds.ClaimReward);

    // The types of the claimed prizes and of what their boxes held, in one list, so that a ticket
    // out of a box refreshes the inventory just as one won directly does.
    const won = [
      ...prizes.map(({ prizeAwarded }) => prizeAwarded?.prizeType),
      ...boxes.flatMap(({ awardedPrizes }) => awardedPrizes ?? []).map(({ prizeType }) => prizeType),
    ];
    const hasWon = (type: PrizeTypeLocal) => won.includes(type);
    // The atom is read after the fetch has ended, so the flag follows what is left rather than the
    // list from before the claim.
    void getUnclaimedPrizes().then(() => toggleIsWinner(appStore.get(unclaimedPrizesAtom).length > 0));
    if (hasWon(PrizeTypeLocal.PrizeDrawTicket)) void getInventory({ onlyPrizeDrawTickets: true });
    if (hasWon(PrizeTypeLocal.Cosmetic)) void fetchUnreadNotifications();
  };

  const user = appStore.get(userDataStateAtom)?.user;
  // Prizes that were claimed meanwhile are left out. If none remain, no form is asked for either,
  // whatever the account lacks.
  const prizesToClaim = claiming?.filter((prize) => !prize.isClaimed) ?? [];
  const isComplete = missingForPrizes(user).length === 0;
  return {
    isClaimed,
    error,
    claim: () => setClaiming(appStore.get(unclaimedPrizesAtom)),
    sheet: claiming && {
      prizesToClaim,
      needsClaimProcess: prizesToClaim.length > 0 && !isComplete,
      claimedFrom: 'Prize Shop',
      // Gets the whole snapshot, not the filtered list, so prizes marked as claimed meanwhile
      // still count here.
      onSuccess: () => void celebrate(claiming),
      onError: setError,
      onClose: () => setClaiming(undefined),
    },
  };
}
