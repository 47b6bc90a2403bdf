/*
 * Draws a round from the state that useRound keeps. The status picks the waiting, preview, playing
 * or spectating view, and helper functions turn round and state into the props of each. Taps and
 * measurements go back to the round and return as new state. The dialogs stay mounted and are told
 * when to show. Connection and video figures are read in components of their own, so their changes
 * do not redraw the whole screen.
 */
import { StatusBar } from 'expo-status-bar';
import { useAtomValue } from 'jotai';
import { useCallback, useEffect, useMemo, useState } from 'react';
import { type LayoutChangeEvent, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { videoStatsForIndicatorAtom } from '@/domain/atoms/realtime';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyColors } from '@/domain/Theme';
import { HoleTopographyModal } from '@/play/HoleTopographyModal';
import { NetworkStatusIndicator } from '@/realtime/NetworkStatusIndicator';
import { useNetworkTools } from '@/realtime/useNetworkTools';
import { NoConnectionModal } from '@/shell/NoConnectionModal';
import type { ScreenProps } from '@/shell/screens';
import { ErrorView } from '@/ui/ErrorView';
import { MyModal } from '@/ui/MyModal';
import { GAP_ABOVE_OVERLAYS } from './constants';
import { GameMenuModal } from './GameMenuModal';
import { InGameButtonsView } from './parts/InGameButtonsView';
import { PlayingView } from './parts/PlayingView';
import { HolePreviewV3 } from './parts/preview/HolePreviewV3';
import { ReconnectingNote } from './parts/ReconnectingNote';
import { SpectatingView } from './parts/SpectatingView';
import { closeAnnouncement } from './round/ending';
import { GameScreenStateEnum, GameScreenZIndexEnum } from './round/gameState';
import { useRound } from './round/useRound';
import {
  controlsOf,
  gameMenuProps,
  holePreviewProps,
  inGameButtonsProps,
  playerActions,
  playingViewProps,
  scoreOf,
  showSlopes,
  spectatingViewProps,
} from './round/viewProps';
import { InitView } from './waiting/InitView';
import { ResumingView } from './waiting/ResumingView';
import { WebRTCViewerV2 } from './waiting/WebRTCViewerV2';

const { Init, Resuming, HolePreview, Playing, Spectating } = GameScreenStateEnum;

/** Width over height of the picture that the overlays are placed by. */
const PICTURE_RATIO = 0.5625;

export function GameScreenV3({ route, navigation }: ScreenProps<'GameScreenV3'>) {
  const { round, state, notices, activeVideoChannel } = useRound(route.params, navigation);
  const texts = useAtomValue(serverTextDictAtom);
  const insets = useSafeAreaInsets();
  const { status, showInitFallback } = state;
  // Playing and spectating share one viewer at the same place in the tree, so going from one to
  // the other does not mount the video anew.
  const isLive = status === Playing || status === Spectating;
  const isVideoConnected = !!activeVideoChannel;
  // The initializer runs once: the actions keep their identity while the screen lives and stay
  // bound to the round of the first render.
  const [actions] = useState(() => playerActions(round));
  // The playing layer is drawn anew only for what changes in it.
  const { currentHoleMetadata: hole, puttResults, roundAggregate } = state;
  const currentHoleControls = useMemo(() => controlsOf(hole), [hole]);
  // scoreOf gets just these two parts of the state, which keeps the dependency list complete.
  // Anything more it should read must be added in both places.
  const scoreTotal = useMemo(
    () => scoreOf(round, { puttResults, roundAggregate }),
    [round, puttResults, roundAggregate],
  );
  // Black belongs to the video and to the first wait for it; once the fallback text shows, the
  // screen turns orange like the other states.
  const isBlack = isLive || (status === Init && !showInitFallback);

  const takeLayout = useCallback(
    ({ nativeEvent: { layout } }: LayoutChangeEvent) => {
      // Height left over above a picture that fills the width. A layout of 360 by 800 holds a
      // picture 640 high, which leaves 80 above and 80 below. At 400 by 600 the picture would be
      // 711 high, and the negative rest becomes 0.
      const gap = Math.max(0, (layout.height - layout.width / PICTURE_RATIO) / 2);
      // The viewer begins below the safe area, so the inset is added to make topGap count from the
      // screen's edge: an inset of 40 and a gap of 80 give 125 with the 5 above overlays.
      round.dispatch({
        type: 'EVENT_webRTCLayout',
        payload: { topGap: insets.top + gap + GAP_ABOVE_OVERLAYS, webRTCLayout: layout },
      });
    },
    [round, insets.top],
  );

  return (
    <View style={[styles.screen, { backgroundColor: isBlack ? MyColors.black : MyColors.orange }]}>
      <StatusBar style="light" />
      {isLive && (
        <View style={[styles.video, { top: insets.top, bottom: insets.bottom }]}>
          <WebRTCViewerV2
            channelDetails={activeVideoChannel}
            onLayout={takeLayout}
            enableReconnectingOverlay
          />
        </View>
      )}
      {status === Init && (
        <InitView text={showInitFallback ? texts[ServerTextKey.STARTING_ROUND] : undefined} />
      )}
      {status === Resuming && <ResumingView />}
      {status === Playing && (
        <PlayingView
          {...playingViewProps(round, state, {
            notices,
            serverTextDict: texts,
            isVideoConnected,
            currentHoleControls,
            scoreTotal,
            actions,
          })}
        />
      )}
      {status === Spectating && <SpectatingView {...spectatingViewProps(round, state, isVideoConnected)} />}
      {status === HolePreview && (
        <HolePreviewV3 {...holePreviewProps(round, state, notices, actions.getPlayingStatus)} />
      )}
      <InGameButtonsView
        {...inGameButtonsProps(round, state, {
          safeTop: insets.top + GAP_ABOVE_OVERLAYS,
          isVideoShown: isLive && isVideoConnected,
        })}
      />
      {isLive && isVideoConnected && <ReconnectingNote topGap={state.topGap} />}
      <GameMenuModal {...gameMenuProps(round, state)} />
      <HoleTopographyModal
        hole={roundAggregate?.robotPlayer?.hole}
        isInGame
        isVisible={status === Playing && state.elevationIsVisible}
        onClose={() => showSlopes(round, false)}
      />

      <MyModal isUncalled visible={!!notices.announcement}>
        <ErrorView
          {...notices.announcement}
          buttonText={texts[ServerTextKey.OK]}
          onDismiss={() => closeAnnouncement(round)}
        />
      </MyModal>
      <LostConnection isHidden={!!notices.announcement} />
      <VideoQuality />
    </View>
  );
}

