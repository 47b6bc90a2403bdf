import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffect, useLayoutEffect, useRef, useState } from 'react';
import { appStore } from '@/domain/atoms/appStore';
import { successfulPurchaseAtom } from '@/domain/atoms/store';
import { NavigationService } from '@/domain/NavigationService';
import { useAppState } from '@/domain/useAppState';
import { backButton } from '@/platform/backButton';
import { keepAwake } from '@/platform/keepAwake';
import type { LiveStreamHandle } from '@/platform/useStreamAttempts';
import { usePlayFlow } from '@/play/usePlayFlow';
import { useRoundStart } from '@/play/useRoundStart';
import type { ConnectionHub } from '@/realtime/ConnectionHub';
import { isHoleHubConnected } from '@/realtime/callHoleHub';
import { useConnectionHubGroups } from '@/realtime/useConnectionHubGroups';
import { useConnectionHub, useHoleHub } from '@/realtime/useSignalRHub';
import { useWebRtcContext } from '@/realtime/WebRtcContext';
import { fetchRoundMetaData, needHoles, turnRoundMetaDataTo } from '@/services/useGetRoundMetaData';
import { getUserDataState } from '@/services/useGetUserDataState';
import { isInQueue } from '@/shell/resumeRound';
import type { ScreenProps } from '@/shell/screens';
import { usePurchaseSuccess } from '@/store/usePurchaseSuccess';
import { useSoundPlayer } from '@/ui/useSoundPlayer';
import { followCamera, refetchCourse } from './course';
import { waitForHole } from './firstHole';
import { joinAllGroupsAndStream, leaveAllGroupsAndStream } from './groups';
import { useHandOver } from './handOver';
import { connectionHubHandlers, holeHubHandlers } from './hubHandlers';
import { closeVideo } from './leaving';
import { askForRound, findRound, takeRound } from './ownRound';
import { createSession } from './session';
import { useWatchState } from './useWatchState';
import { createWatch, type Watch } from './Watch';

/** Any one message may be lost, also that of the turn, which then runs out. */
const ASK_EVERY_MS = 5000;

type Navigation = ScreenProps<'WatchLiveScreen'>['navigation'];

function isProfileBeneath(navigation: Navigation, courseId: string | undefined) {
  const { routes = [] } = navigation.getState() ?? {};
  return routes.some(
    ({ name, params }) =>
      name === 'CourseDetail' &&
      (params as { courseAggregateView?: { course: { id: string } } } | undefined)?.courseAggregateView
        ?.course.id === courseId,
  );
}

/** The player's way into a round from here. Its queue is waited for on this very screen. */
function useWayIntoRound(watch: Watch, { params }: ScreenProps<'WatchLiveScreen'>['route']) {
  const flow = usePlayFlow(async () => {
    if (watch.course) await refetchCourse(watch, watch.course.id);
  });
  const round = useRoundStart({
    readView: () => watch.state.courseAggregateView,
    userProgressionStats: params?.userProgressionStats,
    isGlobalWatchCam: watch.isGlobalWatchCam,
    isWanted: () => !watch.hasLeft && !watch.state.isCancelling && !watch.state.ending,
    takeIn(roundAggregate, arrival) {
      // Looked for because the player has it already: the game shows its hole, however long the line. One with neither
      // robot nor line is not ready to go on anywhere.
      if (arrival === 'found') return !roundAggregate.robotPlayer && !roundAggregate.holeQueue;
      const isNew = arrival === 'queued' || arrival === 'paid';
      if (watch.isGone || !(isNew || watch.state.isInGame || isInQueue(roundAggregate))) return false;
      takeRound(watch, roundAggregate);
      return true;
    },
    keepsHubs: true,
    beforeLeaving: watch.stopStream,
    onOpened: flow.close,
  });
  const { isInGame } = useWatchState(watch, 'isInGame');
  const { close } = flow;
  useEffect(() => {
    if (isInGame) close();
  }, [isInGame, close]);

  const isPaying = flow.isOpen || flow.isPreparing || round.isStarting;
  const { error } = round;
  // biome-ignore lint/correctness/useExhaustiveDependencies: also a start that nobody watched may have failed by now
  useEffect(() => {
    watch.isPaying = isPaying;
    if (!isPaying) void followCamera(watch);
  }, [watch, isPaying, error]);
  return { flow, round };
}

