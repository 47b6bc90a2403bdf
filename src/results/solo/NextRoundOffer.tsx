import { useAtomValue } from 'jotai';
import { RoundContinueDropDown } from '../RoundContinueDropDown';
import { useOfferPanel } from '../round/useOfferPanel';
import type { SoloRound } from './SoloRound';
import { useNextRound } from './useNextRound';

type Props = { round: SoloRound; isShown: boolean };

/** Another round on the same course, for a while. */
export function NextRoundOffer({ round, isShown }: Props) {
  const { courseAggregateView } = useAtomValue(round.resultsAtom);
  const nextRound = useNextRound(round);
  const panel = useOfferPanel(round, isShown && !!courseAggregateView);
  return panel ? <RoundContinueDropDown {...nextRound} {...panel} /> : null;
}
