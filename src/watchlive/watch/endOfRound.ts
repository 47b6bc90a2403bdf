import { CancelRoundReasonEnumLocal } from '@/domain/LocalEnums';
import type { HoleHubEvents } from '@/domain/records/hubs';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { endWhileAway, isEndedByServer, type RoundEnd } from '@/game/roundEnds';
import { logRefusal } from '@/services/logRefusal';
import { RoundAggregateAPI } from '@/services/RoundAggregateAPI';
import { isRoundOver } from '@/shell/roundNews';
import { closeVideo, leaveForResults } from './leaving';
import { ASK_AGAIN_MS, LOOK_PATIENCE_MS } from './ownRound';
import { after, type Watch } from './Watch';

const log = new ZbqLogger('WatchLiveScreenV2');

/** The player's round has ended. */
function endRound(watch: Watch, end: RoundEnd) {
  const { isInGame, isCancelling, ending } = watch.state;
  if (isCancelling || ending || watch.hasLeft || watch.isGone) return;
  if (!isInGame) {
    watch.dispatch({ type: 'SET_roundAggregate', payload: undefined });
    // Its picture may have been prepared.
    void closeVideo(watch);
  } else if (end.notice) {
    // The menu is of no use any more, and must not show again behind the notice.
    watch.dispatch({ type: 'SET_gameMenuVisible', payload: false });
    watch.dispatch({ type: 'SET_ending', payload: end });
  } else void leaveForResults(watch, end);
}

/** Nobody answered when the turn was called. */
const unanswered = {
  cancelRoundDetails: { cancelRoundReason: CancelRoundReasonEnumLocal.AutoCancelFirstHole },
  isRefunded: false,
};

/** Nobody tells how the round ended. Unless it was played on another phone, its turn went by. */
async function guessEnd({ roundId }: Watch) {
  const round = await RoundAggregateAPI.getByRoundAggregateId(roundId).catch((error) =>
    logRefusal(log, error),
  );
  return round?.data?.results?.length ? { hasCancelled: false } : endWhileAway(unanswered);
}

/** An end that names no round may be that of the round before: only the backend knows. */
async function hearEnd(watch: Watch, end?: RoundEnd) {
  const { roundId } = watch;
  if (!roundId || watch.hasLeft) return;
  watch.toldEnd = end ?? watch.toldEnd;
  const isOver = await isRoundOver(roundId, watch.userId, LOOK_PATIENCE_MS);
  if (watch.isGone || roundId !== watch.roundId) return;
  if (isOver === undefined) return after(watch, ASK_AGAIN_MS, () => void hearEnd(watch));
  if (!isOver) {
    watch.toldEnd = undefined;
    return;
  }
  const guess = watch.toldEnd ?? (await guessEnd(watch));
  // It may have been told meanwhile.
  endRound(watch, watch.toldEnd ?? guess);
}

/** What the hole hub says of the end of a round, of which only the player's own counts. */
export const endHandlers = (watch: Watch) => {
  const cancelled = { hasCancelled: true };
  return {
    HoleHub_broadcastResumeRoundOver: (event: HoleHubEvents['broadcastResumeRoundOver']) =>
      void hearEnd(watch, endWhileAway(event)),
    HoleHub_broadcastResumeCancelledRoundOver: () => void hearEnd(watch, cancelled),
    HoleHub_broadcastNoActiveRound: () => void hearEnd(watch),
    HoleHub_broadcastRoundCompleted: ({ round }: HoleHubEvents['broadcastRoundCompleted']) =>
      round.id === watch.roundId && endRound(watch, { hasCancelled: false }),
    HoleHub_broadcastRoundCancelledv2: (event: HoleHubEvents['broadcastRoundCancelledv2']) =>
      event.roundId === watch.roundId &&
      isEndedByServer(event) &&
      endRound(watch, { ...cancelled, isCancelledByServer: true }),
    HoleHub_broadcastRoundCancelledOnError: ({
      message,
      roundId,
    }: HoleHubEvents['broadcastRoundCancelledOnError']) =>
      roundId === watch.roundId && endRound(watch, { ...cancelled, notice: message }),
  };
};
