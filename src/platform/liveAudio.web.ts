import type { LiveAudio } from './liveAudio';
import { simulated } from './simulatedDevice';

export const liveAudio: LiveAudio = {
  videoChat: () => simulated.call('liveAudio.videoChat'),
  ambient: () => simulated.call('liveAudio.ambient'),
};
