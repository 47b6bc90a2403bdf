import { useAtomValue } from 'jotai';
import { MultiplayerTypeLocal } from '@/domain/LocalEnums';
import { RematchDropdown } from '../RematchDropdown';
import { RoundContinueDropDown } from '../RoundContinueDropDown';
import { useOfferPanel } from '../round/useOfferPanel';
import type { MatchRound } from './MatchRound';
import { useNextMatch } from './useNextMatch';

type Props = { round: MatchRound; isShown: boolean };

/** Once more against the same friend, or against somebody new. */
export function NextMatchOffer({ round, isShown }: Props) {
  const { summary } = useAtomValue(round.resultsAtom);
  const { hubs, ...nextMatch } = useNextMatch(round);
  const panel = useOfferPanel(round, isShown);
  const type = summary?.multiplayerType;
  if (!panel || !type || type === MultiplayerTypeLocal.Special) return null;
  return type === MultiplayerTypeLocal.Friend ? (
    <RematchDropdown {...nextMatch} {...panel} />
  ) : (
    <RoundContinueDropDown {...hubs} {...nextMatch} {...panel} />
  );
}
