import { HubConnectionState } from '@microsoft/signalr';
import { useCallback, useEffect, useMemo, useRef, useState } from 'react';
import { AppEventBus, ConnectionHubEventType } from '@/domain/AppEventBus';
import { appStore } from '@/domain/atoms/appStore';
import { currentConnectionQualityAtom, signalRPingTimeAtom } from '@/domain/atoms/realtime';
import {
  type Benchmarks,
  ConnectionQuality,
  combineGrades,
  gradeStatistic,
} from '@/domain/ConnectionQuality';
import { useAppConfig } from '@/domain/useAppConfig';
import { useAppState } from '@/domain/useAppState';
import { ZbqLogger } from '@/domain/ZbqLogger';
import type { NetworkState } from '@/platform/deviceTypes';
import { network } from '@/platform/network';
import { vpn } from '@/platform/vpn';
import { HealthCheckAPI } from '@/services/HealthCheckAPI';
import { HubConnectionManager } from './HubConnectionManager';
import { useWindowAverage } from './useWindowAverage';

const log = new ZbqLogger('useNetworkTools');

const DEFAULT_PERIOD_MS = 3000;

export type IndicatorFactor = { stat: string; result: ConnectionQuality };
export type ConnectionGrade = { connectionQuality: ConnectionQuality; indicatorFactors: IndicatorFactor[] };

type Options = {
  /** Tells this caller's hub pings from those of others. */
  key: string;
  /** Samples per moving average. */
  windowLength?: number;
  updateFrequencyMs?: number;
  /** Measures nothing and grades for nobody else. */
  disableLatencyListeners?: boolean;
  disableNetworkListeners?: boolean;
  onNetworkChange?(change: { previousType?: string; newType: string }): void;
};

/** The worst factor counts; the others are left out. */
export function gradeOf(factors: IndicatorFactor[]): ConnectionGrade {
  const { quality, factors: decisive } = combineGrades(factors);
  return {
    connectionQuality: quality,
    indicatorFactors:
      decisive.length > 0 ? decisive : [{ stat: 'unknown', result: ConnectionQuality.Unknown }],
  };
}

function gradeNetwork(
  isConnected: boolean | undefined,
  signalR: number | undefined,
  api: number | undefined,
  benchmarks: Benchmarks,
): ConnectionGrade {
  if (isConnected === undefined) {
    const result = ConnectionQuality.Unknown;
    return { connectionQuality: result, indicatorFactors: [{ stat: 'isConnected', result }] };
  }
  if (!isConnected) return gradeOf([{ stat: 'isConnected', result: ConnectionQuality.Not_Connected }]);
  if (!signalR || !api) return gradeOf([]);
  return gradeOf([
    { stat: 'signalR', result: gradeStatistic('rtt', signalR, benchmarks) },
    { stat: 'api', result: gradeStatistic('rtt', api, benchmarks) },
  ]);
}

const BEAT_MS = 32;
/** A phone's timers come up to a frame late. */
const LONGEST_BEAT_MS = 50;
let lastBeat = Date.now();
let idleTime = lastBeat;

/**
 * A clock that stands while the app itself is busy: an answer that waits until a screen is drawn is no slow one. It goes
 * on for one beat at most, so while something is measured it is asked at each.
 */
function readClock() {
  const now = Date.now();
  idleTime += Math.min(LONGEST_BEAT_MS, now - lastBeat);
  lastBeat = now;
  return idleTime;
}

/** A backend next door answers within the clock's millisecond, and 0 would count as no answer. */
const since = (start: number, end = readClock()) => Math.max(1, end - start);

