import type { SignallingMessage, SignallingSeat } from '@standin/hole/HoleView';
import { act, renderHook } from '@testing-library/react-native';
import { AppEventBus, NetworkChangeEventType } from '@/domain/AppEventBus';
import { appStore } from '@/domain/atoms/appStore';
import { videoStatsForIndicatorAtom, webRtcChannelsDetailsAtom } from '@/domain/atoms/realtime';
import { MediaProviderMediaModeLocal } from '@/domain/LocalEnums';
import {
  type IceCandidate,
  type MediaStream,
  type PeerConnectionState,
  type PeerListener,
  type ReceivingPeer,
  rtc,
  type SessionDescription,
} from '@/platform/rtc';
import { simulatedDevice } from '@/platform/simulatedDevice';
import { StorageHelper } from '@/services/storage';
import { startLiveBackend } from '../../test/liveBackend';
import { until } from '../../test/until';
import { HubConnectionManager } from './HubConnectionManager';
import { useWebRtcContext, WebRtcContextProvider } from './WebRtcContext';

/** The phone's half of a peer connection, without a network. */
class ScriptedPeer implements ReceivingPeer {
  state: PeerConnectionState = 'new';
  remote: SessionDescription[] = [];
  candidates: IceCandidate[] = [];
  constructor(private readonly listener: PeerListener) {}
  createOffer = async () => ({ type: 'offer' as const, sdp: 'ours' });
  createAnswer = async () => ({ type: 'answer' as const, sdp: 'ours' });
  setLocalDescription = async () => {};
  setRemoteDescription = async (description: SessionDescription) => void this.remote.push(description);
  addIceCandidate = async (candidate: IceCandidate) => void this.candidates.push(candidate);
  bytesReceived = 0;
  isFilmed = true;
  getStats = async () => {
    if (this.isFilmed) this.bytesReceived += 1000;
    const { bytesReceived } = this;
    return [{ type: 'inbound-rtp', kind: 'video', framesPerSecond: 30, bytesReceived }];
  };
  close() {
    this.state = 'closed';
  }
  become(state: PeerConnectionState) {
    this.state = state;
    this.listener.onStateChange(state);
  }
  show(stream: MediaStream) {
    this.listener.onStream(stream);
  }
}

let live: Awaited<ReturnType<typeof startLiveBackend>>;
let peers: ScriptedPeer[];
let seats: SignallingSeat[];
let context: { current: ReturnType<typeof useWebRtcContext> };
let unmount: () => void;
let since: number;

const request = (channel: string) => ({ channel, mediaMode: MediaProviderMediaModeLocal.Mixed });
const details = () => appStore.get(webRtcChannelsDetailsAtom);
const stream = (id: string): MediaStream => ({ id, getAudioTracks: () => [] });
const pause = (ms: number) => new Promise((resolve) => setTimeout(resolve, ms));
const appState = (state: 'active' | 'background') => act(() => simulatedDevice.appState(state));

/** Joins and leaves as the backend saw them, without the reasons. */
const moves = () =>
  live
    .calls('webrtc-signalling', since)
    .flatMap(([method, channel]) =>
      method === 'ClientJoin' || method === 'ClientLeave' ? [`${method} ${channel}`] : [],
    );

/** A hole's computer takes its place in a channel. */
function sit(channel: string, receive: (message: SignallingMessage) => void = () => {}) {
  const seat = live.backend.signalling.sit(receive);
  seats.push(seat);
  seat.join(channel);
  return seat;
}

async function meet(channel: string) {
  const before = peers.length;
  const seat = sit(channel);
  await until(() => peers.length > before, 'the phone has met the hole');
  return { seat, peer: peers.at(-1) ?? fail('no peer') };
}

