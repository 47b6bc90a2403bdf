import { useAtomValue } from 'jotai';
import { useCallback, useMemo } from 'react';
import { refuseOffer, secondsToShow } from '../roundContinueOffer';
import type { FinishedRound } from './FinishedRound';

/** What the panel of the round's offer needs; nothing while there is none to show. */
export function useOfferPanel(round: FinishedRound, isShown: boolean) {
  const { offer, isProceeding } = useAtomValue(round.resultsAtom);
  const removeOffer = useCallback(() => round.update({ offer: undefined }), [round]);
  const setProceedToRound = useCallback((isNow: boolean) => round.update({ isProceeding: isNow }), [round]);
  const refuse = useCallback(
    async (roundId: string) => {
      if (!round.wayOut) await refuseOffer(roundId);
    },
    [round],
  );
  // Once the player has taken the offer, its panel stays whatever page they turn to: it alone ends the wait.
  const shown = isShown || isProceeding ? offer : undefined;
  // The offer may be there long before the pages that it lies over.
  const counterTime = useMemo(() => (shown ? secondsToShow(shown) : 0), [shown]);
  if (!shown || counterTime <= 0) return undefined;
  return {
    roundContinueOffer: shown,
    counterTime,
    roundId: round.roundId,
    setRoundContinueOffer: removeOffer,
    removeRoundContinueOffer: refuse,
    proceedToRound: isProceeding,
    setProceedToRound,
  };
}
