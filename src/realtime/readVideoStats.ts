/*
 * Turns one batch of WebRTC statistics into latency figures and a flat report. A single pass sorts
 * the entries by type: inbound video sets most figures and the new baseline, track entries add
 * frame counts and sizes, and candidates are collected, with the round trip taken from them.
 * Nothing is remembered between calls, so the caller has to hand the returned baseline to the next
 * call to get a bitrate.
 */
import type { StatsEntry } from '@/platform/rtc';
import { VideoLatencyStats } from './VideoLatencyStats';

/** The last video figures of a peer, from which the next sample's bitrate counts. */
export type Baseline = { timestamp: number; bytesReceived: number };

const TRACK_FIELDS = ['frameHeight', 'frameWidth', 'framesDecoded', 'framesDropped', 'framesReceived'];
const CANDIDATE_TYPES = ['local-candidate', 'remote-candidate', 'candidate-pair'];

/** Some phones give numbers as text. */
const numberOf = (value: unknown, missing = 0) => (value == null ? missing : Number(value) || 0);

const isVideo = ({ kind, mediaType }: StatsEntry) => kind === 'video' || mediaType === 'video';

/** Seconds shared among frames, in whole ms per frame; -1 before the first frame. */
const perFrameMs = (seconds: unknown, frames: unknown) => {
  // A missing frame count is taken as 1, so the seconds then count whole: 0.02 s gives 20. A count
  // of 0 gives -1.
  const count = numberOf(frames, 1);
  return count > 0 ? Math.round((numberOf(seconds) * 1000) / count) : -1;
};

function bitrateSince(last: Baseline, now: Baseline) {
  const elapsedMs = now.timestamp - last.timestamp;
  // Bits per millisecond are the same as kbits per second: 250,000 bytes in 1000 ms are 2,000,000
  // / 1000 = 2000. Without elapsed time the rate is 0, which avoids a division by zero.
  const rate = elapsedMs > 0 ? Math.floor((8 * (now.bytesReceived - last.bytesReceived)) / elapsedMs) : 0;
  return rate ? `${rate} kbits/sec` : 0;
}

/** One statistics report of a peer, as the latency figures shown here and as the report for the backend. */
export function readVideoStats(entries: StatsEntry[], baseline?: Baseline) {
  const stats = new VideoLatencyStats();
  const candidatePairArray: StatsEntry[] = [];
  let report: Record<string, unknown> = { clientSDK: 'GoogleWebRtc' };
  let last = baseline;

  for (const entry of entries) {
    if (entry.type === 'inbound-rtp' && isVideo(entry)) {
      const now = { timestamp: numberOf(entry.timestamp), bytesReceived: numberOf(entry.bytesReceived) };
      if (last) report.bitrate = bitrateSince(last, now);
      last = now;
      // Fields of the entry win over those of the same name already in the report.
      report = { ...report, ...entry };
      stats.jitterBufferMs = perFrameMs(entry.jitterBufferDelay, entry.jitterBufferEmittedCount);
      stats.currentDelayMs = stats.jitterBufferMs;
      stats.decodeMs = perFrameMs(entry.totalDecodeTime, entry.framesDecoded);
      stats.frameRateOutput = numberOf(entry.framesPerSecond);
      const received = numberOf(entry.packetsReceived);
      // The count of lost packets can be negative when duplicates arrive, hence the floor of 0.
      stats.packetLoss = received > 0 ? Math.max(numberOf(entry.packetsLost), 0) / received : 0;
    } else if (entry.type === 'track' && isVideo(entry)) {
      for (const field of TRACK_FIELDS) report[field] = entry[field];
    } else if (CANDIDATE_TYPES.includes(String(entry.type))) {
      candidatePairArray.push(entry);
      const roundTripSeconds = numberOf(entry.currentRoundTripTime);
      // A pair without a measured round trip leaves RTT alone; of several measured ones the last
      // counts.
      if (roundTripSeconds) stats.RTT = roundTripSeconds * 1000;
    }
  }

  stats.renderDelayMs = 0;
  stats.maxDecodeMs = 0;
  report.candidatePairArray = candidatePairArray;
  // Summed after the loop, as delay and round trip come from different entries in no fixed order.
  report.totalVideoDelayMs = stats.getTotalLatency();
  // If no inbound video came, this is still the baseline passed in, so the next bitrate spans the
  // longer time.
  return { stats, report, baseline: last };
}