beforeAll(async () => {
  live = await startLiveBackend();
});
beforeEach(async () => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  peers = [];
  seats = [];
  jest.spyOn(rtc, 'createReceivingPeer').mockImplementation((servers, listener) => {
    if (servers.some(({ urls }) => urls.some((url) => /^stun.*\?/.test(url))))
      throw new Error('WebRTC refuses a STUN address with a query');
    const peer = new ScriptedPeer(listener);
    peers.push(peer);
    return peer;
  });
  simulatedDevice.appState('active');
  const screen = renderHook(useWebRtcContext, { wrapper: WebRtcContextProvider });
  context = screen.result;
  unmount = screen.unmount;
  await act(() => context.current.startWebRtcSignallingHub());
  since = live.logLength();
});
afterEach(async () => {
  for (const seat of seats) seat.close();
  unmount();
  live.backend.rules.clear();
  await HubConnectionManager.getInstance().stopAllConnections();
  jest.restoreAllMocks();
});
afterAll(() => live.stop());

test('joins what is new and leaves what is gone', async () => {
  await context.current.updateChannels([request('a')]);
  await context.current.updateChannels([request('a')]);
  await until(() => moves().length === 1, 'a is joined');
  await context.current.updateChannels([request('a'), request('b')]);
  await until(() => moves().length === 2, 'b is joined');
  const { peer } = await meet('a');
  await context.current.updateChannels([request('b')]);
  expect(moves()).toEqual(['ClientJoin a', 'ClientJoin b', 'ClientLeave a']);
  expect(peer.state).toBe('closed');
  await context.current.closeConnectionsAndReset();
  expect(moves().slice(3)).toEqual(['ClientLeave b']);
});

test('a channel left during its join is not joined any more, and one wanted again is', async () => {
  live.backend.rules.add({ id: 'slow', method: 'GET', path: '^/mediaproviders', hold: true });
  await context.current.updateChannels([request('a'), request('b')]);
  await context.current.updateChannels([]);
  await context.current.updateChannels([request('b')]);
  live.backend.rules.release('slow');
  await until(() => moves().includes('ClientJoin b'), 'b is joined');
  await pause(300);
  expect(moves()).toEqual(['ClientLeave a', 'ClientLeave b', 'ClientJoin b']);
  expect(details()).toEqual([]);
});

test('a full channel is joined again after a while, unless it was left', async () => {
  await context.current.updateChannels([request('a'), request('b')]);
  await until(() => moves().length === 2, 'both are joined');
  live.push('webrtc-signalling', 'BroadcastChannelFull', 'a');
  live.push('webrtc-signalling', 'BroadcastChannelFull', 'b');
  await until(() => details().length === 2, 'both are known as full');
  expect(details()).toEqual([
    { channel: 'a', state: 'rejoining' },
    { channel: 'b', state: 'rejoining' },
  ]);
  await context.current.updateChannels([request('b')]);
  await until(() => moves().length === 4, 'b is joined again');
  await pause(300);
  expect(moves().slice(2)).toEqual(['ClientLeave a', 'ClientJoin b']);
});

test('a hole whose announcement was lost is met all the same', async () => {
  const { troubles } = live.backend.hubs['webrtc-signalling'];
  sit('a');
  troubles.silent = true;
  await context.current.updateChannels([request('a')]);
  await until(() => moves().length === 1, 'the channel is joined');
  troubles.silent = false;
  // The hub is alive, and has nothing more to say.
  live.push('webrtc-signalling', 'BroadcastNoPeer');
  await until(() => peers.length, 'the phone has met the hole');
});

