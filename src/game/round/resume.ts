import type { HoleHubEvents } from '@/domain/records/hubs';
import type { PuttResult, RoundAggregate } from '@/domain/records/round';
import { holeConnectionId } from '@/realtime/callHoleHub';
import { isWatching } from '@/shell/roundNews';
import { GameScreenStateEnum } from './gameState';
import { joinPlayingGroup, startHoleTime } from './holeGroups';
import { askOpponentTimeLeft, askPlayingStatus, dropMove } from './moves';
import { doubtPutt } from './putting';
import { askAgainLater, askWhereItStands } from './questions';
import { isPlayed, playerAtRobot, type Round } from './Round';
import { heedEnd, leaveOver } from './unseenEnd';

/** Brings the rest of what is known up to the newest aggregate. */
function learnFrom(round: Round, aggregate: RoundAggregate) {
  const { holeQueue, results } = aggregate;
  // The latest result may be newer still.
  const isNewer = ({ holeId }: PuttResult) => !results?.some((result) => result.holeId === holeId);
  const puttResults = [...(results ?? []), ...round.state.puttResults.filter(isNewer)];
  round.dispatch({ type: 'SET_puttResults', payload: puttResults });

  const hole = playerAtRobot(aggregate, round.userId)?.hole;
  const isHoleOver = !!hole && isPlayed(round, hole.id);
  if (isHoleOver) doubtPutt(round, hole.id);
  const nextHole = holeQueue?.hole ?? (isHoleOver ? undefined : hole);
  if (holeQueue) round.hadHoleQueue = true;
  if (nextHole) round.dispatch({ type: 'SET_previewHole', payload: nextHole });
  else if (!isWatching(aggregate)) askAgainLater(round);
}

/** A new connection is in no group, and what was asked over the one before may be lost. */
async function takePlaceAgain(round: Round) {
  const { status, roundAggregate, currentHoleMetadata } = round.state;
  round.connectionId = holeConnectionId();
  if (status === GameScreenStateEnum.HolePreview) {
    return askPlayingStatus(round, round.lastPreviewHoleId ?? '');
  }
  if (status === GameScreenStateEnum.Spectating) {
    return askOpponentTimeLeft(round, currentHoleMetadata?.id ?? '');
  }
  const robotPlayer = playerAtRobot(roundAggregate, round.userId);
  const holeId = robotPlayer?.hole?.id;
  if (!holeId) return;
  const isOver = isPlayed(round, holeId);
  // One that is yet to be entered is joined then.
  if (!isOver && !round.enteredHoles.has(holeId)) return;
  await joinPlayingGroup(round, robotPlayer);
  // A countdown starts it at its end.
  if (!isOver && !round.state.roundStartCountDownOverlayVisible) await startHoleTime(round, robotPlayer);
}

/** An answer to the question where the round stands. It may have crossed with later news, which then counts. */
export function takeAnswer(round: Round, told: RoundAggregate) {
  if (told.id !== round.id) return void heedEnd(round, leaveOver);
  const hasPlace = told.holeQueue || playerAtRobot(told, round.userId)?.hole || isWatching(told);
  // A match may stand between two turns; a solo round has nothing to go on with.
  if (!hasPlace && !round.isMatch) return void askAgainLater(round);
  round.dispatch({ type: 'EVENT_checkStateRoundAggregateUpdate', payload: { roundAggregate: told } });
  learnFrom(round, round.state.roundAggregate ?? told);
  if (round.connectionId !== holeConnectionId()) void takePlaceAgain(round);
}

export function hearWhereItStands(
  round: Round,
  { course, roundAggregate }: HoleHubEvents['broadcastResumeRoundWithCourse'],
) {
  if (course && roundAggregate?.round) takeAnswer(round, roundAggregate);
  else askAgainLater(round);
}

export function changeNetwork(round: Round) {
  if (round.state.hasPutted) askWhereItStands(round);
}

export function goToBackground(round: Round) {
  round.timers.clear(
    'askAgain',
    'prepText',
    'watchedResult',
    'channelLock',
    'initFallback',
    'news',
    'resuming',
    'puttSound',
    'resultSound',
  );
  dropMove(round);
  round.timesAway += 1;
  round.dispatch({ type: 'EVENT_onBackground' });
  round.webRtc.toggleAllAudioTracks(false);
}

/** What began while nobody saw it begins anew, also where the whole game opened meanwhile. */
export function comeBack(round: Round) {
  round.isResuming = true;
  round.alertsUpNext = false;
  round.enteredHoles.clear();
  round.spectatedTurns.clear();
  round.dispatch({ type: 'EVENT_onForeground' });
}
