import { atom } from 'jotai';
import { appStore } from '@/domain/atoms/appStore';
import { mediaProviderClientChannelsAtom } from '@/domain/atoms/courses';
import { webRtcChannelsDetailsAtom } from '@/domain/atoms/realtime';
import { MediaProviderConnectionStateLocal, MediaProviderMediaModeLocal } from '@/domain/LocalEnums';
import type { MediaProviderClientChannel, WebRtcChannelState } from '@/domain/records/video';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { errorRecord } from '@/services/errorRecord';
import { StorageHelper } from '@/services/storage';
import type { WebRtcContextValue } from './WebRtcContext';

const log = new ZbqLogger('videoChannels');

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

/** Joins the channels that a hole offers, as far as this player can use them. */
export function joinHoleChannels(
  { updateChannels }: Pick<WebRtcContextValue, 'updateChannels'>,
  channels: MediaProviderClientChannel[],
) {
  const wanted = filterAndPrioritizeClientChannels(channels);
  updateChannels(wanted.map(({ channel, mediaMode }) => ({ channel, mediaMode }))).catch((error) =>
    log.error('the channels could not be joined', errorRecord(error)),
  );
  appStore.set(mediaProviderClientChannelsAtom, wanted);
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
