import { type CodeOf, named } from './named';

export const ConnectionQuality = named({ Not_Connected: -1, Unknown: 0, Low: 1, Medium: 2, High: 3 });
export type ConnectionQuality = CodeOf<typeof ConnectionQuality>;

/** Milliseconds of round trip. */
export const RttBenchmarks = named({ Low_Quality: 300, Good_Quality: 150 });
/** Milliseconds of jitter-buffer delay per frame. */
export const JitterBenchmarks = named({ Low_Quality: 30, Good_Quality: 10 });
/** Lost packets per received packet. */
export const PacketLossBenchmarks = named({ Low_Quality: 1, Good_Quality: 0.1 });
/** Frames per second. */
export const FrameRateBenchmarks = named({ Low_Quality: 20, Good_Quality: 25 });

export type NetworkStatistic = 'rtt' | 'jitter' | 'packetLoss' | 'frameRate';
export type Benchmarks = { lowQuality: number; goodQuality: number };

/** A value that meets a benchmark exactly has reached it. */
export function gradeStatistic(
  statistic: NetworkStatistic,
  value: number,
  { lowQuality, goodQuality }: Benchmarks,
): ConnectionQuality {
  const reaches = (benchmark: number) =>
    statistic === 'frameRate' ? value >= benchmark : value <= benchmark;
  if (reaches(goodQuality)) return ConnectionQuality.High;
  return reaches(lowQuality) ? ConnectionQuality.Medium : ConnectionQuality.Low;
}

const WORST_FIRST = [
  ConnectionQuality.Not_Connected,
  ConnectionQuality.Low,
  ConnectionQuality.Medium,
  ConnectionQuality.High,
];

/** The worst grade counts, together with the factors that gave it. Ungraded factors are left out. */
export function combineGrades<Factor extends { result: ConnectionQuality }>(factors: readonly Factor[]) {
  const quality =
    WORST_FIRST.find((grade) => factors.some(({ result }) => result === grade)) ?? ConnectionQuality.Unknown;
  const decisive =
    quality === ConnectionQuality.Unknown ? [] : factors.filter(({ result }) => result === quality);
  return { quality, factors: decisive };
}
