import { appStore } from '@/domain/atoms/appStore';
import { MediaProviderConnectionStateLocal, MediaProviderMediaModeLocal } from '@/domain/LocalEnums';
import type { MediaProviderClientChannel } from '@/domain/records/video';
import { activeVideoChannelAtom, joinHoleChannels } from '@/realtime/videoChannels';
import type { Round } from './Round';

const PUTT_LOCK_MS = 7000;

/** The backend may withdraw the channel of a putt while the ball still rolls. */
export function takeChannels(round: Round, channels: MediaProviderClientChannel[]) {
  round.lastChannels = channels;
  const locked = round.lockedChannel;
  if (!locked || channels.some(({ channel }) => channel === locked.channel)) {
    return joinHoleChannels(round.webRtc, channels);
  }
  locked.needsRemoval = true;
  if (!round.timers.isRunning('channelLock')) return releaseChannel(round);
  const kept = {
    channel: locked.channel,
    mediaMode: MediaProviderMediaModeLocal.VideoOnly,
    connectionState: MediaProviderConnectionStateLocal.Connect,
  };
  joinHoleChannels(round.webRtc, [kept, ...channels]);
}

/** A channel that was withdrawn meanwhile goes: nothing else is shown while it stands first. */
function releaseChannel(round: Round) {
  const isWithdrawn = round.lockedChannel?.needsRemoval;
  round.lockedChannel = undefined;
  if (isWithdrawn && round.lastChannels) joinHoleChannels(round.webRtc, round.lastChannels);
}

/** One that is still there stays locked: the result may come later, and holds it then. */
export const releaseWithdrawn = (round: Round) => {
  if (round.lockedChannel?.needsRemoval) releaseChannel(round);
};

/** Keeps the locked picture for as long as a result is shown. */
export const holdChannel = (round: Round) => round.timers.start('channelLock', () => releaseChannel(round));

export function lockShownChannel(round: Round) {
  const shown = appStore.get(activeVideoChannelAtom);
  if (shown) round.lockedChannel = { channel: shown.channel, needsRemoval: false };
  round.timers.start('channelLock', () => releaseWithdrawn(round), PUTT_LOCK_MS);
}
