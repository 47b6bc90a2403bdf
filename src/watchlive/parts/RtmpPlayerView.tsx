import { memo, type RefObject, useCallback, useEffect } from 'react';
import { useAppState } from '@/domain/useAppState';
import { LiveStream } from '@/platform/LiveStream';
import type { LiveStreamHandle, LiveStreamProps } from '@/platform/useStreamAttempts';
import { cleanupAudioIos } from '@/ui/cleanupAudioIos';

type Props = LiveStreamProps & { ref: RefObject<LiveStreamHandle | null> };

/** The live stream, for as long as the app is seen. */
export const RtmpPlayerView = memo(function RtmpPlayerView({ ref, ...stream }: Props) {
  useAppState(
    useCallback(() => ref.current?.start(), [ref]),
    useCallback(() => ref.current?.stop(), [ref]),
  );
  useEffect(() => cleanupAudioIos, []);
  return <LiveStream ref={ref} {...stream} />;
});
