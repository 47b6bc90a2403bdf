import { atom } from 'jotai';
import { atomWithReset } from 'jotai/utils';
import { ConnectionQuality } from '../ConnectionQuality';
import type { VideoLatencyStats, WebRtcChannelDetails } from '../records/video';

export const webRtcChannelsDetailsAtom = atomWithReset<WebRtcChannelDetails[]>([]);

/** By peer id, for the one peer that the connection indicator speaks of. */
export const videoStatsForIndicatorAtom = atomWithReset<Record<string, VideoLatencyStats>>({});

export const currentConnectionQualityAtom = atom<ConnectionQuality>(ConnectionQuality.Unknown);

/** `result` is the time of the answer; none while it is awaited. */
export type PendingPing = { key: string; result?: number };
export const signalRPingTimeAtom = atomWithReset<PendingPing[]>([]);

/** The connection to the round broke off and is being made anew. */
export const isHoleHubLostAtom = atom(false);
