import { serverTextDictAtom } from '@/domain/atoms/app';
import { appStore } from '@/domain/atoms/appStore';
import { CancelRoundReasonEnumLocal } from '@/domain/LocalEnums';
import type { HoleHubEvents } from '@/domain/records/hubs';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { capitalizeEachWord } from '@/domain/utils/text';
import { appState } from '@/platform/appState';
import { AnalyticEventName } from '@/services/AnalyticEventName';
import { trackEvent } from '@/services/useTrackAnalyticEvent';
import { Sounds } from '@/ui/Sounds';
import { feesOf } from '../resultParams';
import { isEndedByServer } from '../roundEnds';
import { sendCancel } from '../sendCancel';
import { GameScreenStateEnum } from './gameState';
import { leavePreviousPlayingGroups } from './holeGroups';
import type { Round } from './Round';

/** Happens once, however often the backend repeats itself. */
function leave(round: Round, hasCancelled: boolean, hasRoundAggregateError = false) {
  if (round.hasLeft) return;
  round.hasLeft = true;
  round.openResults(hasCancelled, hasRoundAggregateError);
}

export function leaveCompleted(round: Round) {
  if (round.end === 'cancelled') return;
  const { status, showPuttResult } = round.state;
  const isUnread = showPuttResult && (round.end || round.timers.isRunning('watchedResult'));
  // Whoever asks while the last result is on show hears of the end at once, and reads on all the same.
  if (isUnread && status !== GameScreenStateEnum.Resuming) return completeRound(round, round.id);
  round.end = 'completed';
  leavePreviousPlayingGroups(round);
  leave(round, false);
}

/** Nothing of it can be shown. */
export function leaveForHome(round: Round) {
  if (round.end) return;
  round.end = 'cancelled';
  round.hasLeft = true;
  round.openHome();
}

export function leaveCancelled(round: Round, hasRoundAggregateError = false) {
  if (round.end) return;
  round.end = 'cancelled';
  leave(round, true, hasRoundAggregateError);
}

export function completeRound(round: Round, completedId: string) {
  if (round.end || completedId !== round.id) return;
  leavePreviousPlayingGroups(round);
  round.end = 'completed';
  // An open menu would offer to cancel what is already won.
  round.dispatch({ type: 'EVENT_broadcastRoundCompleted' });
  round.timers.start('roundCompleted', () => leave(round, false));
}

const trackCancelled = (round: Round, reason: CancelRoundReasonEnumLocal | undefined) =>
  trackEvent(AnalyticEventName.Round_Cancelled, {
    roundId: round.id,
    numberOfPutts: round.numberOfPutts,
    cancelReason: reason === undefined ? undefined : CancelRoundReasonEnumLocal[reason],
    ...feesOf(round),
  });

function announce(round: Round, desc: string) {
  // Menu and slopes must not show again behind it.
  round.dispatch({ type: 'SET_gameMenuVisible', payload: false });
  round.dispatch({ type: 'SET_elevationIsVisible', payload: false });
  const title = appStore.get(serverTextDictAtom)[ServerTextKey.WHOOPS];
  round.notice({ announcement: { title, desc } });
}

/** The player reads why, and leaves for the results by the dialog's button. */
export function announceEnd(round: Round, desc: string, reason: CancelRoundReasonEnumLocal | undefined) {
  if (round.end) return;
  round.end = 'cancelled';
  announce(round, desc);
  trackCancelled(round, reason);
}

export function closeAnnouncement(round: Round) {
  round.notice({ announcement: undefined });
  if (round.end === 'cancelled') leave(round, true);
}

/** Anybody else's resignation may be that of the match before. */
export const hasOpponentResigned = (
  { opponentId }: Round,
  { details }: HoleHubEvents['broadcastRoundCancelledv2'],
) =>
  !!opponentId &&
  details.cancelledByUserId === opponentId &&
  details.cancelRoundReason === CancelRoundReasonEnumLocal.OpponentResigned;

export function cancelledByBackend(round: Round, event: HoleHubEvents['broadcastRoundCancelledv2']) {
  if (round.end) return;
  const { cancelRoundReason, cancelledByUserId } = event.details;
  if (
    cancelRoundReason === CancelRoundReasonEnumLocal.OpponentResigned &&
    cancelledByUserId !== round.userId
  ) {
    const texts = appStore.get(serverTextDictAtom);
    const lines = [texts[ServerTextKey.OPPONENT_RESIGNED], texts[ServerTextKey.YOU_WON]];
    round.end = 'completed';
    round.dispatch({
      type: 'EVENT_opponentResigned',
      payload: { puttResultText: lines.map(capitalizeEachWord) },
    });
    round.dispatch({ type: 'SET_gameMenuVisible', payload: false });
    if (appState.current() === 'active') round.playSound(Sounds.FailureMedium);
    round.timers.start('opponentResigned', () => leave(round, false));
  } else if (isEndedByServer(event)) {
    round.isCancelledByServer = true;
    leaveCancelled(round);
  }
}

/** The player's own wish. A round that ends by itself meanwhile keeps that end. */
export async function cancelRound(round: Round, reason: CancelRoundReasonEnumLocal) {
  if (round.end || round.state.isCancelling) return;
  round.dispatch({ type: 'EVENT_userCancelling' });
  trackCancelled(round, reason);
  const { roundAggregate, hasPutted } = round.state;
  const isGivenUp = await sendCancel({
    roundId: round.id,
    roundAggregate,
    hasPutted,
    reason,
    isOver: () => !!round.end || round.hasLeft,
    matchOf: round.isMatch ? round.userId : undefined,
  });
  if (isGivenUp || round.hasHeardOfFailure) return leaveCancelled(round);
  // Its time runs on, so the player goes on with it. The next try leaves whatever comes: there is no other way out.
  round.hasHeardOfFailure = true;
  round.dispatch({ type: 'EVENT_cancelFailed' });
  announce(round, appStore.get(serverTextDictAtom)[ServerTextKey.CONTACT_SUPPORT_TRY_AGAIN]);
}
