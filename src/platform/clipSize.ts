import type { VideoPlayer } from 'expo-video';

export type ClipSize = { width: number; height: number };

/** The clip's own measures, once the player knows them. */
export const clipSize = (player: VideoPlayer): ClipSize | undefined => player.videoTrack?.size;
