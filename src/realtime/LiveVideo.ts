import { HubConnectionState } from '@microsoft/signalr';
import { iceServersAtom } from '@/domain/atoms/app';
import { appStore } from '@/domain/atoms/appStore';
import { webRtcChannelsDetailsAtom } from '@/domain/atoms/realtime';
import { MediaProviderMediaModeLocal } from '@/domain/LocalEnums';
import type {
  AddedPeer,
  PeerAddress,
  RelayedIceCandidate,
  RelayedSessionDescription,
} from '@/domain/records/hubs';
import type { ChannelRequest, WebRtcChannelDetails } from '@/domain/records/video';
import { timeout } from '@/domain/utils/timeout';
import { ZbqLogger } from '@/domain/ZbqLogger';
import {
  type IceCandidate,
  type MediaStream,
  type PeerConnectionState,
  type ReceivingPeer,
  rtc,
  type SessionDescription,
} from '@/platform/rtc';
import { MediaProvidersAPI } from '@/services/MediaProvidersAPI';
import { StorageHelper } from '@/services/storage';
import { parseCandidate } from './parseCandidate';
import { VideoStatistics } from './VideoStatistics';
import { WebRTCClientType, type WebRTCSignallingHub } from './WebRTCSignallingHub';

const log = new ZbqLogger('WebRtcContextProvider');

const SELF_RECONNECT_MS = 3500;
/** Until a joined channel has a picture, each message on the way there may be lost, and none is repeated. */
const PICTURE_PATIENCE_MS = 8000;
const REJOIN_WHEN_FULL_MS = 5000;
const LIFE_SIGN_MS = 1000;
/** The provider's status is only logged, so a slow answer must not keep the picture waiting. */
const STATUS_PATIENCE_MS = 1000;

type Peer = {
  connection: ReceivingPeer;
  stream?: MediaStream;
  /** Media ids of the remote description; none before it came. */
  remoteMids?: string[];
  earlyCandidates: IceCandidate[];
};

type Timer = ReturnType<typeof setTimeout>;

/** A joined channel. Leaving it and joining again makes a new one, so that whatever waited for the old one ends. */
type Channel = {
  name: string;
  /** In the order of their announcement. */
  peers: Map<string, Peer>;
  /** Raised whenever a join, a reconnect or the background makes an earlier join pointless. */
  generation: number;
  /** Through which it was joined; another hub's connection is not in the channel. */
  hub?: WebRTCSignallingHub;
  selfReconnect?: Timer;
  rejoin?: Timer;
};

/** The configuration may lack any field. WebRTC refuses a server without an address, and a STUN address with a query. */
const iceServers = () =>
  appStore.get(iceServersAtom).flatMap(({ url, urls, username, credential }) => {
    const address = urls ?? url;
    if (!address) return [];
    const addresses = [address].flat().map((one) => one.replace(/^(stuns?:[^?]*)\?.*/i, '$1'));
    return [{ urls: addresses, username: username ?? '', credential: credential ?? '' }];
  });

const isConnected = ({ connection }: Peer) => connection.state === 'connected';
const hasPicture = ({ peers }: Channel) => [...peers.values()].some(isConnected);

async function receivedBytes(peers: Peer[]) {
  const reports = await Promise.all(peers.map(({ connection }) => connection.getStats()));
  return reports
    .flat()
    .reduce((sum, { type, bytesReceived }) => sum + (type === 'inbound-rtp' ? Number(bytesReceived) : 0), 0);
}

/** The phone sends nothing. WebRTC refuses an answer that expects it to, as one without a direction does. */
const withoutSending = (sdp: string) =>
  sdp
    .split(/^(?=m=)/m)
    .map((part, i) => (i && !/^a=(send|recv|inactive)/m.test(part) ? `${part}a=sendonly\r\n` : part))
    .join('')
    .replace(/^a=sendrecv/gm, 'a=sendonly')
    .replace(/^a=recvonly/gm, 'a=inactive');

const midsOf = (sdp: string) => [...sdp.matchAll(/^a=mid:(.*?)\r?$/gm)].map((match) => match[1] ?? '');

/**
 * The live video of a hole: joins its channels through the signalling hub, keeps one receiving peer connection per
 * hole computer, brings back what is lost and publishes the channels in `webRtcChannelsDetailsAtom`.
 */
export class LiveVideo {
  private readonly channels = new Map<string, Channel>();
  private currentChannelList: ChannelRequest[] = [];
  /** Server-reflexive ports by the device's own port: a symmetric NAT gives one port several. */
  private readonly natPortMap = new Map<number, number[]>();
  private audioTracksEnabled = true;
  private readonly statistics = new VideoStatistics((peerId, report) => {
    this.hub()?.ClientRecordQualityStatistics(peerId, report).catch(log.error);
  });

