import wrtc from '@roamhq/wrtc';
import { GreenPainter } from './GreenPainter';
import type { GreenPicture, SignallingMessage } from './HoleView';
import type { FilmSettings, Relay } from './StudioMessages';

const FRAME_MS = 1000 / 30;

/** In kbit/s. The stack would begin at 300, which keeps the first picture waiting and blurred. */
const QUICK_START = 'x-google-start-bitrate=4000;x-google-min-bitrate=1000;x-google-max-bitrate=6000';

type Peer = { connection: RTCPeerConnection; described: Promise<void>; isDescribed: () => void };

type PeerMessage = {
  peerId: string;
  channel: string;
  should_create_offer?: boolean;
  session_description?: RTCSessionDescriptionInit;
  ice_candidate?: RTCIceCandidateInit;
};

/** The camera over one green: films while somebody watches, and sends the picture to each watching phone. */
export class Camera {
  picture?: GreenPicture;
  settings: FilmSettings = { stall: false, timeCode: false };
  private readonly peers = new Map<string, Peer>();
  private readonly source = new wrtc.nonstandard.RTCVideoSource();
  private readonly track = this.source.createTrack();
  private readonly painter = new GreenPainter();
  private filming?: NodeJS.Timeout;
  private nextFrameAt = 0;

  constructor(private readonly relay: (relay: Relay) => void) {}

  hear({ method, payload }: SignallingMessage) {
    const message = payload as PeerMessage;
    const peer = this.peers.get(message.peerId);
    if (method === 'BroadcastAddPeer') this.connect(message);
    else if (method === 'BroadcastRemovePeer') this.disconnect(message.peerId);
    else if (method === 'BroadcastSessionDescription' && peer && message.session_description)
      this.accept(message, peer, message.session_description).catch(this.unlessGone(peer));
    else if (method === 'BroadcastICECandidate' && peer && message.ice_candidate) {
      const candidate = message.ice_candidate;
      peer.described.then(() => peer.connection.addIceCandidate(candidate)).catch(this.unlessGone(peer));
    }
  }

  close() {
    for (const peerId of [...this.peers.keys()]) this.disconnect(peerId);
    this.track.stop();
  }

  private connect({ peerId, channel, should_create_offer }: PeerMessage) {
    const connection = new wrtc.RTCPeerConnection();
    let isDescribed = () => {};
    const described = new Promise<void>((done) => {
      isDescribed = done;
    });
    const peer = { connection, described, isDescribed };
    this.peers.set(peerId, peer);
    connection.addTrack(this.track, new wrtc.MediaStream());
    connection.onicecandidate = ({ candidate }) => {
      if (!candidate?.candidate) return;
      const { candidate: line, sdpMLineIndex } = candidate;
      const ice_candidate = { candidate: line, sdpMLineIndex };
      this.relay({ kind: 'candidate', message: { peerId, channel, ice_candidate } });
    };
    if (should_create_offer) this.describe('offer', peerId, channel, connection).catch(this.unlessGone(peer));
    if (!this.filming) {
      this.nextFrameAt = performance.now();
      this.film();
    }
  }

  private disconnect(peerId: string) {
    this.peers.get(peerId)?.connection.close();
    this.peers.delete(peerId);
    if (this.peers.size) return;
    clearTimeout(this.filming);
    this.filming = undefined;
  }

  /** What was under way with a phone that has left fails, and that is fine. */
  private unlessGone = (peer: Peer) => (error: unknown) => {
    if ([...this.peers.values()].includes(peer)) console.error('Live video:', error);
  };

  private async accept(
    { peerId, channel }: PeerMessage,
    { connection, isDescribed }: Peer,
    description: RTCSessionDescriptionInit,
  ) {
    const sdp = description.sdp?.replace(/^a=rtpmap:(\d+) VP8\/90000/m, `$&\r\na=fmtp:$1 ${QUICK_START}`);
    await connection.setRemoteDescription({ ...description, sdp });
    isDescribed();
    if (description.type === 'offer') await this.describe('answer', peerId, channel, connection);
  }

  private async describe(
    type: 'offer' | 'answer',
    peerId: string,
    channel: string,
    connection: RTCPeerConnection,
  ) {
    const { sdp } = type === 'offer' ? await connection.createOffer() : await connection.createAnswer();
    await connection.setLocalDescription({ type, sdp });
    // Cameras may answer so, though a phone asks for no more than to receive.
    const session_description = { type, sdp: sdp?.replace(/^a=sendonly/gm, 'a=sendrecv') };
    this.relay({ kind: 'description', message: { peerId, channel, session_description } });
  }

  private film = () => {
    const { stall, timeCode } = this.settings;
    if (this.picture && !stall) this.source.onFrame(this.painter.paint(this.picture, Date.now(), timeCode));
    const now = performance.now();
    // After a long pause go on from here instead of catching up.
    this.nextFrameAt = Math.max(this.nextFrameAt + FRAME_MS, now);
    this.filming = setTimeout(this.film, this.nextFrameAt - now);
  };
}
