import type { VideoPlayer } from 'expo-video';
import type { ClipSize } from './clipSize';

/** In the browser the player knows no tracks; its element does. */
export function clipSize(player: VideoPlayer): ClipSize | undefined {
  const { _mountedVideos: elements } = player as VideoPlayer & { _mountedVideos?: Set<HTMLVideoElement> };
  const [element] = elements ?? [];
  return element && { width: element.videoWidth, height: element.videoHeight };
}