  constructor(private readonly hub: () => WebRTCSignallingHub | undefined) {}

  /** Completes once the channels that are no longer wanted are left; the new ones are still being joined. */
  async updateChannels(requests: ChannelRequest[]) {
    this.warnWithoutHub();
    this.currentChannelList = requests;
    const wanted = new Set(requests.map(({ channel }) => channel));
    const hub = this.hub();
    const left = this.leaveForGood(
      [...this.channels.values()].filter((channel) => !wanted.has(channel.name) || channel.hub !== hub),
      'updateChannels',
    );
    for (const name of wanted) {
      if (this.channels.has(name)) continue;
      const channel: Channel = { name, peers: new Map(), generation: 0 };
      this.channels.set(name, channel);
      this.join(channel, 'updateChannels').catch(log.error);
    }
    await left;
  }

  async closeConnectionsAndReset() {
    const left = this.leaveForGood([...this.channels.values()]);
    this.natPortMap.clear();
    this.statistics.reset();
    appStore.set(webRtcChannelsDetailsAtom, []);
    await left;
  }

  toggleAllAudioTracks(enabled: boolean) {
    if (StorageHelper.getMuteInGameSound() || enabled === this.audioTracksEnabled) return;
    this.audioTracksEnabled = enabled;
    // What is not shown is heard all the same.
    for (const { peers } of this.channels.values())
      for (const { stream } of peers.values())
        for (const track of stream?.getAudioTracks() ?? []) track.enabled = enabled;
    appStore.set(webRtcChannelsDetailsAtom, (details) => [...details]);
  }

  /** The channels stay joined; `reconnectToAllChannels` brings their pictures back. */
  pause() {
    for (const channel of this.channels.values()) {
      channel.generation += 1;
      this.cancelTimers(channel);
      this.closePeers(channel);
    }
    this.natPortMap.clear();
  }

  async reconnectToAllChannels(reason: 'fg' | 'network_switch') {
    const all = [...this.channels.values()].map((channel) => ({ channel, generation: channel.generation }));
    // While the others had their turn, one may have been joined anew or paused.
    for (const { channel, generation } of all)
      if (this.isWanted(channel, generation)) await this.reconnect(channel, reason);
  }

  onAddPeer = ({ peerId, channel: name, userdata, should_create_offer }: AddedPeer) => {
    const channel = this.channels.get(name);
    if (!channel) return log.error('onAddPeer: channel not joined', name);
    if (channel.peers.has(peerId)) return log.error('onAddPeer: already connected to peer', peerId);
    if (userdata?.clientType !== WebRTCClientType.HoleComputer) return;

    this.cancelTimers(channel);
    this.logInfo(peerId, 'CREATE CONNECTION 🏁');
    // A closed connection may still report, when the same computer has a new one already.
    const isCurrent = () => channel.peers.get(peerId)?.connection === connection;
    const connection = rtc.createReceivingPeer(iceServers(), {
      onStateChange: (state) => {
        if (state === 'closed') this.logInfo(peerId, 'CLOSED 📕');
        else if (isCurrent()) this.onStateChange(channel, peerId, state);
      },
      onCandidate: (candidate) => isCurrent() && this.onLocalCandidate(channel, peerId, candidate),
      onCandidateError: (error) => log.warn('ICE candidate error', error),
      onStream: (stream) => isCurrent() && this.onStream(channel, peerId, stream),
    });
    const peer: Peer = { connection, earlyCandidates: [] };
    channel.peers.set(peerId, peer);
    this.reconnectUnless(channel, () => hasPicture(channel), PICTURE_PATIENCE_MS);
    if (should_create_offer) this.describe('offer', name, peerId, connection);
  };

  onSessionDescription = ({ peerId, channel, session_description }: RelayedSessionDescription) => {
    const peer = this.channels.get(channel)?.peers.get(peerId);
    if (!peer) return log.error('onSessionDescription Peer not found');
    const sdp = withoutSending(session_description.sdp.replace(/a=crypto.*(\r\n)?/gi, ''));
    // Handed over before anything is awaited: the candidates come right behind.
    peer.connection.setRemoteDescription({ ...session_description, sdp }).then(
      () => {
        if (session_description.type === 'offer') this.describe('answer', channel, peerId, peer.connection);
      },
      (error) => log.error('setRemoteDescription error: ', error),
    );
    peer.remoteMids = midsOf(sdp);
    for (const candidate of peer.earlyCandidates.splice(0)) this.addCandidate(peer, candidate);
  };

  onIceCandidate = ({ peerId, channel, ice_candidate }: RelayedIceCandidate) => {
    const peer = this.channels.get(channel)?.peers.get(peerId);
    if (!peer) return log.error('onIceCandidate Peer not found');
    if (peer.remoteMids) this.addCandidate(peer, ice_candidate);
    else peer.earlyCandidates.push(ice_candidate);
  };

