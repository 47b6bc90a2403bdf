import { useAtomValue } from 'jotai';
import { useCallback } from 'react';
import { RoundContinueDropDown } from '../RoundContinueDropDown';
import { refuseOffer } from '../roundContinueOffer';
import type { SoloRound } from './SoloRound';
import { useNextRound } from './useNextRound';

type Props = { round: SoloRound; isShown: boolean };

/** Another round on the same course, for a while. */
export function NextRoundOffer({ round, isShown }: Props) {
  const { offer, isProceeding, courseAggregateView } = useAtomValue(round.resultsAtom);
  const nextRound = useNextRound(round);
  const removeOffer = useCallback(() => round.update({ offer: undefined }), [round]);
  const setProceedToRound = useCallback((isNow: boolean) => round.update({ isProceeding: isNow }), [round]);
  const refuse = useCallback(
    async (roundId: string) => {
      if (!round.wayOut) await refuseOffer(roundId);
    },
    [round],
  );
  // Once the player has taken the offer, its panel stays whatever page they turn to: it alone ends the wait.
  if (!(isShown || isProceeding) || !offer || offer.seconds <= 0 || !courseAggregateView) return null;
  return (
    <RoundContinueDropDown
      {...nextRound}
      roundContinueOffer={offer.offer}
      counterTime={offer.seconds}
      roundId={round.params.roundId}
      setRoundContinueOffer={removeOffer}
      removeRoundContinueOffer={refuse}
      proceedToRound={isProceeding}
      setProceedToRound={setProceedToRound}
    />
  );
}
