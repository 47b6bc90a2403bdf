import { setAudioModeAsync } from 'expo-audio';
import { device } from './device';

/** How the app shares the phone's sound with other apps. */
export type LiveAudio = {
  /** An iPhone's during live video: as in a video call. */
  videoChat(): Promise<void>;
  /** Mixed with theirs. An iPhone's is also silent when the phone is. */
  ambient(): Promise<void>;
};

export const liveAudio: LiveAudio = {
  videoChat: () =>
    setAudioModeAsync({ playsInSilentMode: true, allowsRecording: true, interruptionMode: 'mixWithOthers' }),
  ambient: () =>
    setAudioModeAsync({
      playsInSilentMode: device.os === 'android',
      allowsRecording: false,
      interruptionMode: 'mixWithOthers',
    }),
};