/** Watches a live green, and waits there for the player's own round. */
export function useWatchLive({ route, navigation }: ScreenProps<'WatchLiveScreen'>) {
  const webRtc = useWebRtcContext();
  const player = useRef<LiveStreamHandle>(null);
  const [watch] = useState(() =>
    createWatch({ params: route.params ?? {}, webRtc, stopStream: () => player.current?.stop() }),
  );
  const [session] = useState(() => createSession(watch));
  const [connectionSubscriptions] = useState(() => connectionHubHandlers(watch));
  const [holeSubscriptions] = useState(() => holeHubHandlers(watch));
  // Before the hub's own way to the background, which ends the connection.
  useAppState(
    undefined,
    useCallback(() => leaveAllGroupsAndStream(watch, false), [watch]),
  );
  useConnectionHub({ subscriptions: connectionSubscriptions });
  useHoleHub({ subscriptions: holeSubscriptions });
  useConnectionHubGroups(
    useCallback(
      (_hub: ConnectionHub) => {
        joinAllGroupsAndStream(watch);
        return undefined;
      },
      [watch],
    ),
  );
  const { flow, round } = useWayIntoRound(watch, route);
  useHandOver(watch);

  const state = useWatchState(
    watch,
    'courseAggregateView',
    'isInGame',
    'isCancelling',
    'ending',
    'hasLeaveFailed',
    'roundAggregate',
    'viewingProfileUserId',
    'keyboardVisible',
    'numberOfUsersQueuedForFirstHole',
    'gameMenuVisible',
    'multiplayerLeaveModalVisible',
  );
  const { course } = state.courseAggregateView ?? {};
  const { unloadBackgroundMusic } = useSoundPlayer();
  const hasLiveHost = !!course?.hasLiveHost;
  useEffect(() => {
    if (hasLiveHost) unloadBackgroundMusic();
    else watch.dispatch({ type: 'SET_visibleChatContainer', payload: 'none' });
  }, [watch, hasLiveHost, unloadBackgroundMusic]);

  // Before the first drawing, so that another course's holes are never used here.
  useLayoutEffect(() => {
    if (watch.course) turnRoundMetaDataTo(watch.course.id);
  }, [watch]);
  useEffect(() => {
    watch.isGone = false;
    session.begin();
    // How often the player may still play here changes with each round.
    const loadHoles = watch.state.isInGame ? needHoles : (id: string) => fetchRoundMetaData(watch.userId, id);
    if (watch.course) void loadHoles(watch.course.id);
    // A hub that is still connecting tells when it is there.
    if (watch.state.isInGame && isHoleHubConnected()) void waitForHole(watch);
    if (!watch.state.isInGame) void findRound(watch);
    const questions = setInterval(() => isHoleHubConnected() && askForRound(watch), ASK_EVERY_MS);
    return () => {
      clearInterval(questions);
      watch.isGone = true;
      for (const timer of watch.timers) clearTimeout(timer);
      leaveAllGroupsAndStream(watch, isProfileBeneath(navigation, watch.course?.id));
      session.logWatchLiveCompleteSession();
    };
  }, [watch, session, navigation]);

  useAppState(
    useCallback(() => {
      session.begin();
      const { course: watched } = watch;
      if (!watched) return;
      void refetchCourse(watch, watched.id);
      void fetchRoundMetaData(watch.userId, watched.id);
    }, [watch, session]),
    useCallback(() => session.logWatchLiveCompleteSession(), [session]),
  );

  const navigateBack = useCallback(() => {
    // The round stays in the queue; its picture has no viewer any more.
    if (watch.state.isInGame) void closeVideo(watch);
    if (navigation.canGoBack()) navigation.goBack();
    else NavigationService.resetToTab({ screen: 'PlayTab', params: { screen: 'ModeSelectScreen' } });
  }, [watch, navigation]);

  useFocusEffect(
    useCallback(() => {
      const ends = [
        keepAwake.hold(),
        backButton.onPress(() => {
          if (watch.hasLeft || watch.state.isCancelling) return true;
          if (watch.state.visibleChatContainer !== 'none') {
            watch.dispatch({ type: 'EVENT_closeChatOptionContainer' });
            return true;
          }
          session.logWatchLiveCompleteSession();
          watch.stopStream();
          navigateBack();
          return true;
        }),
      ];
      return () => {
        for (const end of ends) end();
      };
    }, [watch, session, navigateBack]),
  );

  usePurchaseSuccess(() => {
    const { course: watched } = watch;
    if (!watched) return;
    void getUserDataState();
    void refetchCourse(watch, watched.id);
    appStore.set(successfulPurchaseAtom, undefined);
    if (!route.params?.executeOnPurchaseSuccess) return;
    navigation.setParams({ executeOnPurchaseSuccess: false });
    if (!watch.state.isInGame) flow.offer();
  });

  return { watch, state, player, flow, round, navigateBack };
}
