import { appStore } from '@/domain/atoms/appStore';
import { webRtcChannelsDetailsAtom } from '@/domain/atoms/realtime';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { device } from '@/platform/device';
import { liveAudio } from '@/platform/liveAudio';

const log = new ZbqLogger('cleanupAudioIos');

/** Every video leaves an iPhone's sound changed. Live video that still goes on needs it as it is. */
export function cleanupAudioIos() {
  const isLive = appStore.get(webRtcChannelsDetailsAtom).length > 0;
  if (device.os === 'ios' && !isLive) liveAudio.ambient().catch(log.error);
}