  onRemovePeer = ({ peerId, channel: name }: PeerAddress) => {
    const channel = this.channels.get(name);
    if (!channel?.peers.has(peerId)) return log.error('onRemovePeer: no such peer', name, peerId);
    this.closePeer(channel, peerId);
  };

  onPeerFull = (name: string) => {
    const channel = this.channels.get(name);
    if (!channel) return;
    this.setDetails(name, { state: 'rejoining' });
    clearTimeout(channel.rejoin);
    channel.rejoin = setTimeout(
      () => this.join(channel, 'selfReJoinOnPeerFull').catch(log.error),
      REJOIN_WHEN_FULL_MS,
    );
  };

  /**
   * The server forgot our channels with the lost connection, and may have told the holes that we left. A living
   * picture is left alone; where there is none, nobody would announce it any more.
   */
  onSignallingReconnect = () => {
    for (const channel of this.channels.values()) this.reconnectIfDead(channel).catch(log.error);
  };

  private async reconnectIfDead(channel: Channel) {
    const connected = [...channel.peers.values()].filter(isConnected);
    if (connected.length === 0) {
      // A join that has waited for the hub may be on its way.
      this.reconnectUnless(channel, () => hasPicture(channel));
      return;
    }
    // A peer that was left calls itself connected for many seconds more.
    const { generation } = channel;
    const before = await receivedBytes(connected);
    await timeout(LIFE_SIGN_MS);
    const isAlive = (await receivedBytes(connected)) > before;
    if (!isAlive && this.isWanted(channel, generation)) await this.reconnect(channel, 'self');
  }

  private async join(channel: Channel, reason: string) {
    const generation = ++channel.generation;
    channel.hub = this.hub();
    this.logInfo('N/A', `🚦Signalling: JoinChannel ${channel.name} from: ${reason}`);
    await Promise.race([this.checkMediaProviderStatus(channel.name), timeout(STATUS_PATIENCE_MS)]);
    if (!this.isWanted(channel, generation)) return;
    this.reconnectUnless(channel, () => hasPicture(channel), PICTURE_PATIENCE_MS);
    await this.hub()
      ?.ClientJoin(channel.name)
      .catch((error) => log.error('joinChannel error: ', error));
  }

  private async leave(name: string, reason = '') {
    await this.hub()?.ClientLeave(name, reason).catch(log.info);
  }

  private async reconnect(channel: Channel, cause: 'self' | 'pc_failed' | 'fg' | 'network_switch') {
    if (this.channels.get(channel.name) !== channel)
      return log.error('reconnect: channel not joined', channel.name);
    this.warnWithoutHub();
    const generation = ++channel.generation;
    this.cancelTimers(channel);
    this.setDetails(channel.name, { state: 'reconnecting' });
    this.closePeers(channel);
    this.natPortMap.clear();
    const reason = `reconnect (${cause})`;
    await this.leave(channel.name, reason);
    if (this.isWanted(channel, generation)) await this.join(channel, reason);
  }

  private isWanted(channel: Channel, generation: number) {
    return this.channels.get(channel.name) === channel && channel.generation === generation;
  }

  private async checkMediaProviderStatus(channel: string) {
    try {
      const { data } = await MediaProvidersAPI.get(channel);
      log.info('Media provider status', channel, data?.status);
    } catch (error) {
      log.error('Media provider status unknown', channel, error);
    }
  }

  private async describe(type: 'offer' | 'answer', channel: string, peerId: string, peer: ReceivingPeer) {
    try {
      const session_description: SessionDescription =
        type === 'offer' ? await peer.createOffer() : await peer.createAnswer();
      await peer.setLocalDescription(session_description);
      await this.hub()?.ClientRelaySessionDescription({ peerId, session_description, channel });
    } catch (error) {
      log.error(`Error sending ${type}: `, error);
    }
  }

  private addCandidate(peer: Peer, { candidate, sdpMLineIndex }: IceCandidate) {
    const mids = peer.remoteMids ?? [];
    const sdpMid = mids.includes('audio') ? 'audio' : mids[sdpMLineIndex ?? 0];
    peer.connection
      .addIceCandidate({ candidate, sdpMLineIndex, sdpMid })
      .catch((error) => log.error('Failure during addIceCandidate(): ', error));
  }

