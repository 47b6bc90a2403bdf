/*
 * Gives components the app configuration and the ICE servers from shared atoms, with their
 * setters. Beside the configuration as it was received stands a network-tool section in which gaps
 * are filled one value at a time, so a partly sent section keeps the rest of the built-in values.
 */
import { useAtom } from 'jotai';
import { useMemo } from 'react';
import { appConfigAtom, iceServersAtom } from './atoms/app';
import {
  type Benchmarks,
  FrameRateBenchmarks,
  JitterBenchmarks,
  PacketLossBenchmarks,
  RttBenchmarks,
} from './ConnectionQuality';
import type { AppNetworkToolConfig } from './records/appConfig';

/**
 * Only null or undefined falls back; a sent 0 stands. Given { lowQuality: 5 }, the result has 5
 * and the built-in good value.
 */
const fillBenchmarks = (
  given: AppNetworkToolConfig['rttBenchmarks'],
  builtIn: { Low_Quality: number; Good_Quality: number },
): Benchmarks => ({
  lowQuality: given?.lowQuality ?? builtIn.Low_Quality,
  goodQuality: given?.goodQuality ?? builtIn.Good_Quality,
});

const fillNetworkToolConfig = (given: AppNetworkToolConfig | null | undefined) => ({
  jitterBenchmarks: fillBenchmarks(given?.jitterBenchmarks, JitterBenchmarks),
  packetLossBenchmarks: fillBenchmarks(given?.packetLossBenchmarks, PacketLossBenchmarks),
  frameRateBenchmarks: fillBenchmarks(given?.frameRateBenchmarks, FrameRateBenchmarks),
  rttBenchmarks: fillBenchmarks(given?.rttBenchmarks, RttBenchmarks),
  updateFrequencyMs: given?.updateFrequencyMs ?? 2000,
  windowCollectionLength: given?.windowCollectionLength ?? 4,
});

/** The server's configuration; its network-tool settings come complete. */
export function useAppConfig() {
  const [appConfig, setAppConfig] = useAtom(appConfigAtom);
  const [iceServer, setIceServer] = useAtom(iceServersAtom);
  const given = appConfig?.appNetworkToolConfig;
  // Keeps the object's identity until the server's section changes, so it can stand in dependency
  // lists.
  const appNetworkToolConfig = useMemo(() => fillNetworkToolConfig(given), [given]);
  return { appConfig, setAppConfig, iceServer, setIceServer, appNetworkToolConfig };
}
