import { LibVlcPlayerView } from 'expo-libvlc-player';
import { useEffect, useState } from 'react';
import { PixelRatio, StyleSheet, View } from 'react-native';
import { NodePlayerStatusTypes } from './NodePlayerStatusTypes';
import { openTlsRelay } from './tlsRelay';
import { type LiveStreamProps, useStreamAttempts } from './useStreamAttempts';

const { Connection_Failed_Reconnecting, Unpublish_Reconnect, Buffered_Playing, Dimensions_Received } =
  NodePlayerStatusTypes;

// Who watches a putt wants it now, not smooth.
const OPTIONS = ['--network-caching=300', '--live-caching=300'];

/** On phones VLC speaks no TLS: a relay does, and VLC still tells the server the address that it was asked for. */
async function openSource(url: string) {
  const [, host, port = '443', path] = /^rtmps:\/\/([^/:]+)(?::(\d+))?(.*)$/.exec(url) ?? [];
  if (!host) return { address: url, options: OPTIONS, close() {} };
  const relay = await openTlsRelay(host, Number(port));
  const asked = url.slice(0, url.lastIndexOf('/'));
  return {
    address: `rtmp://127.0.0.1:${relay.port}${path}`,
    options: [...OPTIONS, `--avio-options={rtmp_tcurl=${asked}}`],
    close: relay.close,
  };
}

type Size = { width: number; height: number };

/**
 * The smallest size of the picture that leaves no edge of the view free. VLC draws the picture's own pixels, which are
 * enlarged afterwards: iPhones stay black where it would need more than they can draw.
 */
function coverOf(view: Size, picture: Size) {
  const [width, height] = [picture.width / PixelRatio.get(), picture.height / PixelRatio.get()];
  const scale = Math.max(view.width / width, view.height / height);
  const [left, top] = [(view.width - width) / 2, (view.height - height) / 2];
  return { width, height, left, top, transform: [{ scale }] };
}

/** A live stream that fills its view. */
export function LiveStream({ url, muted, style, ...control }: LiveStreamProps) {
  const { isOpen, player } = useStreamAttempts(control);
  const [source, setSource] = useState<Awaited<ReturnType<typeof openSource>>>();
  const [size, setSize] = useState<Size>();
  const [picture, setPicture] = useState<Size>();

  useEffect(() => {
    if (!isOpen) return;
    let isWanted = true;
    const opening = openSource(url);
    opening.then(
      (opened) => isWanted && setSource(opened),
      () => isWanted && player.fail(Connection_Failed_Reconnecting),
    );
    return () => {
      isWanted = false;
      setSource(undefined);
      opening.then(
        ({ close }) => close(),
        () => {},
      );
    };
  }, [url, isOpen, player]);

  return (
    <View style={[style, styles.frame]} onLayout={({ nativeEvent }) => setSize(nativeEvent.layout)}>
      {source && (
        <LibVlcPlayerView
          // Android gives VLC a surface in time only where the source is there from the beginning.
          key={source.address}
          source={isOpen ? source.address : null}
          options={source.options}
          autoplay
          mute={muted}
          audioMixingMode="mixWithOthers"
          style={size && picture ? [styles.picture, coverOf(size, picture)] : StyleSheet.absoluteFill}
          onPlaying={() => {
            player.report(Buffered_Playing);
            player.live();
          }}
          onTimeChanged={player.live}
          onFirstPlay={({ width, height }) => {
            if (!width || !height) return;
            setPicture({ width, height });
            player.report(Dimensions_Received);
          }}
          onEndReached={() => player.fail(Unpublish_Reconnect)}
          onEncounteredError={() => player.fail(Connection_Failed_Reconnecting)}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({ frame: { overflow: 'hidden' }, picture: { position: 'absolute' } });