  private onStateChange(channel: Channel, peerId: string, state: PeerConnectionState) {
    const peer = channel.peers.get(peerId);
    if (!peer) return;
    this.show(channel);

    if (state === 'connected') {
      this.logInfo(peerId, 'CONNECTED ✅');
      if (this.carriesVideo(channel.name)) this.statistics.start(peerId, peer.connection);
    } else if (state === 'failed') {
      this.logInfo(peerId, 'FAILED ⭕');
      // It must not take the living picture of another one with it.
      if (hasPicture(channel)) this.closePeer(channel, peerId);
      else this.reconnect(channel, 'pc_failed').catch(log.error);
    } else if (state === 'connecting') {
      this.reconnectUnless(channel, () => channel.peers.get(peerId) !== peer || hasPicture(channel));
    }
  }

  /** Gives a picture some time to come. Without a hub that time doesn't end: leaves and joins would only pile up. */
  private reconnectUnless(channel: Channel, isFine: () => boolean, patienceMs = SELF_RECONNECT_MS) {
    clearTimeout(channel.selfReconnect);
    channel.selfReconnect = setTimeout(() => {
      if (isFine()) return;
      if (this.isHubConnected()) this.reconnect(channel, 'self').catch(log.error);
      else this.reconnectUnless(channel, isFine, patienceMs);
    }, patienceMs);
  }

  private onLocalCandidate({ name: channel }: Channel, peerId: string, candidate: IceCandidate | null) {
    if (!candidate?.candidate) {
      for (const ports of this.natPortMap.values())
        this.logInfo(peerId, ports.length === 1 ? 'Device NAT O.K.' : 'Device NAT symmetric!');
      return;
    }
    const { candidate: line, sdpMLineIndex } = candidate;
    this.hub()
      ?.ClientRelayIceCandidate({ peerId, ice_candidate: { sdpMLineIndex, candidate: line }, channel })
      .catch(log.error);
    if (!line.includes('srflx')) return;
    try {
      const { port, relatedPort = 0 } = parseCandidate(line);
      this.natPortMap.set(relatedPort, [...(this.natPortMap.get(relatedPort) ?? []), port]);
    } catch (error) {
      log.error('Candidate not understood', error);
    }
  }

  private onStream(channel: Channel, peerId: string, stream: MediaStream) {
    const peer = channel.peers.get(peerId);
    if (!peer) return;
    peer.stream = stream;
    const isAudible = this.audioTracksEnabled && !StorageHelper.getMuteInGameSound();
    for (const track of stream.getAudioTracks()) track.enabled = isAudible;
    this.show(channel);
  }

  private carriesVideo(name: string) {
    const mode = this.currentChannelList.find(({ channel }) => channel === name)?.mediaMode;
    return mode === MediaProviderMediaModeLocal.VideoOnly || mode === MediaProviderMediaModeLocal.Mixed;
  }

  private closePeer(channel: Channel, peerId: string) {
    channel.peers.get(peerId)?.connection.close();
    channel.peers.delete(peerId);
    this.statistics.stop(peerId);
    this.show(channel);
  }

  private closePeers(channel: Channel) {
    for (const peerId of [...channel.peers.keys()]) this.closePeer(channel, peerId);
  }

  /** Forgets them before it waits: a channel may be wanted again meanwhile, and is then joined after this leave. */
  private async leaveForGood(channels: Channel[], reason?: string) {
    for (const channel of channels) {
      this.cancelTimers(channel);
      this.closePeers(channel);
      this.channels.delete(channel.name);
      this.show(channel);
    }
    await Promise.all(channels.map(({ name }) => this.leave(name, reason)));
  }

  private cancelTimers(channel: Channel) {
    clearTimeout(channel.selfReconnect);
    clearTimeout(channel.rejoin);
  }

  /** The newest living picture: one that was announced and never answers must not hide it. */
  private show({ name, peers }: Channel) {
    const shown = [...peers.values()].filter(isConnected).at(-1) ?? [...peers.values()].at(-1);
    if (shown) this.setDetails(name, { state: shown.connection.state, mediaStream: shown.stream });
    else
      appStore.set(webRtcChannelsDetailsAtom, (details) => details.filter(({ channel }) => channel !== name));
  }

  /** A changed entry is a new object, so that readers of the atom notice. */
  private setDetails(channel: string, change: Omit<WebRtcChannelDetails, 'channel'>) {
    appStore.set(webRtcChannelsDetailsAtom, (details) =>
      details.some((entry) => entry.channel === channel)
        ? details.map((entry) => (entry.channel === channel ? { ...entry, ...change } : entry))
        : [...details, { channel, ...change }],
    );
  }

  private isHubConnected() {
    return this.hub()?.hubConnection.state === HubConnectionState.Connected;
  }

  private warnWithoutHub() {
    if (!this.isHubConnected()) log.warn('The signalling hub is not connected; calls wait for it');
  }

  private logInfo(peerId: string, report: string) {
    this.hub()?.ClientLogInfo(peerId, report).catch(log.info);
  }
}
