/*
 * Checks the order in which video channels are used, the choice of the one that a screen shows,
 * and the reading of candidate lines. The first two cases work from one shared list, so the
 * function under test has to leave its argument as it was; it filters into a new array before it
 * sorts. They also write to the stored mute setting and to the app's own store, whose values
 * outlive a single case.
 */
import { appStore } from '@/domain/atoms/appStore';
import { mediaProviderClientChannelsAtom } from '@/domain/atoms/courses';
import { webRtcChannelsDetailsAtom } from '@/domain/atoms/realtime';
import { MediaProviderConnectionStateLocal, MediaProviderMediaModeLocal } from '@/domain/LocalEnums';
import { StorageHelper } from '@/services/storage';
import { parseCandidate } from './parseCandidate';
import { activeVideoChannelAtom, filterAndPrioritizeClientChannels } from './videoChannels';

const { Connect, Preconnect, Unknown } = MediaProviderConnectionStateLocal;
const { VideoOnly, AudioOnly, Mixed } = MediaProviderMediaModeLocal;
const channels = [
  { channel: 'a', connectionState: Preconnect, mediaMode: VideoOnly },
  { channel: 'b', connectionState: Connect, mediaMode: Mixed },
  { channel: 'c', connectionState: Connect, mediaMode: VideoOnly },
  { channel: 'd', connectionState: Connect, mediaMode: AudioOnly },
  { channel: 'e', connectionState: Unknown, mediaMode: Mixed },
];

// Ranks add 2 for a channel that is not in Connect and 1 for one that is not pure video: c 0, b 1,
// d 1, a 2, e 3. The tie of b and d keeps the list's order because sorting is stable. Muting drops
// only d, the one with nothing but sound.
test.each([
  ['heard', false, 'cbdae'],
  ['muted', true, 'cbae'],
])('order of channels while the game is %s', (_case, muted, order) => {
  StorageHelper.setMuteInGameSound(muted);
  const ordered = filterAndPrioritizeClientChannels(channels);
  expect(ordered.map(({ channel }) => channel).join('')).toBe(order);
  StorageHelper.setMuteInGameSound(false);
});

test('only the first channel meant for the screen is shown, once it is connected', () => {
  const shown = () => appStore.get(activeVideoChannelAtom)?.channel;
  appStore.set(mediaProviderClientChannelsAtom, filterAndPrioritizeClientChannels(channels));
  const b = { channel: 'b', state: 'connected' as const };
  // The connected b comes second to c, so nothing is shown until c itself is connected.
  appStore.set(webRtcChannelsDetailsAtom, [b, { channel: 'c', state: 'connecting' }]);
  expect(shown()).toBeUndefined();
  appStore.set(webRtcChannelsDetailsAtom, [b, { channel: 'c', state: 'connected' }]);
  expect(shown()).toBe('c');
  // Leaves only d, which is in Connect but has no picture, so no channel is wanted.
  appStore.set(mediaProviderClientChannelsAtom, channels.slice(3, 4));
  expect(shown()).toBeUndefined();
});

test('candidate lines', () => {
  const line = 'candidate:7 1 UDP 100 203.0.113.5 5000 typ srflx raddr 10.0.0.7 rport 6000 generation 0';
  // Priority and ports become numbers while the component stays text, and the protocol is put in
  // lower case. The trailing generation pair must not show up in the result.
  const parsed = {
    foundation: '7',
    component: '1',
    protocol: 'udp',
    priority: 100,
    ip: '203.0.113.5',
    port: 5000,
    type: 'srflx',
    relatedAddress: '10.0.0.7',
    relatedPort: 6000,
  };
  expect(parseCandidate(line)).toEqual(parsed);
  expect(parseCandidate(`a=${line}`)).toEqual(parsed);
  expect(() => parseCandidate('candidate:7 1')).toThrow();
});
