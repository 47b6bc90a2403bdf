import type { MediaStream, PeerConnectionState } from '@/platform/rtc';
import type { MediaProviderConnectionStateLocal, MediaProviderMediaModeLocal } from '../LocalEnums';

/** One live channel of a hole. Every listed channel is joined; only those asked to connect are shown. */
export type MediaProviderClientChannel = {
  channel: string;
  mediaMode: MediaProviderMediaModeLocal;
  connectionState: MediaProviderConnectionStateLocal;
};

export type ChannelRequest = Pick<MediaProviderClientChannel, 'channel' | 'mediaMode'>;

export type MediaProviderClientChannelListDTO = {
  channels: MediaProviderClientChannel[];
  createdDate?: string | null;
};

export type WebRtcChannelState = PeerConnectionState | 'rejoining' | 'reconnecting' | 'mediaoffline';

export type WebRtcChannelDetails = {
  channel: string;
  state: WebRtcChannelState;
  /** Arrives with the peer's first track, which may be after the channel is connected. */
  mediaStream?: MediaStream;
};

/** Receive figures of one video peer; -1 means not measured. */
export type VideoLatencyStats = {
  jitterBufferMs: number;
  decodeMs: number;
  maxDecodeMs: number;
  renderDelayMs: number;
  currentDelayMs: number;
  RTT: number;
  frameRateOutput: number;
  /** Lost packets per received packet, a fraction. */
  packetLoss: number;
  getTotalLatency(): number;
};