const LONGEST_CHECK_MS = 5000;

/**
 * Remembers a loss until the network is back or the time limit has passed. An announcement only
 * hides the dialog: the loss is still followed, and shows afterwards if it lasts.
 */
function LostConnection({ isHidden }: { isHidden: boolean }) {
  const { isConnected, isInternetReachable } = useNetworkTools({
    key: 'GameScreenV3',
    disableLatencyListeners: true,
  });
  const [isLost, setIsLost] = useState(false);
  // A new network is announced before it carries anything, and the old picture stays until then: a tap on the dialog's
  // button must not reach the ball in it.
  const hasChanged = isLost
    ? isConnected && isInternetReachable !== false
    : isConnected === false && isInternetReachable === false;
  // Set while rendering, so React repeats the render before the outdated one is shown. The
  // conditions for losing and regaining exclude each other, so it settles after one change. An
  // unknown state starts no loss, but unknown reachability is enough to end one on a connected
  // network.
  if (hasChanged) setIsLost(!isLost);
  // The time runs only while a loss is on and a network is connected. Losing that network clears
  // the timer, and the next one gets the full time again.
  useEffect(() => {
    if (!isLost || !isConnected) return;
    // Some networks carry the game, but not what the phone checks them with.
    const timer = setTimeout(() => setIsLost(false), LONGEST_CHECK_MS);
    return () => clearTimeout(timer);
  }, [isLost, isConnected]);
  return <NoConnectionModal isVisible={isLost && !isHidden} isInRound />;
}

/**
 * Zero passes unchanged, since it is a real figure for jitter or packet loss.
 */
const orNone = (figure: number | undefined) => (figure === -1 ? undefined : figure);

/** Drawn by itself: its figures change every second. */
function VideoQuality() {
  // Takes the first entry alone. An empty record leaves stats undefined, and the indicator then
  // gets undefined too.
  const [stats] = Object.values(useAtomValue(videoStatsForIndicatorAtom));
  return (
    <NetworkStatusIndicator
      videoStats={
        stats && {
          fps: orNone(stats.frameRateOutput),
          jitter: orNone(stats.jitterBufferMs),
          packetLoss: orNone(stats.packetLoss),
          rtt: orNone(stats.RTT),
        }
      }
    />
  );
}

/**
 * absoluteFill sets all four edges to 0; the insets given in the screen must come after it to move
 * the top and bottom.
 */
const styles = StyleSheet.create({
  screen: { flex: 1 },
  video: {
    ...StyleSheet.absoluteFill,
    zIndex: GameScreenZIndexEnum.RTCView,
    backgroundColor: MyColors.black,
  },
});
