import { useAtomValue } from 'jotai';
import { useCallback } from 'react';
import { RoundContinueDropDown } from '../RoundContinueDropDown';
import { refuseOffer } from '../roundContinueOffer';
import { useNextRound } from './useNextRound';
import type { Visit } from './Visit';

type Props = { visit: Visit; isShown: boolean };

/** Another round on the same course, for a while. */
export function NextRoundOffer({ visit, isShown }: Props) {
  const { offer, isProceeding, courseAggregateView } = useAtomValue(visit.resultsAtom);
  const nextRound = useNextRound(visit);
  const removeOffer = useCallback(() => visit.update({ offer: undefined }), [visit]);
  const setProceedToRound = useCallback((isNow: boolean) => visit.update({ isProceeding: isNow }), [visit]);
  const refuse = useCallback(
    async (roundId: string) => {
      if (!visit.wayOut) await refuseOffer(roundId);
    },
    [visit],
  );
  // Once the player has taken the offer, its panel stays whatever page they turn to: it alone ends the wait.
  if (!(isShown || isProceeding) || !offer || offer.seconds <= 0 || !courseAggregateView) return null;
  return (
    <RoundContinueDropDown
      {...nextRound}
      roundContinueOffer={offer.offer}
      counterTime={offer.seconds}
      roundId={visit.params.roundId}
      setRoundContinueOffer={removeOffer}
      removeRoundContinueOffer={refuse}
      proceedToRound={isProceeding}
      setProceedToRound={setProceedToRound}
    />
  );
}
