import { HubConnectionState } from '@microsoft/signalr';
import { type NavigationProp, useFocusEffect, useNavigation } from '@react-navigation/native';
import { RESET } from 'jotai/utils';
import { useCallback, useEffect, useRef, useState } from 'react';
import { appStore } from '@/domain/atoms/appStore';
import { holeViewModelListAtom, mediaProviderClientChannelsAtom } from '@/domain/atoms/courses';
import { userIdAtom } from '@/domain/atoms/user';
import { AppName, RoundTypeLocal } from '@/domain/LocalEnums';
import { NavigationService } from '@/domain/NavigationService';
import type { RouteParams } from '@/domain/NavScreenKeys';
import type { CourseAggregateView } from '@/domain/records/course';
import type { RoundAggregate, UserProgression } from '@/domain/records/round';
import { useAppState } from '@/domain/useAppState';
import { timeout } from '@/domain/utils/timeout';
import { Guid } from '@/realtime/Guid';
import { HubConnectionManager, type HubType } from '@/realtime/HubConnectionManager';
import { useConnectionHub, useHoleHub } from '@/realtime/useSignalRHub';
import { filterAndPrioritizeClientChannels } from '@/realtime/videoChannels';
import { useWebRtcContext } from '@/realtime/WebRtcContext';
import { AnalyticEventName } from '@/services/AnalyticEventName';
import { requestMicrophonePermissionIOS } from '@/services/permissionPrompts';
import { fetchRoundMetaData, turnRoundMetaDataTo } from '@/services/useGetRoundMetaData';
import { getUserDataState } from '@/services/useGetUserDataState';
import { trackEvent } from '@/services/useTrackAnalyticEvent';
import { useCommonRootContext } from '@/shell/CommonRootContext';
import { resumeRound } from '@/shell/resumeRound';
import { RTMP_DELAY_BEFORE_UNMOUNT_MS } from '@/watchlive/streamTiming';
import { type Arrival, type RoundScreen, RoundStart } from '../RoundStart';
import { roundStartedEvent } from './roundStartedEvent';

const hubOf = (type: HubType) => HubConnectionManager.getInstance().connections[type];
const isConnected = (type: HubType) => hubOf(type)?.hubConnection.state === HubConnectionState.Connected;

/** A hub that already connects for someone else is waited for, too. */
async function connect(type: HubType, startHub: () => Promise<void>) {
  await startHub();
  await hubOf(type)?.start();
}

/** The course's holes; they are loaded first if that hasn't happened yet. */
async function needHoles(courseId: string) {
  const held = appStore.get(holeViewModelListAtom);
  return held.length ? held : fetchRoundMetaData(appStore.get(userIdAtom) ?? '', courseId);
}

const isOwnSolo = ({ round }: RoundAggregate) =>
  round?.roundType !== RoundTypeLocal.Multiplayer &&
  (round?.appName ?? AppName.VurezoVozo) === AppName.VurezoVozo;

const timeOf = (round: RoundAggregate | undefined) => Date.parse(round?.updatedDate ?? '');

type Options = {
  readView: () => CourseAggregateView;
  userProgressionStats?: UserProgression;
  isDeepLink?: boolean;
  /** The player has gone on to the round. */
  onOpened: () => void;
};

/** Starts a round on the course, and leads the player to every round that the backend announces meanwhile. */
export function useRoundStart({ readView, userProgressionStats, isDeepLink, onOpened }: Options) {
  const navigation = useNavigation<NavigationProp<RouteParams>>();
  const { toggleTabBar, toggleNetworkStatus } = useCommonRootContext();
  const video = useWebRtcContext();
  const [state, setState] = useState({ isStarting: false, error: '' });
  const syncedRound = useRef<RoundAggregate>(undefined);

  const holeHub = useHoleHub({
    subscriptionMethod: 'focus',
    attemptStartHubOnInit: false,
    subscriptions: {
      HoleHub_broadcastCurrentWebRtcChannelsv2: ({ channels }) => {
        const wanted = filterAndPrioritizeClientChannels(channels);
        void video.updateChannels(wanted.map(({ channel, mediaMode }) => ({ channel, mediaMode })));
        appStore.set(mediaProviderClientChannelsAtom, wanted);
      },
      HoleHub_broadcastRoundAggregateSync: (round) => {
        syncedRound.current = round;
      },
    },
  });

  const showLive = (params: RouteParams['WatchLiveScreen']) => {
    toggleTabBar(false);
    toggleNetworkStatus(false);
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

  const openHere = async (announced: RoundAggregate, arrival: Arrival) => {
    const { course } = readView();
    if (arrival !== 'found') {
      const deepLink = arrival === 'queued' && { isDeepLink: isDeepLink ? 1 : 0 };
      void trackEvent(AnalyticEventName.Round_Started, {
        ...roundStartedEvent(announced, course),
        ...deepLink,
      });
    }
    const matchHoleMetaData = await needHoles(course.id);
    await timeout(RTMP_DELAY_BEFORE_UNMOUNT_MS);

    const synced = syncedRound.current;
    const roundAggregate = synced && timeOf(synced) > timeOf(announced) ? synced : announced;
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

  const screen: RoundScreen = {
    show: setState,
    async prepare() {
      const holes = await needHoles(readView().course.id);
      if (!holes.length) return false;
      await connect('HoleHub', holeHub.startHub);
      await connect('WebrtcSignallingHub', video.startWebRtcSignallingHub);
      return isConnected('HoleHub') && isConnected('WebrtcSignallingHub');
    },
    async release() {
      await holeHub.stopHub();
      await video.closeConnectionsAndReset();
      appStore.set(mediaProviderClientChannelsAtom, RESET);
      void video.stopWebRtcSignallingHub();
    },
    async open(round, arrival) {
      const { id } = readView().course;
      const isHere = isOwnSolo(round) && (round.round?.courseId ?? id) === id;
      const isOpen = await (isHere ? openHere(round, arrival) : openElsewhere(round));
      void getUserDataState();
      if (isOpen) onOpened();
      return isOpen;
    },
  };
  // A start outlives many drawings; it always meets the screen as it is now.
  const latest = useRef(screen);
  useEffect(() => {
    latest.current = screen;
  });
  const [roundStart] = useState(
    () =>
      new RoundStart({
        show: (news) => latest.current.show(news),
        prepare: () => latest.current.prepare(),
        release: () => latest.current.release(),
        open: (round, arrival) => latest.current.open(round, arrival),
      }),
  );

  useConnectionHub({
    subscriptionMethod: 'focus',
    subscriptions: {
      ConnectionHub_handlePlayerQueuedForFirstHole: (round) => void roundStart.open(round, 'queued'),
      ConnectionHub_handleResumeRound: (round) =>
        void (round.robotPlayer || round.holeQueue
          ? roundStart.open(round, 'resumed')
          : roundStart.resumeActiveRound()),
    },
  });
  useAppState(
    undefined,
    useCallback(() => roundStart.interrupt(), [roundStart]),
  );
  useFocusEffect(useCallback(() => () => roundStart.leave(), [roundStart]));

  return {
    ...state,
    start() {
      const { course, tournament } = readView();
      void roundStart.start({ courseId: course.id, tournamentId: tournament?.details?.id ?? Guid.Empty });
    },
    leave: () => roundStart.leave(),
    watch: () => void watch(),
  };
}
