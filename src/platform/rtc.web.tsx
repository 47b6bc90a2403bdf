import { createElement, useEffect, useRef } from 'react';
import { View } from 'react-native';
import type { MediaStream, Rtc, SessionDescription, StreamViewProps } from './rtc';

const plain = ({ type, sdp = '' }: RTCSessionDescriptionInit): SessionDescription => ({ type, sdp });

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
      createOffer: async () =>
        plain(await peer.createOffer({ offerToReceiveAudio: true, offerToReceiveVideo: true })),
      createAnswer: async () => plain(await peer.createAnswer()),
      setLocalDescription: (description) => peer.setLocalDescription(description),
      setRemoteDescription: (description) => peer.setRemoteDescription(description),
      addIceCandidate: (candidate) => peer.addIceCandidate(candidate),
      async getStats() {
        const entries: Record<string, unknown>[] = [];
        (await peer.getStats()).forEach((entry) => {
          entries.push(entry);
        });
        return entries;
      },
      close: () => peer.close(),
    };
  },
};

export function StreamView({ stream, objectFit = 'cover', style, onLayout }: StreamViewProps) {
  const video = useRef<{ srcObject: MediaStream | null }>(null);
  useEffect(() => {
    if (video.current) video.current.srcObject = stream;
  }, [stream]);
  return (
    <View style={style} onLayout={onLayout}>
      {createElement('video', {
        ref: video,
        autoPlay: true,
        playsInline: true,
        // A browser starts a picture with sound only after a tap.
        muted: true,
        style: { position: 'absolute', inset: 0, width: '100%', height: '100%', objectFit },
      })}
    </View>
  );
}
