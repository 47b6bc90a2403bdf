import { serverTextDictAtom } from '@/domain/atoms/app';
import { appStore } from '@/domain/atoms/appStore';
import { holeViewModelListAtom } from '@/domain/atoms/courses';
import { RoundTypeLocal } from '@/domain/LocalEnums';
import { NavigationService } from '@/domain/NavigationService';
import type { RoundAggregate } from '@/domain/records/round';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyColors } from '@/domain/Theme';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { roundStart } from '@/play/RoundStart';
import { callHoleHub } from '@/realtime/callHoleHub';
import { errorRecord } from '@/services/errorRecord';
import { needHoles, turnRoundMetaDataTo } from '@/services/useGetRoundMetaData';
import { isOfSiblingApp, lookUpRound, resumeRound } from '@/shell/resumeRound';
import { showToastModal } from '@/ui/showToastModal';
import { after, type Watch } from './Watch';
import { isNewer } from './watchLiveReducer';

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

/** The picture comes later, and nothing here waits for it. */
const startSignalling = ({ webRtc }: Watch) =>
  webRtc.startWebRtcSignallingHub().catch((error) => log.error(errorRecord(error)));

const joinHoleGroup = (holeId: string) =>
  callHoleHub('ClientAddPlayerToHoleGroup', (hub) => hub.clientAddPlayerToHoleGroup(holeId));

/** Waits where the first hole's news come, on every new connection. */
export async function waitForHole(watch: Watch) {
  void startSignalling(watch);
  const { course } = watch;
  const [hole] = course ? await needHoles(course.id) : [];
  if (watch.hasLeft || watch.isGone) return;
  if (hole) await joinHoleGroup(hole.id);
  await getPlayingStatus(watch, hole?.id);
}

/** For a turn on another course, whose picture nobody needed before. */
function prepareElsewhere(watch: Watch, { robotPlayer, holeQueue }: RoundAggregate) {
  void startSignalling(watch);
  const hole = robotPlayer?.hole ?? holeQueue?.hole;
  if (hole) void joinHoleGroup(hole.id);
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
    if (!isNewer(watch.state.roundElsewhere, roundAggregate)) return;
    watch.dispatch({ type: 'SET_roundElsewhere', payload: roundAggregate });
    if (roundAggregate.robotPlayer?.isReady) prepareElsewhere(watch, roundAggregate);
    return;
  }
  watch.dispatch({ type: 'SET_roundElsewhere', payload: undefined });
  const isKnown = watch.state.isInGame && !!watch.roundId;
  watch.roundId = roundAggregate.id;
  watch.dispatch({ type: 'EVENT_broadcastRoundAggregateSync', payload: { roundAggregate } });
  if (roundAggregate.holeQueue) tellOfQueue(watch);
  if (!isKnown && watch.state.isInGame) void waitForHole(watch);
}

/** Looks for a round that nobody has told of, such as one that waited before this screen was opened. */
export async function findRound(watch: Watch) {
  const round = await lookUpRound(watch.userId);
  if (round && !watch.isGone) takeAggregate(watch, round);
}

/** The robot is free for the player's round, on whatever course, if the phone answers. */
export async function answerHealthCheck(watch: Watch, roundId: string) {
  const isHere = () => roundId === watch.roundId;
  const elsewhere = () =>
    watch.state.roundElsewhere?.id === roundId ? watch.state.roundElsewhere : undefined;
  // During a start the check may come before the round itself.
  const isStarting = !watch.roundId && roundStart.isBusy;
  if (!isStarting && !isHere() && !elsewhere()) await findRound(watch);
  const round = elsewhere();
  if (watch.hasLeft || watch.isGone || !(isStarting || isHere() || round)) return;
  if (round) prepareElsewhere(watch, round);
  await callHoleHub('ClientAckFirstHoleHealthCheck', (hub) => hub.clientAckFirstHoleHealthCheck());
}

/** The hub answers with where the round stands, and how it ended. A message that was lost is made good by this. */
export async function askForRound(watch: Watch) {
  const { isInGame, roundElsewhere } = watch.state;
  const roundId = isInGame ? watch.roundId : roundElsewhere?.id;
  if (!roundId || watch.hasLeft) return;
  await callHoleHub('ClientAppForeground', (hub) => hub.clientAppForeground(roundId, watch.userId));
}

/** The first turn begins with a countdown, though it was called a moment ago. */
const isUnderWay = ({ results }: RoundAggregate) => !!results?.length;

async function headElsewhere(watch: Watch, round: RoundAggregate) {
  watch.hasLeft = true;
  // Should the other course's holes not come, these ones would be taken for them.
  if (round.round?.courseId) turnRoundMetaDataTo(round.round.courseId);
  const place = await resumeRound(round, watch.userId);
  watch.hasLeft = !!place;
  if (!place || watch.isGone) return;
  const isMatch = round.round?.roundType === RoundTypeLocal.Multiplayer;
  const params = isMatch ? place.params : { ...place.params, isResumingRound: isUnderWay(round) };
  NavigationService.reset({ index: 0, routes: [{ name: place.screen, params }] });
}

/** Gives the round, its hub and its video to the game. */
export function headToGameScreen(watch: Watch) {
  const { roundAggregate, courseAggregateView, isCancelling, roundElsewhere } = watch.state;
  if (!watch.hasLeft && roundElsewhere) return void headElsewhere(watch, roundElsewhere);
  if (watch.hasLeft || isCancelling || !roundAggregate || !courseAggregateView) return;
  watch.hasLeft = true;
  NavigationService.navigateToGameScreen({
    roundAggregate,
    isResumingRound: isUnderWay(roundAggregate),
    matchHoleMetaData: appStore.get(holeViewModelListAtom),
    courses: [courseAggregateView.course],
    opponentPlayersIconInfo: null,
    courseAggregateView,
    isGlobalWatchCam: watch.isGlobalWatchCam,
  });
}
