import { serverTextDictAtom } from '@/domain/atoms/app';
import { appStore } from '@/domain/atoms/appStore';
import { holeViewModelListAtom } from '@/domain/atoms/courses';
import { NavigationService } from '@/domain/NavigationService';
import type { RoundAggregate } from '@/domain/records/round';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyColors } from '@/domain/Theme';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { roundStart } from '@/play/RoundStart';
import { callHoleHub } from '@/realtime/callHoleHub';
import { errorRecord } from '@/services/errorRecord';
import { needHoles } from '@/services/useGetRoundMetaData';
import { isOfSiblingApp } from '@/shell/resumeRound';
import { showToastModal } from '@/ui/showToastModal';
import { after, type Watch } from './Watch';

const log = new ZbqLogger('WatchLiveScreenV2');

const TOAST_DELAY_MS = 2000;
const TOAST_MS = 2000;

/** The answer comes as the player's new playing status. */
export async function getPlayingStatus(watch: Watch, holeId?: string, roundId = watch.roundId) {
  const hole = holeId ?? appStore.get(holeViewModelListAtom)[0]?.id;
  if (!roundId) return;
  await callHoleHub('ClientGetMyPlayingStatusV4', (hub) =>
    hub.clientGetMyPlayingStatus({ holeId: hole ?? '', roundId, userId: watch.userId }),
  );
}

/** Waits where the first hole's news come, on every new connection. */
export async function waitForHole(watch: Watch) {
  // The picture comes later, and nothing here waits for it.
  watch.webRtc.startWebRtcSignallingHub().catch((error) => log.error(errorRecord(error)));
  const { course } = watch;
  const [hole] = course ? await needHoles(course.id) : [];
  if (watch.hasLeft || watch.isGone) return;
  if (hole) await callHoleHub('ClientAddPlayerToHoleGroup', (hub) => hub.clientAddPlayerToHoleGroup(hole.id));
  await getPlayingStatus(watch, hole?.id);
}

function tellOfQueue(watch: Watch) {
  if (watch.hasToldOfQueue || watch.cameInGame) return;
  watch.hasToldOfQueue = true;
  after(watch, TOAST_DELAY_MS, () => {
    const { isCancelling, ending } = watch.state;
    if (watch.hasLeft || isCancelling || ending) return;
    showToastModal({
      iconType: 'success',
      message: appStore.get(serverTextDictAtom)[ServerTextKey.JOINED_QUEUE_TOAST_TXT],
      color: MyColors.green,
      timeoutInMs: TOAST_MS,
    });
  });
}

/** The player's round as the backend tells it, by whatever way. */
export function takeAggregate(watch: Watch, roundAggregate: RoundAggregate) {
  if (watch.hasLeft || isOfSiblingApp(roundAggregate)) return;
  const { courseId } = roundAggregate.round ?? {};
  if (courseId && courseId !== watch.course?.id) {
    // It goes on at its own course, as soon as it is the player's turn there.
    if (roundAggregate.robotPlayer?.isReady) void roundStart.open(roundAggregate, 'resumed');
    return;
  }
  const isKnown = watch.state.isInGame && !!watch.roundId;
  watch.roundId = roundAggregate.id;
  watch.dispatch({ type: 'EVENT_broadcastRoundAggregateSync', payload: { roundAggregate } });
  if (roundAggregate.holeQueue) tellOfQueue(watch);
  if (!isKnown && watch.state.isInGame) void waitForHole(watch);
}

/** Gives the round, its hub and its video to the game. */
export function headToGameScreen(watch: Watch) {
  const { roundAggregate, courseAggregateView, isCancelling } = watch.state;
  if (watch.hasLeft || isCancelling || !roundAggregate || !courseAggregateView) return;
  watch.hasLeft = true;
  NavigationService.navigateToGameScreen({
    roundAggregate,
    isResumingRound: false,
    matchHoleMetaData: appStore.get(holeViewModelListAtom),
    courses: [courseAggregateView.course],
    opponentPlayersIconInfo: null,
    courseAggregateView,
    isGlobalWatchCam: watch.isGlobalWatchCam,
  });
}
