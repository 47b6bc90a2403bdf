import { useAtomValue } from 'jotai';
import { useEffect } from 'react';
import { unclaimedPrizesAtom } from '@/domain/atoms/prizes';
import { useCommonRootContext } from '@/shell/CommonRootContext';
import { useScreenFocused } from '@/ui/useScreenFocused';

/** Keeps the tabs' badge true to whether prizes wait to be claimed, while the screen is looked at. */
export function useWinnerBadge() {
  const { toggleIsWinner } = useCommonRootContext();
  const isFocused = useScreenFocused();
  const hasPrizes = useAtomValue(unclaimedPrizesAtom).length > 0;
  useEffect(() => {
    if (isFocused) toggleIsWinner(hasPrizes);
  }, [isFocused, hasPrizes, toggleIsWinner]);
}
