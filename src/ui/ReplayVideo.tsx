import { useEvent } from 'expo';
import { useVideoPlayer, VideoView } from 'expo-video';
import { useAtomValue } from 'jotai';
import { type ReactNode, useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyColors, ThemeFontSizes } from '@/domain/Theme';
import { useAppState } from '@/domain/useAppState';
import { type ClipSize, clipSize } from '@/platform/clipSize';
import { device } from '@/platform/device';
import { cleanupAudioIos } from './cleanupAudioIos';
import { MyText } from './MyText';

type Props = {
  url: string;
  muted: boolean;
  isPlaying?: boolean;
  /** Until the first picture comes. */
  poster?: ReactNode;
  /** Tells the clip's own measures, for a frame that fits. */
  onSize?: (size: ClipSize) => void;
};

/** A recorded putt, played over and over. It fills the room that it is given. */
export function ReplayVideo({ url, muted, isPlaying = true, poster, onSize }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  // Android loads the clip anew for each repeat, and many repeats ahead.
  const player = useVideoPlayer(url ? { uri: url, useCaching: device.os === 'android' } : null);
  const { status } = useEvent(player, 'statusChange', { status: player.status });
  // An iPhone loads the clip anew for each repeat.
  const [isReady, setIsReady] = useState(false);
  if (status === 'readyToPlay' && !isReady) setIsReady(true);
  const hasFailed = status === 'error' || !url;

  // Phones pause a video when the app is left, and don't go on with it.
  const isSeen = useAppState() === 'active';
  useEffect(() => {
    player.loop = true;
    player.audioMixingMode = 'mixWithOthers';
    player.muted = muted;
    if (isPlaying && isSeen) player.play();
    else player.pause();
  }, [player, muted, isPlaying, isSeen]);
  useEffect(() => cleanupAudioIos, []);

  const tellSize = useEffectEvent(() => {
    const size = clipSize(player);
    if (size?.width && size.height) onSize?.(size);
  });
  useEffect(() => {
    if (isReady) tellSize();
    // Phones may know the clip's tracks only after its first picture.
    const tracks = player.addListener('videoTrackChange', () => tellSize());
    return () => tracks.remove();
  }, [player, isReady]);

  return (
    <View style={styles.whole}>
      {/* Android's other surface hangs out of its dialog. */}
      <VideoView
        player={player}
        contentFit="contain"
        nativeControls={false}
        surfaceType="textureView"
        style={styles.whole}
      />
      {(hasFailed || !isReady) && (
        <View style={styles.poster}>
          {hasFailed ? (
            <MyText accessibilityRole="alert" style={styles.failure}>
              {texts[ServerTextKey.ERROR_GETTING_REPLAY]}
            </MyText>
          ) : (
            poster
          )}
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  whole: { width: '100%', height: '100%' },
  poster: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
  failure: { padding: 15, color: MyColors.white, fontSize: ThemeFontSizes.Large, textAlign: 'center' },
});
