import { serverTextDictAtom } from '@/domain/atoms/app';
import { appStore } from '@/domain/atoms/appStore';
import type { RoundAggregate } from '@/domain/records/round';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { MyColors } from '@/domain/Theme';
import { roundStart } from '@/play/RoundStart';
import { callHoleHub } from '@/realtime/callHoleHub';
import { isOfSiblingApp, lookUpRound } from '@/shell/resumeRound';
import { showToastModal } from '@/ui/showToastModal';
import { waitForHole } from './firstHole';
import { after, type Watch } from './Watch';
import { needsHole } from './watchLiveReducer';

const TOAST_DELAY_MS = 2000;
const TOAST_MS = 2000;
export const LOOK_PATIENCE_MS = 6500;
export const ASK_AGAIN_MS = 3000;

function tellOfQueue(watch: Watch) {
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

/** The player's round is this one. */
export function takeRound(watch: Watch, roundAggregate: RoundAggregate) {
  if (watch.hasLeft || isOfSiblingApp(roundAggregate)) return;
  const { state: before, roundId } = watch;
  watch.dispatch({ type: 'EVENT_broadcastRoundAggregateSync', payload: { roundAggregate } });
  if (watch.state.isInGame && !before.isInGame) tellOfQueue(watch);
  const isWaiting = needsHole(before) && roundId === watch.roundId;
  if (needsHole(watch.state) && !isWaiting) void waitForHole(watch);
}

/** Asks the backend for the player's round. */
export async function findRound(watch: Watch) {
  const round = await lookUpRound(watch.userId, LOOK_PATIENCE_MS);
  if (watch.isGone) return;
  if (round) takeRound(watch, round);
  else if (round === undefined) after(watch, ASK_AGAIN_MS, () => void findRound(watch));
}

/** What a hub tells of another round than the known one may be about one that is over. */
export function hearRound(watch: Watch, roundAggregate: RoundAggregate) {
  if (roundAggregate.id === watch.roundId) takeRound(watch, roundAggregate);
  else void findRound(watch);
}

/** The robot is free for the player's round, on whatever course, if the phone answers. */
export async function answerHealthCheck(watch: Watch, roundId: string) {
  // During a start the check may come before the round itself.
  const isStarting = !watch.roundId && roundStart.isBusy;
  if (!isStarting && roundId !== watch.roundId) await findRound(watch);
  if (watch.hasLeft || watch.isGone || !(isStarting || roundId === watch.roundId)) return;
  // On another course nobody needed its picture before.
  if (!watch.state.isInGame) void waitForHole(watch);
  await callHoleHub('ClientAckFirstHoleHealthCheck', (hub) => hub.clientAckFirstHoleHealthCheck());
}

/** The hub answers with where the round stands, and how it ended. A message that was lost is made good by this. */
export async function askForRound({ roundId, hasLeft, userId }: Watch) {
  if (!roundId || hasLeft) return;
  await callHoleHub('ClientAppForeground', (hub) => hub.clientAppForeground(roundId, userId));
}
