import type { HoleHubEvents } from '@/domain/records/hubs';
import { isRoundOver } from '@/shell/roundNews';
import { endWhileAway } from '../roundEnds';
import { announceEnd, leaveCancelled, leaveCompleted, leaveForHome } from './ending';
import { fetchPuttResults, PATIENCE_MS } from './questions';
import { isThisRound, type Round } from './Round';

/** An end that doesn't name this round may be that of the one before. Then only the player's round tells. */
export async function heedEnd(round: Round, leave: (round: Round) => void, namedId?: string | null) {
  const isOver = isThisRound(round, namedId) || (await isRoundOver(round.id, round.userId, PATIENCE_MS));
  if (round.hasLeft) return;
  if (isOver) leave(round);
  else if (isOver === undefined) round.timers.start('askAgain', () => void heedEnd(round, leave));
}

/** The round ended while the player was away. */
export function leaveResumed(round: Round, event: HoleHubEvents['broadcastResumeRoundOver']) {
  const { notice, hasCancelled, isCancelledByServer, hasRoundAggregateError } = endWhileAway(event);
  if (isCancelledByServer) round.isCancelledByServer = true;
  if (notice) announceEnd(round, notice, event.cancelRoundDetails?.cancelRoundReason);
  else if (round.state.isCancelling) leaveCancelled(round);
  else if (hasCancelled) leaveCancelled(round, hasRoundAggregateError);
  else void leaveOver(round);
}

/** The round is over, and nobody tells how. One that ended before its first putt has no results. */
export async function leaveOver(round: Round) {
  const mayBeUnplayed = !round.end && !round.isMatch && !round.state.puttResults.length;
  const isUnplayed = mayBeUnplayed && (await fetchPuttResults(round))?.length === 0;
  if (round.state.isCancelling) leaveCancelled(round);
  else if (isUnplayed) leaveForHome(round);
  else leaveCompleted(round);
}