test.each([
  ['an audio line that also hears', ['audio', 'video'], ['a=sendrecv\r\n', 'a=sendonly\r\n'], 'audio'],
  ['numbered lines without a direction', ['0', '1'], ['', 'a=sendonly\r\n'], '1'],
  ['lines that only hear', ['0', '1'], ['a=recvonly\r\n', 'a=inactive\r\n'], '1'],
])('answers an offer with %s; candidates before and behind it arrive', async (_case, mids, ways, sdpMid) => {
  const [sent, taken] = ways.map((way) => mids.map((mid) => `m=x\r\na=mid:${mid}\r\n${way}`).join(''));
  const answers: unknown[] = [];
  let peerId = '';
  live.backend.signalling.change('a', { offerFrom: 'hole' });
  await context.current.updateChannels([request('a')]);
  await until(() => moves().length === 1, 'it is joined');
  const hole = sit('a', ({ method, payload }) => {
    if (method === 'BroadcastAddPeer') peerId = (payload as { peerId: string }).peerId;
    if (method === 'BroadcastSessionDescription') answers.push(payload);
  });
  await until(() => peerId, 'the hole knows the phone');
  const candidate = (name: string) =>
    hole.relayIceCandidate({ peerId, channel: 'a', ice_candidate: { candidate: name, sdpMLineIndex: 1 } });
  candidate('early');
  const sdp = `v=0\r\na=CRYPTO:1 secret\r\n${sent}`;
  hole.relaySessionDescription({ peerId, channel: 'a', session_description: { type: 'offer', sdp } });
  candidate('late');

  await until(() => answers.length === 1 && peers[0]?.candidates.length === 2, 'all has arrived');
  expect(answers).toMatchObject([{ session_description: { type: 'answer', sdp: 'ours' } }]);
  expect(peers[0]?.remote).toEqual([{ type: 'offer', sdp: `v=0\r\n${taken}` }]);
  expect(peers[0]?.candidates).toEqual([
    { candidate: 'early', sdpMLineIndex: 1, sdpMid },
    { candidate: 'late', sdpMLineIndex: 1, sdpMid },
  ]);
});

test('a new computer in place of the old keeps its picture, and feeds the indicator', async () => {
  await context.current.updateChannels([request('a')]);
  await until(() => moves().length === 1, 'it is joined');
  const old = await meet('a');
  old.peer.show(stream('old'));
  old.peer.become('connected');
  const next = await meet('a');
  next.peer.show(stream('next'));
  next.peer.become('connected');
  old.seat.close();
  await until(() => old.peer.state === 'closed', 'the old one is gone');
  expect(details()).toMatchObject([{ channel: 'a', state: 'connected', mediaStream: { id: 'next' } }]);

  await until(() => appStore.get(videoStatsForIndicatorAtom)[next.seat.peerId], 'the living peer is sampled');
  next.peer.become('failed');
  await until(() => moves().length === 3, 'a failed peer makes it reconnect');
  expect(moves().slice(1)).toEqual(['ClientLeave a', 'ClientJoin a']);
  expect(details()).toEqual([]);
});

test('a computer that never answers neither hides nor ends the picture of another one', async () => {
  await context.current.updateChannels([request('a')]);
  await until(() => moves().length === 1, 'it is joined');
  const { peer } = await meet('a');
  peer.show(stream('living'));
  peer.become('connected');
  const silent = await meet('a');
  const living = [{ channel: 'a', state: 'connected', mediaStream: { id: 'living' } }];
  expect(details()).toMatchObject(living);
  silent.peer.become('connecting');
  await pause(3700);
  expect(moves()).toEqual(['ClientJoin a']);
  silent.peer.become('failed');
  expect(silent.peer.state).toBe('closed');
  expect(details()).toMatchObject(living);
});

test('the background closes the pictures; the foreground joins again, through a new hub', async () => {
  await context.current.updateChannels([request('a')]);
  await until(() => moves().length === 1, 'it is joined');
  const { peer } = await meet('a');
  peer.become('connected');
  appState('background');
  expect(peer.state).toBe('closed');
  expect(details()).toEqual([]);
  appState('active');
  expect(details()).toEqual([{ channel: 'a', state: 'reconnecting' }]);
  await until(() => peers.length === 2, 'the hole is met again');
  expect(moves()).toEqual(['ClientJoin a', 'ClientLeave a', 'ClientJoin a']);
});

