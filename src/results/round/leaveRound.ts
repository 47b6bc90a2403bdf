import { disableHeaderAtom } from '@/domain/atoms/app';
import { appStore } from '@/domain/atoms/appStore';
import { NavigationService } from '@/domain/NavigationService';
import { resetRoundMetaData } from '@/services/useGetRoundMetaData';
import type { CommonRoot } from '@/shell/CommonRootContext';
import { refuseOffer } from '../roundContinueOffer';
import type { FinishedRound } from './FinishedRound';
import { ticketsOf } from './facts';

export type Root = Pick<CommonRoot, 'setNavState'>;

export function openModeSelect() {
  resetRoundMetaData();
  NavigationService.resetToTab({ screen: 'PlayTab', params: { screen: 'ModeSelectScreen' } });
}

/** An offer still open is given back before the player leaves, so that its place is free for others. */
export async function leaveRound(round: FinishedRound, open: () => void) {
  if (round.wayOut || round.results.isProceeding) return;
  round.wayOut = 'home';
  if (round.results.offer) {
    round.update({ offer: undefined });
    await refuseOffer(round.roundId);
  }
  // A round may have been announced meanwhile.
  if (round.isGone || round.results.isProceeding) return;
  resetRoundMetaData();
  open();
}

/** The player has seen it all. A first prize-draw ticket leads to its tab, everything else wherever `openHome` does. */
export const completeRound = (round: FinishedRound, { setNavState }: Root, openHome: () => void) =>
  leaveRound(round, () => {
    const [ticket] = ticketsOf(round.results);
    if (!ticket || round.isTicketTutorialDone) return openHome();
    appStore.set(disableHeaderAtom, true);
    setNavState({ hasAuthDone: true, isFromResultScreen: false });
    const params = { firstPrizeDrawTicketId: ticket.prizeAwarded?.relatedId ?? '' };
    NavigationService.resetToTab({ screen: 'WinTab', params: { screen: 'WinScreen', params } });
  });
