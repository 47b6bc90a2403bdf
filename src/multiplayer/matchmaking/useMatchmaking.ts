import { useNavigation } from '@react-navigation/native';
import type { StackNavigationProp } from '@react-navigation/stack';
import { useAtomValue } from 'jotai';
import { useEffect, useState } from 'react';
import { useWindowDimensions } from 'react-native';
import { appStore } from '@/domain/atoms/appStore';
import { MultiplayerMatchStatusLocal } from '@/domain/LocalEnums';
import { NavigationService } from '@/domain/NavigationService';
import type { RouteParams } from '@/domain/NavScreenKeys';
import type { MultiplayerMatchDTO } from '@/domain/records/multiplayer';
import { backButton } from '@/platform/backButton';
import { keepAwake } from '@/platform/keepAwake';
import { useHoleHub, useMultiplayerHub } from '@/realtime/useSignalRHub';
import { activeVideoChannelAtom } from '@/realtime/videoChannels';
import { useWebRtcContext } from '@/realtime/WebRtcContext';
import { isRoundInDoubtAtom } from '@/shell/resumeRound';
import { SoundId, Sounds } from '@/ui/Sounds';
import { useSoundPlayer } from '@/ui/useSoundPlayer';
import { takeMatchNews } from '../matchNews';
import { useMatchPings } from '../matchPings';
import { createChoreography } from './Choreography';
import { createMatchmaking } from './Matchmaking';
import { useQueueWait } from './useQueueWait';

type Navigation = StackNavigationProp<RouteParams, 'MatchmakingScreen'>;

/** Looks for an opponent, and leads both players to their first hole, for as long as the screen is shown. */
export function useMatchmaking(activeMatch: MultiplayerMatchDTO | null | undefined) {
  const navigation = useNavigation<Navigation>();
  const { width, height } = useWindowDimensions();
  const { playSound, unloadBackgroundMusic } = useSoundPlayer(true);
  const webRtc = useWebRtcContext();

  const [{ choreography, matchmaking }] = useState(() => {
    const show = createChoreography({
      width,
      height,
      playSound,
      hasHeadToHead: () => !!model.state.headToHead,
    });
    const model = createMatchmaking({
      choreography: show,
      webRtc,
      stopHoleHub: () => stopHoleHub(),
      goBack() {
        unloadBackgroundMusic();
        if (navigation.canGoBack()) navigation.goBack();
        else NavigationService.resetToTab({ screen: 'PlayTab', params: { screen: 'ModeSelectScreen' } });
      },
      openResults(params) {
        unloadBackgroundMusic();
        navigation.replace('MultiplayerResultsScreen', params);
      },
    });
    return { choreography: show, matchmaking: model };
  });

  const { hubRef } = useMultiplayerHub({
    subscriptions: {
      MultiplayerHub_broadcastCallerHubConnected: () => matchmaking.catchUp(),
      MultiplayerHub_broadcastMatchUpdateV2: matchmaking.takeMatch,
      MultiplayerHub_broadcastNoActiveMatchRequest: () => void matchmaking.requestAgain(),
      MultiplayerHub_broadcastMatchCancelledv2: matchmaking.cancelled,
      MultiplayerHub_broadcastMatchRequestDeclined: matchmaking.declined,
    },
  });
  const { hubRef: holeHubRef, stopHub: stopHoleHub } = useHoleHub({
    subscriptions: {
      HoleHub_broadcastCallerHubConnected: matchmaking.rejoin,
      HoleHub_broadcastCurrentWebRtcChannelsv2: ({ channels }) => matchmaking.takeChannels(channels),
      HoleHub_broadcastRoundAggregateSync: matchmaking.takeRound,
      HoleHub_broadcastMyPlayingStatusV2: ({ callerWaitTimeEstimateSeconds }) =>
        matchmaking.takeWait(callerWaitTimeEstimateSeconds),
      HoleHub_broadcastNewPlayingStatusAvailable: matchmaking.getPlayingStatus,
      HoleHub_broadcastFirstHoleQueueHealthCheck: () =>
        void holeHubRef.current?.clientAckFirstHoleHealthCheck().catch(() => {}),
    },
  });
  useMatchPings(hubRef);

  const { startWebRtcSignallingHub, cleanupAudioIos } = webRtc;
  // biome-ignore lint/correctness/useExhaustiveDependencies: the match that the screen was opened with is taken once
  useEffect(() => {
    const ends = [keepAwake.hold(), backButton.onPress(() => true), cleanupAudioIos, matchmaking.end];
    navigation.setOptions({ gestureEnabled: false });
    appStore.set(isRoundInDoubtAtom, false);
    void playSound(Sounds[SoundId.MatchmakingStart]);
    void playSound(Sounds[SoundId.WaitingForMatch]);
    void startWebRtcSignallingHub();
    // The search leaves time to load the game, which then opens without a gap.
    import('@/game/GameScreenV3').catch(() => undefined);
    choreography.findOpponent();
    matchmaking.takeMatch(activeMatch);
    for (const { kind, payload } of takeMatchNews()) {
      if (kind === 'broadcastMatchUpdateV2') matchmaking.takeMatch(payload);
      else if (kind === 'broadcastMatchCancelledv2') matchmaking.cancelled(payload);
      else matchmaking.declined();
    }
    return () => {
      for (const end of ends) end();
    };
  }, []);

  const state = useAtomValue(matchmaking.stateAtom);
  const stage = useAtomValue(choreography.stageAtom);
  const activeVideoChannel = useAtomValue(activeVideoChannelAtom);
  const { match, roundAggregate, holes } = state;
  // biome-ignore lint/correctness/useExhaustiveDependencies: asked once for each; later when the backend says so
  useEffect(matchmaking.getPlayingStatus, [match?.id, holes[0]?.id, roundAggregate?.round?.id]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: these are what the way into the game depends on
  useEffect(() => matchmaking.goOn(), [activeVideoChannel, roundAggregate, holes, stage.isFinished]);

  return {
    choreography,
    matchmaking,
    state,
    stage,
    queueWait: useQueueWait(
      match?.status === MultiplayerMatchStatusLocal.Queued && stage.isFinished,
      state.wait,
    ),
  };
}
