import { atom } from 'jotai';
import { mediaProviderClientChannelsAtom } from '@/domain/atoms/courses';
import { webRtcChannelsDetailsAtom } from '@/domain/atoms/realtime';
import { MediaProviderConnectionStateLocal, MediaProviderMediaModeLocal } from '@/domain/LocalEnums';
import type { MediaProviderClientChannel, WebRtcChannelState } from '@/domain/records/video';
import { StorageHelper } from '@/services/storage';

export const WebRtcChannelConnectionState = {
  New: 'new',
  Connecting: 'connecting',
  Connected: 'connected',
  Disconnected: 'disconnected',
  Failed: 'failed',
  Closed: 'closed',
  Rejoining: 'rejoining',
  Reconnecting: 'reconnecting',
  MediaOffline: 'mediaoffline',
} as const satisfies Record<string, WebRtcChannelState>;

const { Connect } = MediaProviderConnectionStateLocal;
const { VideoOnly, AudioOnly, Mixed } = MediaProviderMediaModeLocal;

/** The hole's channels in the order of their use: those to show first and, among them, pure video. */
export function filterAndPrioritizeClientChannels(channels: MediaProviderClientChannel[]) {
  if (channels.length === 0) return channels;
  const isMuted = StorageHelper.getMuteInGameSound();
  const rank = ({ connectionState, mediaMode }: MediaProviderClientChannel) =>
    (connectionState === Connect ? 0 : 2) + (mediaMode === VideoOnly ? 0 : 1);
  return channels
    .filter(({ mediaMode }) => !isMuted || mediaMode !== AudioOnly)
    .sort((one, other) => rank(one) - rank(other));
}

/** What a screen shows: the first channel meant for it, while that is connected. No other one takes its place. */
export const activeVideoChannelAtom = atom((get) => {
  const wanted = get(mediaProviderClientChannelsAtom).find(
    ({ connectionState, mediaMode }) =>
      connectionState === Connect && (mediaMode === VideoOnly || mediaMode === Mixed),
  );
  const details = get(webRtcChannelsDetailsAtom).find(({ channel }) => channel === wanted?.channel);
  return details?.state === WebRtcChannelConnectionState.Connected ? details : undefined;
});
