import type { VideoLatencyStats as Stats } from '@/domain/records/video';

export class VideoLatencyStats implements Stats {
  jitterBufferMs = -1;
  decodeMs = -1;
  maxDecodeMs = -1;
  renderDelayMs = -1;
  currentDelayMs = -1;
  RTT = -1;
  frameRateOutput = -1;
  packetLoss = 0;

  /** From the camera to the screen, as far as measured; -1 when nothing was. */
  getTotalLatency() {
    if (this.RTT === -1 && this.currentDelayMs === -1) return -1;
    return Math.max(this.RTT, 0) + Math.max(this.currentDelayMs, 0);
  }
}
