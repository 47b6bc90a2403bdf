import { appStore } from '@/domain/atoms/appStore';
import { holeViewModelListAtom } from '@/domain/atoms/courses';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { callHoleHub } from '@/realtime/callHoleHub';
import { errorRecord } from '@/services/errorRecord';
import { needHoles } from '@/services/useGetRoundMetaData';
import type { Watch } from './Watch';

const log = new ZbqLogger('WatchLiveScreenV2');

/** The answer comes as the player's new playing status. */
export async function getPlayingStatus({ roundId, state, userId }: Watch, holeId?: string) {
  const hole = holeId ?? appStore.get(holeViewModelListAtom)[0]?.id;
  if (!roundId || !state.isInGame) return;
  await callHoleHub('ClientGetMyPlayingStatusV4', (hub) =>
    hub.clientGetMyPlayingStatus({ holeId: hole ?? '', roundId, userId }),
  );
}

/** Waits where the hole's news and its picture come, on every new connection. */
export async function waitForHole(watch: Watch) {
  // The picture comes later, and nothing here waits for it.
  watch.webRtc.startWebRtcSignallingHub().catch((error) => log.error(errorRecord(error)));
  const { isInGame, roundAggregate } = watch.state;
  const [first] = isInGame && watch.course ? await needHoles(watch.course.id) : [];
  if (watch.hasLeft || watch.isGone) return;
  const hole = first ?? roundAggregate?.robotPlayer?.hole ?? roundAggregate?.holeQueue?.hole;
  if (hole) await callHoleHub('ClientAddPlayerToHoleGroup', (hub) => hub.clientAddPlayerToHoleGroup(hole.id));
  await getPlayingStatus(watch, hole?.id);
}
