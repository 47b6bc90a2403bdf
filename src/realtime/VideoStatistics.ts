import { appStore } from '@/domain/atoms/appStore';
import { videoStatsForIndicatorAtom } from '@/domain/atoms/realtime';
import { ZbqLogger } from '@/domain/ZbqLogger';
import type { ReceivingPeer } from '@/platform/rtc';
import { type Baseline, readVideoStats } from './readVideoStats';

const log = new ZbqLogger('WebRtcContextProvider');

const FIRST_SAMPLE_MS = 1000;
const SAMPLE_PERIOD_MS = 2000;
const REPORT_PERIOD_MS = 5000;

type Sampling = {
  first: ReturnType<typeof setTimeout>;
  repeated: ReturnType<typeof setInterval>;
  baseline?: Baseline;
};

/** Samples the connected video peers: for the backend's quality report and for the player's indicator. */
export class VideoStatistics {
  /** In the order in which the peers connected: the earliest one feeds the indicator. */
  private readonly samplings = new Map<string, Sampling>();
  private readonly lastQualityReportTimes = new Map<string, number>();

  constructor(private readonly sendReport: (peerId: string, report: object) => void) {}

  start(peerId: string, peer: ReceivingPeer) {
    if (this.samplings.has(peerId)) return;
    const sample = () => this.sample(peerId, peer);
    this.samplings.set(peerId, {
      first: setTimeout(sample, FIRST_SAMPLE_MS),
      repeated: setInterval(sample, SAMPLE_PERIOD_MS),
    });
  }

  stop(peerId: string) {
    const sampling = this.samplings.get(peerId);
    if (!sampling) return;
    clearTimeout(sampling.first);
    clearInterval(sampling.repeated);
    this.samplings.delete(peerId);
  }

  reset() {
    for (const peerId of [...this.samplings.keys()]) this.stop(peerId);
    this.lastQualityReportTimes.clear();
    appStore.set(videoStatsForIndicatorAtom, {});
  }

  private async sample(peerId: string, peer: ReceivingPeer) {
    if (peer.state !== 'connected') return;
    try {
      const entries = await peer.getStats();
      const sampling = this.samplings.get(peerId);
      if (!sampling) return;
      const { stats, report, baseline } = readVideoStats(entries, sampling.baseline);
      sampling.baseline = baseline;

      const now = Date.now();
      if (now - (this.lastQualityReportTimes.get(peerId) ?? 0) > REPORT_PERIOD_MS) {
        this.lastQualityReportTimes.set(peerId, now);
        this.sendReport(peerId, report);
      }
      const [earliest] = this.samplings.keys();
      if (earliest === peerId) appStore.set(videoStatsForIndicatorAtom, { [peerId]: stats });
    } catch (error) {
      log.error(`Error parseGoogleWebrtcStats peerId=${peerId}`, error);
    }
  }
}
