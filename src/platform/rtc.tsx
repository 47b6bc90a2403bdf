import type { StyleProp, ViewProps, ViewStyle } from 'react-native';
import { RTCPeerConnection, RTCView } from 'react-native-webrtc';

/** The part of the WebRTC interfaces that phones and browsers share and that a receiver needs. */
export type MediaStream = {
  readonly id: string;
  getAudioTracks(): { enabled: boolean }[];
};

export type SessionDescription = { type: 'offer' | 'answer' | 'pranswer' | 'rollback'; sdp: string };
export type IceCandidate = { candidate: string; sdpMLineIndex?: number | null; sdpMid?: string | null };
export type IceServer = { urls: string[]; username?: string; credential?: string };
export type PeerConnectionState = 'new' | 'connecting' | 'connected' | 'disconnected' | 'failed' | 'closed';

/** One entry of a statistics report. Its fields are the stack's, so readers check what they take. */
export type StatsEntry = Readonly<Record<string, unknown>>;

export type PeerListener = {
  onStateChange(state: PeerConnectionState): void;
  /** Null ends the candidates. */
  onCandidate(candidate: IceCandidate | null): void;
  onCandidateError(error: unknown): void;
  onStream(stream: MediaStream): void;
};

/** A peer connection that only receives. */
export type ReceivingPeer = {
  readonly state: PeerConnectionState;
  createOffer(): Promise<SessionDescription>;
  createAnswer(): Promise<SessionDescription>;
  setLocalDescription(description: SessionDescription): Promise<void>;
  setRemoteDescription(description: SessionDescription): Promise<void>;
  addIceCandidate(candidate: IceCandidate): Promise<void>;
  getStats(): Promise<StatsEntry[]>;
  close(): void;
};

export type Rtc = { createReceivingPeer(iceServers: IceServer[], listener: PeerListener): ReceivingPeer };

export type StreamViewProps = {
  stream: MediaStream;
  objectFit?: 'contain' | 'cover';
  style?: StyleProp<ViewStyle>;
  onLayout?: ViewProps['onLayout'];
};

export const rtc: Rtc = {
  createReceivingPeer(iceServers, listener) {
    const peer = new RTCPeerConnection({ iceServers, bundlePolicy: 'max-compat' });
    peer.addEventListener('connectionstatechange', () => listener.onStateChange(peer.connectionState));
    peer.addEventListener('icecandidate', (event) => listener.onCandidate(event.candidate));
    peer.addEventListener('icecandidateerror', (event) => listener.onCandidateError(event));
    peer.addEventListener('track', ({ streams: [stream] }) => stream && listener.onStream(stream));
    return {
      get state() {
        return peer.connectionState;
      },
      createOffer: () => peer.createOffer({ offerToReceiveAudio: true, offerToReceiveVideo: true }),
      createAnswer: () => peer.createAnswer(),
      setLocalDescription: (description) => peer.setLocalDescription(description),
      setRemoteDescription: (description) => peer.setRemoteDescription(description),
      addIceCandidate: (candidate) => peer.addIceCandidate(candidate),
      getStats: async () => [...(await peer.getStats()).values()],
      close: () => peer.close(),
    };
  },
};

export function StreamView({ stream, objectFit = 'cover', style, onLayout }: StreamViewProps) {
  // Streams made by this stack are the library's own, which can name themselves to the native view.
  const streamURL = 'toURL' in stream && typeof stream.toURL === 'function' ? stream.toURL() : undefined;
  return <RTCView streamURL={streamURL} objectFit={objectFit} style={style} onLayout={onLayout} />;
}
