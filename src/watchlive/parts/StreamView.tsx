import { useFocusEffect } from '@react-navigation/native';
import { LinearGradient } from 'expo-linear-gradient';
import { useAtomValue } from 'jotai';
import { type RefObject, useCallback, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { appConfigAtom, serverTextDictAtom } from '@/domain/atoms/app';
import { EndpointConfig } from '@/domain/EndpointConfig';
import { WatchCamProviderTypeLocal } from '@/domain/LocalEnums';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { device } from '@/platform/device';
import type { NodePlayerStatusTypes } from '@/platform/NodePlayerStatusTypes';
import { RTMP_DELAY_BEFORE_UNMOUNT_MS } from '@/platform/streamTiming';
import type { LiveStreamHandle } from '@/platform/useStreamAttempts';
import { StorageHelper } from '@/services/storage';
import { LoadingOverlayView } from '@/ui/LoadingOverlayView';
import { useWatchState } from '../watch/useWatchState';
import type { Watch } from '../watch/Watch';
import { nextFeed } from './feed';
import { RtmpPlayerView } from './RtmpPlayerView';

/** Android draws a stream over the screens above it, so that it goes with the focus. */
function useIsShown(player: RefObject<LiveStreamHandle | null>) {
  const [isShown, setIsShown] = useState(true);
  useFocusEffect(
    useCallback(() => {
      if (device.os !== 'android') return;
      let timer: ReturnType<typeof setTimeout>;
      const turn = (isNow: boolean) => {
        clearTimeout(timer);
        timer = setTimeout(() => setIsShown(isNow), RTMP_DELAY_BEFORE_UNMOUNT_MS);
      };
      player.current?.start();
      turn(true);
      return () => {
        player.current?.stop();
        turn(false);
      };
    }, [player]),
  );
  return isShown;
}

type Props = { watch: Watch; player: RefObject<LiveStreamHandle | null> };

/** The green itself, or why it can't be seen. */
export function StreamView({ watch, player }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const config = useAtomValue(appConfigAtom);
  const { watchCamConnected: feed, courseAggregateView } = useWatchState(
    watch,
    'watchCamConnected',
    'courseAggregateView',
  );
  const [muted] = useState(() => StorageHelper.getMuteInGameSound());
  const isShown = useIsShown(player);

  const camera = courseAggregateView?.course.watchCameras?.[0];
  const streamId = watch.globalCamera?.mediaProviderId || camera?.mediaProviderId || '';
  const prefix = config?.prefixUrlForRTMPStream || EndpointConfig.DEFAULT_PREFIX_URL_FOR_RTMP_STREAM;
  const { RTMP } = WatchCamProviderTypeLocal;
  const hasStream = (config?.watchCamProviderType ?? RTMP) === RTMP;

  const waiting = texts[ServerTextKey.WAIT_WATCH_CAMERA_SPOT];
  const takeStatus = useCallback(
    (code: NodePlayerStatusTypes) => {
      const { watchCamConnected } = watch.state;
      const payload = nextFeed(watchCamConnected, code, waiting);
      if (payload !== watchCamConnected) watch.dispatch({ type: 'SET_watchCamConnected', payload });
    },
    [watch, waiting],
  );
  return (
    <View style={StyleSheet.absoluteFill}>
      {hasStream && isShown && (
        <RtmpPlayerView
          ref={player}
          url={`${prefix}/${streamId}`}
          muted={muted}
          onStatus={takeStatus}
          style={StyleSheet.absoluteFill}
        />
      )}
      {/* What is written over the picture stays legible on any green. */}
      <LinearGradient
        colors={['rgba(0, 0, 0, 0.8)', 'rgba(0, 0, 0, 0.6)', 'transparent']}
        style={styles.shade}
      />
      {!feed.connected && (
        <LoadingOverlayView loadingText={feed.message} borderRadius={0} textStyle={styles.message} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  shade: { position: 'absolute', left: 0, right: 0, top: 0, height: 170, pointerEvents: 'none' },
  message: { fontSize: 20, paddingHorizontal: 24 },
});