test('a channel is joined anew when its signalling hub was stopped from elsewhere', async () => {
  await context.current.updateChannels([request('a')]);
  await until(() => moves().length === 1, 'it is joined');
  await HubConnectionManager.getInstance().stopAllConnectionsOfType('WebrtcSignallingHub');
  await act(() => context.current.startWebRtcSignallingHub());
  await context.current.updateChannels([request('a')]);
  await until(() => moves().length === 3, 'it is joined again');
  await meet('a');
});

test('of two trips to the background in a row, only the last return joins', async () => {
  await context.current.updateChannels([request('a'), request('b')]);
  await until(() => moves().length === 2, 'both are joined');
  live.backend.rules.add({ id: 'slow', method: 'GET', path: '^/mediaproviders', delayMs: 200 });
  for (const state of ['background', 'active', 'background', 'active'] as const) appState(state);
  await until(() => moves().includes('ClientJoin b') && moves().length >= 6, 'both are joined again');
  await pause(1500);
  expect(moves().slice(2)).toEqual(['ClientLeave a', 'ClientJoin a', 'ClientLeave b', 'ClientJoin b']);
});

test('after a loss of the signalling hub only a dead picture is fetched anew', async () => {
  await context.current.updateChannels([request('a'), request('b')]);
  await until(() => moves().length === 2, 'both are joined');
  for (const channel of ['a', 'b']) {
    const { peer } = await meet(channel);
    peer.isFilmed = channel === 'a';
    peer.become('connected');
  }
  live.backend.hubs['webrtc-signalling'].drop();
  await until(() => moves().length === 4, 'one is joined again');
  await pause(300);
  expect(moves().slice(2)).toEqual(['ClientLeave b', 'ClientJoin b']);
  expect(peers.map(({ state }) => state)).toEqual(['connected', 'closed', 'new']);
});

test('after a change of network the picture is joined again at once, past a dead signalling socket', async () => {
  await context.current.updateChannels([request('a')]);
  await until(() => moves().length === 1, 'it is joined');
  const { peer } = await meet('a');
  peer.become('connected');
  const signalling = live.backend.hubs['webrtc-signalling'];
  const [dead] = signalling.clients;
  signalling.troubles.closeDelayMs = 5000;

  HubConnectionManager.getInstance().reconnectAll();
  AppEventBus.publish(NetworkChangeEventType.onChange);
  expect(peer.state).toBe('closed');
  await until(() => peers.length === 2, 'the hole is met again');
  peers[1]?.become('connected');
  expect(moves()).toEqual(['ClientJoin a', 'ClientLeave a', 'ClientJoin a']);
  expect([...signalling.clients].at(-1)).not.toBe(dead);
  signalling.troubles.closeDelayMs = 0;
});

test('what a closed connection still reports does not reach the next one of the same computer', async () => {
  await context.current.updateChannels([request('a')]);
  await until(() => moves().length === 1, 'it is joined');
  const { peer: old } = await meet('a');
  appState('background');
  appState('active');
  await until(() => peers.length === 2, 'the hole is met again');
  peers[1]?.become('connected');
  old.become('failed');
  old.show(stream('old'));
  expect(details()).toEqual([{ channel: 'a', state: 'connected' }]);
});

test('sound follows the game, never a muted one', async () => {
  const track = { enabled: true };
  await context.current.updateChannels([request('a')]);
  await until(() => moves().length === 1, 'it is joined');
  const { peer } = await meet('a');
  // What is not shown is heard all the same.
  (await meet('a')).peer.become('connected');
  context.current.toggleAllAudioTracks(false);
  peer.show({ id: 'sound', getAudioTracks: () => [track] });
  expect(track.enabled).toBe(false);
  StorageHelper.setMuteInGameSound(true);
  context.current.toggleAllAudioTracks(true);
  expect(track.enabled).toBe(false);
  StorageHelper.setMuteInGameSound(false);
  context.current.toggleAllAudioTracks(true);
  expect(track.enabled).toBe(true);
});
