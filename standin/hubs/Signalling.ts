import { randomUUID } from 'node:crypto';
import type { HoleVideoHost, VideoSettings } from '../hole/HoleView';

const HOLE_COMPUTER = 2;

type Peer = {
  id: string;
  clientType: number;
  channels: Set<string>;
  send(method: string, payload: unknown): void;
};

/** Introduces the members of a video channel to each other and carries their messages. */
export class Signalling {
  private readonly peers = new Map<string, Peer>();
  private readonly settings = new Map<string, VideoSettings>();
  /** Hears how many phones a channel has now. */
  onViewersChanged: (channel: string, phones: number) => void = () => {};
  onSettingsChanged: (channel: string) => void = () => {};

  settingsOf(channel: string): VideoSettings {
    return (
      this.settings.get(channel) ?? { offerFrom: 'client', stall: false, simulated: true, timeCode: false }
    );
  }

  change(channel: string, change: Partial<VideoSettings>) {
    this.settings.set(channel, { ...this.settingsOf(channel), ...change });
    this.onSettingsChanged(channel);
  }

  add(id: string, send: Peer['send']) {
    this.peers.set(id, { id, clientType: 0, channels: new Set(), send });
  }

  remove(id: string) {
    for (const channel of this.peers.get(id)?.channels ?? []) this.leave(id, channel);
    this.peers.delete(id);
  }

  join(id: string, channel: string, clientType: number) {
    const peer = this.peers.get(id);
    if (!peer || peer.channels.has(channel)) return;
    peer.clientType = clientType;
    const others = this.members(channel);
    peer.channels.add(channel);
    for (const other of others) {
      const offers = this.offers(peer, other, channel);
      this.introduce(peer, other, channel, offers);
      this.introduce(other, peer, channel, !offers);
    }
    if (!others.some((other) => other.clientType === HOLE_COMPUTER))
      peer.send('BroadcastNoPeer', { channel });
    this.tellViewers(channel);
  }

  leave(id: string, channel: string) {
    if (!this.peers.get(id)?.channels.delete(channel)) return;
    for (const other of this.members(channel)) other.send('BroadcastRemovePeer', { peerId: id, channel });
    this.tellViewers(channel);
  }

  /** The receiver learns from whom the message came in place of whom it was for. */
  relay(from: string, method: string, message: Record<string, unknown>) {
    const receiver = this.peers.get(String(message.peerId));
    receiver?.send(method, { ...message, peerId: from });
  }

  /** A place for a simulated hole's computer. */
  sit: HoleVideoHost['sit'] = (receive) => {
    const peerId = randomUUID();
    // Always later, as over a wire: a member must not hear of others while it is still joining.
    this.add(peerId, (method, payload) => setImmediate(receive, { method, payload }));
    return {
      peerId,
      join: (channel) => this.join(peerId, channel, HOLE_COMPUTER),
      leave: (channel) => this.leave(peerId, channel),
      relaySessionDescription: (message) => this.relay(peerId, 'BroadcastSessionDescription', message),
      relayIceCandidate: (message) => this.relay(peerId, 'BroadcastICECandidate', message),
      close: () => this.remove(peerId),
    };
  };

  reset() {
    const changed = [...this.settings.keys()];
    this.settings.clear();
    for (const channel of changed) this.onSettingsChanged(channel);
  }

  private members(channel: string) {
    return [...this.peers.values()].filter((peer) => peer.channels.has(channel));
  }

  private offers(joiner: Peer, other: Peer, channel: string) {
    const isHole = joiner.clientType === HOLE_COMPUTER;
    if (isHole === (other.clientType === HOLE_COMPUTER)) return true;
    return isHole === (this.settingsOf(channel).offerFrom === 'hole');
  }

  private introduce(to: Peer, peer: Peer, channel: string, should_create_offer: boolean) {
    const userdata = { clientType: peer.clientType };
    to.send('BroadcastAddPeer', { peerId: peer.id, channel, userdata, should_create_offer });
  }

  private tellViewers(channel: string) {
    const phones = this.members(channel).filter((peer) => peer.clientType !== HOLE_COMPUTER).length;
    this.onViewersChanged(channel, phones);
  }
}
