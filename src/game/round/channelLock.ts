import { appStore } from '@/domain/atoms/appStore';
import { mediaProviderClientChannelsAtom } from '@/domain/atoms/courses';
import { MediaProviderConnectionStateLocal, MediaProviderMediaModeLocal } from '@/domain/LocalEnums';
import type { MediaProviderClientChannel } from '@/domain/records/video';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { activeVideoChannelAtom, filterAndPrioritizeClientChannels } from '@/realtime/videoChannels';
import { errorRecord } from '@/services/errorRecord';
import type { Round } from './Round';

const log = new ZbqLogger('GameScreenV3');

const PUTT_LOCK_MS = 7000;

function joinChannels({ webRtc }: Round, channels: MediaProviderClientChannel[]) {
  const wanted = filterAndPrioritizeClientChannels(channels);
  webRtc
    .updateChannels(wanted.map(({ channel, mediaMode }) => ({ channel, mediaMode })))
    .catch((error) => log.error('the channels could not be joined', errorRecord(error)));
  appStore.set(mediaProviderClientChannelsAtom, wanted);
}

/** The backend may withdraw the channel of a putt while the ball still rolls. */
export function takeChannels(round: Round, channels: MediaProviderClientChannel[]) {
  round.lastChannels = channels;
  const locked = round.timers.isRunning('channelLock') ? round.lockedChannel : undefined;
  if (!locked || channels.some(({ channel }) => channel === locked.channel)) {
    return joinChannels(round, channels);
  }
  locked.needsRemoval = true;
  const kept = {
    channel: locked.channel,
    mediaMode: MediaProviderMediaModeLocal.VideoOnly,
    connectionState: MediaProviderConnectionStateLocal.Connect,
  };
  joinChannels(round, [kept, ...channels]);
}

/** A channel that was withdrawn meanwhile goes: nothing else is shown while it stands first. */
export function releaseChannel(round: Round) {
  if (!round.lockedChannel?.needsRemoval || !round.lastChannels) return;
  round.lockedChannel = undefined;
  joinChannels(round, round.lastChannels);
}

/** Keeps the locked picture for as long as a result is shown. */
export const holdChannel = (round: Round, lengthMs?: number) =>
  round.timers.start('channelLock', () => releaseChannel(round), lengthMs);

export function lockShownChannel(round: Round) {
  const shown = appStore.get(activeVideoChannelAtom);
  if (shown) round.lockedChannel = { channel: shown.channel, needsRemoval: false };
  holdChannel(round, PUTT_LOCK_MS);
}
