import { NavigationService } from '@/domain/NavigationService';
import { completeRound, openModeSelect, type Root } from '../round/leaveRound';
import type { SoloRound } from './SoloRound';

/** Back to where the round was reached from, or to the course that it won a ticket for. */
export const leaveSolo = (round: SoloRound, root: Root) =>
  completeRound(round, root, () => {
    const { isGlobalWatchCam } = round.params;
    const { courseAggregateView, ticketCourse } = round.results;
    const course = ticketCourse ?? courseAggregateView;
    if (courseAggregateView && isGlobalWatchCam && !ticketCourse) {
      const params = { courseAggregateView, isInGame: false, roundAggregate: null, isGlobalWatchCam };
      NavigationService.resetToTab({ screen: 'PlayTab', params: { screen: 'WatchLiveScreen', params } });
    } else if (course) {
      root.setNavState({ hasAuthDone: true, isFromResultScreen: true });
      const params = { isFromResultScreen: true, courseAggregateView: course };
      NavigationService.resetToTab({ screen: 'PlayTab', params: { screen: 'CourseDetail', params } });
    } else {
      openModeSelect();
    }
  });
