import type Mpegts from 'mpegts.js';
import { createElement, useEffect, useRef } from 'react';
import { View } from 'react-native';
import { NodePlayerStatusTypes } from './NodePlayerStatusTypes';
import { type LiveStreamProps, useStreamAttempts } from './useStreamAttempts';

const {
  Connection_Failed_Reconnecting,
  Unpublish_Reconnect,
  Buffering,
  Buffered_Playing,
  Dimensions_Received,
} = NodePlayerStatusTypes;

/** Browsers know no RTMP; a server of such streams offers the same one over HTTP. */
export function LiveStream({ url, muted = false, style, ...control }: LiveStreamProps) {
  const { isOpen, player } = useStreamAttempts(control);
  const video = useRef<HTMLVideoElement>(null);

  useEffect(() => {
    if (!isOpen) return;
    let isWanted = true;
    let stream: Mpegts.Player | undefined;
    const play = async () => {
      const { default: mpegts } = await import('mpegts.js');
      const element = video.current;
      if (!isWanted || !element) return;
      stream = mpegts.createPlayer(
        { type: 'flv', isLive: true, url: new URL(url, window.location.href).href },
        { enableStashBuffer: false, liveBufferLatencyChasing: true, autoCleanupSourceBuffer: true },
      );
      stream.on(mpegts.Events.ERROR, () => isWanted && player.fail(Connection_Failed_Reconnecting));
      stream.on(mpegts.Events.LOADING_COMPLETE, () => isWanted && player.fail(Unpublish_Reconnect));
      stream.attachMediaElement(element);
      stream.load();
      try {
        await stream.play();
      } catch {
        // With sound a browser plays only for those who have touched the page.
        if (!isWanted) return;
        element.muted = true;
        await stream.play();
      }
    };
    play().catch(() => isWanted && player.fail(Connection_Failed_Reconnecting));
    return () => {
      isWanted = false;
      stream?.destroy();
    };
  }, [url, isOpen, player]);

  return (
    <View style={style}>
      {createElement('video', {
        ref: video,
        muted,
        playsInline: true,
        // An element also waits before the stream has answered at all.
        onWaiting: ({ currentTarget }: { currentTarget: HTMLVideoElement }) =>
          currentTarget.readyState > 0 && player.report(Buffering),
        onLoadedMetadata: () => player.report(Dimensions_Received),
        onPlaying: () => player.report(Buffered_Playing),
        onTimeUpdate: player.live,
        style: { position: 'absolute', inset: 0, width: '100%', height: '100%', objectFit: 'cover' },
      })}
    </View>
  );
}
