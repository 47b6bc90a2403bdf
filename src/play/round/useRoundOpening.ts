import { type NavigationProp, useNavigation } from '@react-navigation/native';
import { appStore } from '@/domain/atoms/appStore';
import { userIdAtom } from '@/domain/atoms/user';
import { NavigationService } from '@/domain/NavigationService';
import type { RouteParams } from '@/domain/NavScreenKeys';
import type { CourseAggregateView } from '@/domain/records/course';
import type { RoundAggregate, UserProgression } from '@/domain/records/round';
import { timeout } from '@/domain/utils/timeout';
import { RTMP_DELAY_BEFORE_UNMOUNT_MS } from '@/platform/streamTiming';
import { AnalyticEventName } from '@/services/AnalyticEventName';
import { inTime } from '@/services/inTime';
import { requestMicrophonePermissionIOS } from '@/services/permissionPrompts';
import { needHoles, turnRoundMetaDataTo } from '@/services/useGetRoundMetaData';
import { trackEvent } from '@/services/useTrackAnalyticEvent';
import { isRoundOf, placeOfSolo, resumeRound } from '@/shell/resumeRound';
import type { Arrival } from '../RoundStart';
import { roundStartedEvent } from './roundStartedEvent';

/** A round that is announced goes on without its holes rather than keep the player from the green. */
const HOLES_PATIENCE_MS = 6500;

export type RoundOpeningOptions = {
  /** The course that the screen shows. */
  readView: () => CourseAggregateView | null | undefined;
  userProgressionStats?: UserProgression | null;
  isDeepLink?: boolean;
  isGlobalWatchCam?: boolean;
  /** What the analytics learn of the start where the course's own price was not the one paid. */
  readPrice?: () => object;
  /** True where the round goes on without another screen. */
  takeIn?: (round: RoundAggregate, arrival: Arrival) => boolean;
  /** What must end before another screen opens. */
  beforeLeaving?: () => void;
};

/** Announcements repeat themselves; a start is reported once. */
let lastStarted: string | undefined;

/** The ways from a course to its live view and to a round: the game, or the live view while others play first. */
export function useRoundOpening(options: RoundOpeningOptions) {
  const { readView, userProgressionStats, isGlobalWatchCam } = options;
  const navigation = useNavigation<NavigationProp<RouteParams>>();

  const showLive = (params: RouteParams['WatchLiveScreen']) => {
    // Above the course, if that is on the screen; from elsewhere there is no way back to where a round began.
    if (navigation.isFocused() && navigation.getState()?.routeNames.includes('WatchLiveScreen')) {
      navigation.navigate('WatchLiveScreen', params);
    } else {
      NavigationService.resetToTab({ screen: 'PlayTab', params: { screen: 'WatchLiveScreen', params } });
    }
  };

  const leave = async () => {
    options.beforeLeaving?.();
    await timeout(RTMP_DELAY_BEFORE_UNMOUNT_MS);
  };

  const openElsewhere = async (round: RoundAggregate) => {
    // Should the other course's holes not come, these ones would be taken for them.
    if (round.round?.courseId && isRoundOf(round.round.courseId, round))
      turnRoundMetaDataTo(round.round.courseId);
    const place = await resumeRound(round, appStore.get(userIdAtom) ?? '');
    if (place) await leave();
    if (place?.screen === 'WatchLiveScreen') showLive(place.params ?? {});
    else if (place)
      NavigationService.reset({ index: 0, routes: [{ name: place.screen, params: place.params }] });
    return !!place;
  };

  const trackStart = (round: RoundAggregate, arrival: Arrival, { course }: CourseAggregateView) => {
    if (arrival === 'found' || lastStarted === round.id) return;
    lastStarted = round.id;
    void trackEvent(AnalyticEventName.Round_Started, {
      ...roundStartedEvent(round, course),
      ...(arrival !== 'resumed' && { isDeepLink: options.isDeepLink ? 1 : 0 }),
      ...options.readPrice?.(),
    });
  };

  return {
    async watch() {
      await requestMicrophonePermissionIOS();
      // A second tap opens nothing more.
      if (!navigation.isFocused()) return;
      showLive({
        courseAggregateView: readView(),
        userProgressionStats,
        isInGame: false,
        roundAggregate: null,
      });
    },

    /** False when the round can't go on in this app. `newest` gives what came of it since. */
    async openRound(
      announced: RoundAggregate,
      arrival: Arrival,
      newest: (round: RoundAggregate) => RoundAggregate,
    ) {
      const view = readView();
      if (!view || !isRoundOf(view.course.id, announced)) return openElsewhere(announced);

      trackStart(announced, arrival, view);
      if (options.takeIn?.(newest(announced), arrival)) return true;
      const matchHoleMetaData = await inTime(needHoles(view.course.id), HOLES_PATIENCE_MS).catch(() => []);
      await leave();
      const courseAggregateView = readView();
      const { course } = courseAggregateView ?? view;
      const game = {
        roundAggregate: newest(announced),
        isResumingRound: arrival !== 'queued',
        matchHoleMetaData,
        courses: [course],
        opponentPlayersIconInfo: null,
        courseAggregateView,
        isGlobalWatchCam,
      };
      // A screen that takes rounds in is the live view itself.
      const hasLiveView = !options.takeIn && !!course.watchCameras?.[0]?.robotId;
      const place = placeOfSolo({ ...game, userProgressionStats }, hasLiveView);
      if (place.screen !== 'WatchLiveScreen') NavigationService.navigateToGameScreen(game);
      else {
        await requestMicrophonePermissionIOS();
        showLive(place.params ?? {});
      }
      return true;
    },
  };
}
