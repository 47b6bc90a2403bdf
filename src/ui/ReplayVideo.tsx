import { useEvent } from 'expo';
import { useVideoPlayer, VideoView } from 'expo-video';
import { type ReactNode, useEffect } from 'react';
import { StyleSheet, View } from 'react-native';

type Props = {
  url: string;
  muted: boolean;
  /** Until the first picture comes. */
  poster?: ReactNode;
};

/** A recorded putt, played over and over. It fills the room that it is given. */
export function ReplayVideo({ url, muted, poster }: Props) {
  const player = useVideoPlayer(url);
  const { status } = useEvent(player, 'statusChange', { status: player.status });
  useEffect(() => {
    player.loop = true;
    player.muted = muted;
    player.play();
  }, [player, muted]);
  return (
    <View style={styles.whole}>
      <VideoView player={player} contentFit="contain" nativeControls={false} style={styles.whole} />
      {status !== 'readyToPlay' && <View style={styles.poster}>{poster}</View>}
    </View>
  );
}

const styles = StyleSheet.create({
  whole: { width: '100%', height: '100%' },
  poster: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
});
