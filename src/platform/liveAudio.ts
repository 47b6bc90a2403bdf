import { setAudioModeAsync } from 'expo-audio';

/** How an iPhone shares its sound between live video and everything else. */
export type LiveAudio = {
  /** As in a video call. */
  videoChat(): Promise<void>;
  /** As before: mixed with other apps, silent when the phone is. */
  ambient(): Promise<void>;
};

export const liveAudio: LiveAudio = {
  videoChat: () =>
    setAudioModeAsync({ playsInSilentMode: true, allowsRecording: true, interruptionMode: 'mixWithOthers' }),
  ambient: () =>
    setAudioModeAsync({
      playsInSilentMode: false,
      allowsRecording: false,
      interruptionMode: 'mixWithOthers',
    }),
};
