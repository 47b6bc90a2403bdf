import { RobotViewerTypeLocal } from '@/domain/LocalEnums';
import type { HoleHubEvents } from '@/domain/records/hubs';
import type { HoleQueue, RobotPlayer, RoundAggregate } from '@/domain/records/round';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { callHoleHub, holeConnectionId } from '@/realtime/callHoleHub';
import { errorRecord } from '@/services/errorRecord';
import { inTime } from '@/services/inTime';
import { RoundAggregateAPI } from '@/services/RoundAggregateAPI';
import { endWhileAway } from '../roundEnds';
import { announceEnd, leaveCancelled, leaveCompleted, leaveForHome } from './ending';
import { GameScreenStateEnum } from './gameState';
import { joinPlayingGroup } from './holeGroups';
import { askOpponentTimeLeft, askPlayingStatus, dropMove } from './moves';
import { doubtPutt } from './putting';
import { isPlayed, playerAtRobot, type Round } from './Round';

const log = new ZbqLogger('GameScreenV3');

/** What a round waits at most for an answer that others may bring sooner. */
export const PATIENCE_MS = 6500;

/** The hub answers with where the round stands. */
export const askWhereItStands = ({ id, userId }: Round) =>
  callHoleHub('ClientAppForeground', (hub) => hub.clientAppForeground(id, userId));

const askAgainLater = (round: Round) => round.timers.start('afterPutt', () => askWhereItStands(round));

export async function fetchPuttResults(round: Round) {
  try {
    const { data } = await inTime(RoundAggregateAPI.getByRoundAggregateId(round.id), PATIENCE_MS);
    if (data?.results) round.dispatch({ type: 'SET_puttResults', payload: data.results });
    return data?.results;
  } catch (error) {
    log.error('no results of the round', errorRecord(error));
    return undefined;
  }
}

export function handleResumeHoleReady(round: Round, robotPlayer: RobotPlayer, isResuming = false) {
  if (isResuming) round.isResuming = true;
  // On the hole being played its time runs: the player goes back to it at once, without another alert.
  if (round.enteredHoles.delete(robotPlayer.hole?.id ?? '')) round.alertsUpNext = false;
  round.dispatch({
    type: 'EVENT_handleResumeHoleReady',
    payload: { robotPlayer, _isResumingToANewHole: true },
  });
}

export const handleResumeHoleQueued = (round: Round, queue: HoleQueue) =>
  round.dispatch({ type: 'EVENT_handleResumeHoleQueued', payload: { previewHole: queue.hole } });

export function resumeRound(
  round: Round,
  { course, roundAggregate }: HoleHubEvents['broadcastResumeRoundWithCourse'],
) {
  if (course && roundAggregate?.round) return resumeAt(round, roundAggregate);
  log.warn('nothing to resume with');
  askAgainLater(round);
}

export function resumeAt(round: Round, roundAggregate: RoundAggregate) {
  const { results, holeQueue, robotViewers } = roundAggregate;
  const robotPlayer = playerAtRobot(roundAggregate, round.userId);
  round.dispatch({ type: 'SET_puttResults', payload: results ?? [] });
  const isWatching = robotViewers?.some(
    ({ robotViewerType }) => robotViewerType === RobotViewerTypeLocal.Spectating,
  );
  const hasPlace = holeQueue || robotPlayer?.hole || isWatching;
  if (!hasPlace) askAgainLater(round);
  // A match may stand between two turns; a solo round has nothing to go on with.
  if (!hasPlace && !round.isMatch) return log.warn('a round without a place');
  // Leaving for the background has emptied the state, and what follows builds on the aggregate. So does the end of
  // a hole's time, which repeats a putt that never arrived.
  round.dispatch({ type: 'SET_roundAggregate', payload: roundAggregate });

  if (holeQueue) {
    round.hadHoleQueue = true;
    handleResumeHoleQueued(round, holeQueue);
    // What was asked before may have been lost with its connection.
    const isWaiting =
      round.state.status === GameScreenStateEnum.HolePreview && round.statusAskedOver !== holeConnectionId();
    if (isWaiting && round.lastPreviewHoleId) askPlayingStatus(round, round.lastPreviewHoleId);
  } else if (isWatching && round.state.status === GameScreenStateEnum.Spectating) {
    askOpponentTimeLeft(round, round.state.currentHoleMetadata?.id ?? '');
  } else if (robotPlayer?.hole) {
    const { id } = robotPlayer.hole;
    if (!isPlayed(round, id)) {
      // Told twice over one connection, the player is there already.
      const isThere = round.enteredHoles.has(id) && round.enteredOver === holeConnectionId();
      if (!isThere) handleResumeHoleReady(round, robotPlayer, true);
      return;
    }
    if (!results?.some(({ holeId }) => holeId === id)) {
      doubtPutt(round, id);
      // A new hub is in no group, and only the turn's hears that the time is over.
      joinPlayingGroup(round, robotPlayer);
      round.timers.start('resultRefetch', () => fetchPuttResults(round));
    }
    askAgainLater(round);
  }
}

/** The round ended while the player was away. */
export function resumeOver(round: Round, event: HoleHubEvents['broadcastResumeRoundOver']) {
  const { notice, hasCancelled, isCancelledByServer, hasRoundAggregateError } = endWhileAway(event);
  if (isCancelledByServer) round.isCancelledByServer = true;
  if (notice) announceEnd(round, notice, event.cancelRoundDetails?.cancelRoundReason);
  else if (hasCancelled) leaveCancelled(round, hasRoundAggregateError);
  else leaveCompleted(round);
}

/** The round is over, and nobody tells how. One that ended before its first putt has no results. */
export async function leaveOver(round: Round) {
  const mayBeUnplayed = !round.end && !round.isMatch && !round.state.puttResults.length;
  const isUnplayed = mayBeUnplayed && (await fetchPuttResults(round))?.length === 0;
  if (isUnplayed) leaveForHome(round);
  else leaveCompleted(round);
}

export function nextHoleQueueCompleted(round: Round, queue: HoleQueue) {
  round.timers.clear('afterPutt');
  if (round.isResuming) handleResumeHoleQueued(round, queue);
}

export function changeNetwork(round: Round) {
  if (!round.state.hasPutted) return;
  round.dispatch({ type: 'EVENT_onNetworkTypeChange' });
  askWhereItStands(round);
}

/** What began while nobody saw it begins anew, also where the whole game opened meanwhile. */
export function comeBack(round: Round) {
  round.enteredHoles.clear();
  round.spectatedTurns.clear();
  round.dispatch({ type: 'EVENT_onForeground' });
}

export function goToBackground(round: Round) {
  round.timers.clear(
    'afterPutt',
    'prepText',
    'watchedResult',
    'channelLock',
    'initFallback',
    'news',
    'resuming',
  );
  dropMove(round);
  round.timesAway += 1;
  round.isResuming = true;
  round.alertsUpNext = false;
  round.dispatch({ type: 'EVENT_onBackground' });
  round.webRtc.toggleAllAudioTracks(false);
  round.enteredHoles.clear();
  round.spectatedTurns.clear();
}
