import { NavigationService } from '@/domain/NavigationService';
import { resetRoundMetaData } from '@/services/useGetRoundMetaData';
import type { CommonRoot } from '@/shell/CommonRootContext';
import { refuseOffer } from '../roundContinueOffer';
import { ticketsOf } from './facts';
import type { Visit } from './Visit';

type Root = Pick<CommonRoot, 'setNavState'>;

export function openModeSelect() {
  resetRoundMetaData();
  NavigationService.resetToTab({ screen: 'PlayTab', params: { screen: 'ModeSelectScreen' } });
}

function openWhatFollows(visit: Visit, root: Root) {
  const { isGlobalWatchCam } = visit.params;
  const { courseAggregateView, ticketCourse } = visit.results;
  const [ticket] = ticketsOf(visit.results);

  if (ticket && !visit.isTicketTutorialDone) {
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
export async function leaveForHome(visit: Visit, root: Root) {
  if (visit.wayOut || visit.results.isProceeding) return;
  visit.wayOut = 'home';
  if (visit.results.offer) {
    visit.update({ offer: undefined });
    await refuseOffer(visit.params.roundId);
  }
  // A round may have been announced meanwhile.
  if (visit.isGone || visit.results.isProceeding) return;
  resetRoundMetaData();
  openWhatFollows(visit, root);
}
