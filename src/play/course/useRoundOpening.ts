import { type NavigationProp, useNavigation } from '@react-navigation/native';
import { appStore } from '@/domain/atoms/appStore';
import { holeViewModelListAtom } from '@/domain/atoms/courses';
import { userIdAtom } from '@/domain/atoms/user';
import { AppName, RoundTypeLocal } from '@/domain/LocalEnums';
import { NavigationService } from '@/domain/NavigationService';
import type { RouteParams } from '@/domain/NavScreenKeys';
import type { CourseAggregateView } from '@/domain/records/course';
import type { RoundAggregate, UserProgression } from '@/domain/records/round';
import { timeout } from '@/domain/utils/timeout';
import { RTMP_DELAY_BEFORE_UNMOUNT_MS } from '@/platform/streamTiming';
import { AnalyticEventName } from '@/services/AnalyticEventName';
import { inTime } from '@/services/inTime';
import { requestMicrophonePermissionIOS } from '@/services/permissionPrompts';
import { fetchRoundMetaData, turnRoundMetaDataTo } from '@/services/useGetRoundMetaData';
import { trackEvent } from '@/services/useTrackAnalyticEvent';
import { resumeRound } from '@/shell/resumeRound';
import type { Arrival } from '../RoundStart';
import { roundStartedEvent } from './roundStartedEvent';

/** A round that is announced goes on without its holes rather than keep the player from the green. */
const HOLES_PATIENCE_MS = 6500;

/** The course's holes; they are loaded first if that hasn't happened yet. */
export async function needHoles(courseId: string) {
  const held = appStore.get(holeViewModelListAtom);
  return held.length ? held : fetchRoundMetaData(appStore.get(userIdAtom) ?? '', courseId);
}

const isOwnSolo = ({ round }: RoundAggregate) =>
  round?.roundType !== RoundTypeLocal.Multiplayer &&
  (round?.appName ?? AppName.VurezoVozo) === AppName.VurezoVozo;

export type RoundOpeningOptions = {
  readView: () => CourseAggregateView;
  userProgressionStats?: UserProgression;
  isDeepLink?: boolean;
};

/** The ways from a course to its live view and to a round: the game, or the live view while others play first. */
export function useRoundOpening({ readView, userProgressionStats, isDeepLink }: RoundOpeningOptions) {
  const navigation = useNavigation<NavigationProp<RouteParams>>();

  const showLive = (params: RouteParams['WatchLiveScreen']) => {
    navigation.navigate('WatchLiveScreen', params);
  };

  const watch = async (roundAggregate: RoundAggregate | null = null) => {
    await requestMicrophonePermissionIOS();
    const isInGame = roundAggregate !== null;
    showLive({ courseAggregateView: readView(), userProgressionStats, isInGame, roundAggregate });
  };

  const openElsewhere = async (round: RoundAggregate) => {
    // Should the other course's holes not come, these ones would be taken for them.
    if (isOwnSolo(round) && round.round?.courseId) turnRoundMetaDataTo(round.round.courseId);
    const target = await resumeRound(round, appStore.get(userIdAtom) ?? '');
    if (!target) return false;
    if (target.screen === 'WatchLiveScreen') showLive(target.params ?? {});
    else NavigationService.reset({ index: 0, routes: [{ name: target.screen, params: target.params }] });
    return true;
  };

  const openHere = async (announced: RoundAggregate, arrival: Arrival, newest: Newest) => {
    const { course } = readView();
    if (arrival !== 'found') {
      const deepLink = arrival === 'queued' && { isDeepLink: isDeepLink ? 1 : 0 };
      void trackEvent(AnalyticEventName.Round_Started, {
        ...roundStartedEvent(announced, course),
        ...deepLink,
      });
    }
    const matchHoleMetaData = await inTime(needHoles(course.id), HOLES_PATIENCE_MS).catch(() => []);
    await timeout(RTMP_DELAY_BEFORE_UNMOUNT_MS);

    const roundAggregate = newest(announced);
    const isWaiting = (roundAggregate.holeQueue?.estimatedQueuePosition ?? 0) > 1;
    if (isWaiting && course.watchCameras?.[0]?.robotId) {
      await watch(roundAggregate);
      return true;
    }
    NavigationService.navigateToGameScreen({
      roundAggregate,
      isResumingRound: arrival !== 'queued',
      matchHoleMetaData,
      courses: [course],
      opponentPlayersIconInfo: null,
      courseAggregateView: readView(),
    });
    return true;
  };

  return {
    watch,
    /** False when the round can't go on in this app. */
    openRound(round: RoundAggregate, arrival: Arrival, newest: Newest) {
      const { id } = readView().course;
      const isHere = isOwnSolo(round) && (round.round?.courseId ?? id) === id;
      return isHere ? openHere(round, arrival, newest) : openElsewhere(round);
    },
  };
}

/** The later one of this copy of a round and of what came since. */
type Newest = (round: RoundAggregate) => RoundAggregate;
