import { NavigationService } from '@/domain/NavigationService';
import { resetRoundMetaData } from '@/services/useGetRoundMetaData';
import type { CommonRoot } from '@/shell/CommonRootContext';
import { ticketsOf } from '../round/facts';
import { refuseOffer } from '../roundContinueOffer';
import type { SoloRound } from './SoloRound';

type Root = Pick<CommonRoot, 'setNavState'>;

export function openModeSelect() {
  resetRoundMetaData();
  NavigationService.resetToTab({ screen: 'PlayTab', params: { screen: 'ModeSelectScreen' } });
}

function openWhatFollows(round: SoloRound, root: Root) {
  const { isGlobalWatchCam } = round.params;
  const { courseAggregateView, ticketCourse } = round.results;
  const [ticket] = ticketsOf(round.results);

  if (ticket && !round.isTicketTutorialDone) {
    root.setNavState({ hasAuthDone: true, isFromResultScreen: false });
    const firstPrizeDrawTicketId = ticket.prizeAwarded?.relatedId ?? '';
    const params = { firstPrizeDrawTicketId };
    NavigationService.resetToTab({ screen: 'WinTab', params: { screen: 'WinScreen', params } });
  } else if (courseAggregateView && isGlobalWatchCam && !ticketCourse) {
    const params = { courseAggregateView, isInGame: false, roundAggregate: null, isGlobalWatchCam };
    NavigationService.resetToTab({ screen: 'PlayTab', params: { screen: 'WatchLiveScreen', params } });
  } else {
    const course = ticketCourse ?? courseAggregateView;
    if (!course) {
      openModeSelect();
      return;
    }
    root.setNavState({ hasAuthDone: true, isFromResultScreen: true });
    const params = { isFromResultScreen: true, courseAggregateView: course };
    NavigationService.resetToTab({ screen: 'PlayTab', params: { screen: 'CourseDetail', params } });
  }
}

/** The player is done here. An offer still open is given back first, so that its place is free for others. */
export async function leaveForHome(round: SoloRound, root: Root) {
  if (round.wayOut || round.results.isProceeding) return;
  round.wayOut = 'home';
  if (round.results.offer) {
    round.update({ offer: undefined });
    await refuseOffer(round.params.roundId);
  }
  // A round may have been announced meanwhile.
  if (round.isGone || round.results.isProceeding) return;
  resetRoundMetaData();
  openWhatFollows(round, root);
}