/** Follows the phone's network and, while the app is in front, grades the way to the backend and back. */
export function useNetworkTools({
  key,
  windowLength = 0,
  updateFrequencyMs,
  disableLatencyListeners = false,
  disableNetworkListeners = false,
  onNetworkChange,
}: Options) {
  const { rttBenchmarks } = useAppConfig().appNetworkToolConfig;
  const [networkState, setNetworkState] = useState<NetworkState>();
  const [connectedToVpn, setConnectedToVpn] = useState(false);
  const [apiLatency, setApiLatency] = useState<number>();
  const [signalRLatency, setSignalRLatency] = useState<number>();
  const pingSentAt = useRef<number>(undefined);
  const backgrounds = useRef(0);

  const forgetPings = useCallback(() => {
    pingSentAt.current = undefined;
    appStore.set(signalRPingTimeAtom, []);
    setSignalRLatency(undefined);
  }, []);

  const appState = useAppState(
    // No screen needs to use the connection hub for it to be open.
    useCallback(() => void HubConnectionManager.getInstance().resume('ConnectionHub').catch(log.error), []),
    useCallback(() => {
      HubConnectionManager.getInstance().pause('ConnectionHub').catch(log.error);
      backgrounds.current += 1;
      setApiLatency(undefined);
      forgetPings();
      appStore.set(currentConnectionQualityAtom, ConnectionQuality.Unknown);
    }, [forgetPings]),
  );
  const isActive = appState === 'active';

  const getApiLatency = useCallback(async () => {
    const start = readClock();
    const before = backgrounds.current;
    // A time-out is a slow answer, which is what counts here.
    await HealthCheckAPI.get().catch(log.info);
    const latency = since(start);
    // The time that the app was away says nothing about the network.
    if (backgrounds.current === before) setApiLatency(latency);
    return latency;
  }, []);

  const takePingSample = useCallback(() => {
    const answeredAt = appStore.get(signalRPingTimeAtom).find((ping) => ping.key === key)?.result;
    if (answeredAt && pingSentAt.current) setSignalRLatency(since(pingSentAt.current, answeredAt));
  }, [key]);

  const pingHub = useCallback(async () => {
    const start = readClock();
    pingSentAt.current = undefined;
    appStore.set(signalRPingTimeAtom, (pings) =>
      pings.some((ping) => ping.key === key)
        ? pings.map((ping) => (ping.key === key ? { key } : ping))
        : [...pings, { key }],
    );
    const hub = HubConnectionManager.getInstance().connections.ConnectionHub;
    if (hub?.hubConnection.state !== HubConnectionState.Connected) return;
    await hub.clientPing().catch(log.info);
    pingSentAt.current = start;
    takePingSample();
  }, [key, takePingSample]);

  useEffect(() => {
    const unsubscribe = AppEventBus.on(ConnectionHubEventType.broadcastPing, () => {
      const pings = appStore.get(signalRPingTimeAtom);
      const answered = pings.find((ping) => !ping.result);
      const result = readClock();
      appStore.set(
        signalRPingTimeAtom,
        pings.map((ping) => (ping === answered ? { ...ping, result } : ping)),
      );
      takePingSample();
    });
    return () => {
      unsubscribe();
      appStore.set(signalRPingTimeAtom, []);
    };
  }, [takePingSample]);

  useEffect(() => {
    if (!isActive || disableLatencyListeners) return;
    const beat = setInterval(readClock, BEAT_MS);
    const timer = setInterval(() => {
      getApiLatency();
      pingHub();
    }, updateFrequencyMs || DEFAULT_PERIOD_MS);
    return () => {
      clearInterval(beat);
      clearInterval(timer);
    };
  }, [isActive, disableLatencyListeners, updateFrequencyMs, getApiLatency, pingHub]);

  useEffect(
    () => (disableNetworkListeners ? undefined : network.onChange(setNetworkState)),
    [disableNetworkListeners],
  );
  useEffect(() => vpn.onChange(setConnectedToVpn), []);

  const type = networkState?.type;
  const previousType = useRef<string>(undefined);
  useEffect(() => {
    if (!type || type === previousType.current) return;
    onNetworkChange?.({ previousType: previousType.current, newType: type });
    previousType.current = type;
  }, [type, onNetworkChange]);

  // The phone calls a network that it knows nothing of yet disconnected, too.
  const isConnected = type === 'unknown' ? undefined : networkState?.connected;
  const signalRAverage = useWindowAverage(signalRLatency, windowLength);
  const apiAverage = useWindowAverage(apiLatency, windowLength);
  const grade = useMemo(
    () => gradeNetwork(isConnected, signalRAverage, apiAverage, rttBenchmarks),
    [isConnected, signalRAverage, apiAverage, rttBenchmarks],
  );

  useEffect(() => {
    if (isActive && !disableLatencyListeners)
      appStore.set(currentConnectionQualityAtom, grade.connectionQuality);
  }, [isActive, disableLatencyListeners, grade.connectionQuality]);

  const getNetInfo = useCallback(
    async () => (disableNetworkListeners ? undefined : network.current().catch(() => undefined)),
    [disableNetworkListeners],
  );

  return {
    type,
    isConnected,
    isInternetReachable: networkState?.reachable ?? undefined,
    connectedToVpn,
    ...grade,
    signalRLatency,
    apiLatency,
    getNetInfo,
    getApiLatency,
  };
}
