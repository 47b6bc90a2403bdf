import { appStore } from '@/domain/atoms/appStore';
import type { HoleMetadataDTO } from '@/domain/records/course';
import type { RobotViewer } from '@/domain/records/round';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { appState } from '@/platform/appState';
import { haptics } from '@/platform/haptics';
import { callHoleHub, holeConnectionId } from '@/realtime/callHoleHub';
import { activeVideoChannelAtom } from '@/realtime/videoChannels';
import { GetRandomSound, SoundCategories, Sounds } from '@/ui/Sounds';
import { GameScreenStateEnum } from './gameState';
import { joinPlayingGroup, joinPreviewGroup, startHoleTime } from './holeGroups';
import { nextStep } from './nextStep';
import { showOpponentResult, showPuttResult, watchResult } from './putting';
import { fetchPuttResults } from './questions';
import { isPlayed, type Move, playerAtRobot, type Round } from './Round';

const log = new ZbqLogger('GameScreenV3');

const UP_NEXT_VIBRATION_MS = 400;

/** Ends the move under way, whose hole or turn may then be entered again. */
export function dropMove(round: Round) {
  round.move?.undo?.();
  round.move = undefined;
}

function beginMove(round: Round, move: Move) {
  dropMove(round);
  round.move = move;
  round.connectionId = holeConnectionId();
  return {
    isDropped: () => round.move !== move,
    arriveAt(status: GameScreenStateEnum) {
      round.move = undefined;
      round.dispatch({ type: 'SET_status', payload: status });
    },
  };
}

export function askPlayingStatus(round: Round, holeId: string) {
  const { id, userId } = round;
  return callHoleHub('ClientGetMyPlayingStatusV4', (hub) =>
    hub.clientGetMyPlayingStatus({ holeId, roundId: id, userId }),
  );
}

export const askOpponentTimeLeft = ({ id, userId }: Round, holeId: string) =>
  callHoleHub('ClientCheckAndSendOpponentTimeLeft', (hub) =>
    hub.clientCheckAndSendOpponentTimeLeft(id, holeId, userId),
  );

async function moveToHolePreview(round: Round, hole: HoleMetadataDTO) {
  const to = `preview of ${hole.id}`;
  if (round.move?.to === to) return;
  const move = beginMove(round, { to });
  round.timers.clear('initFallback');
  round.webRtc.toggleAllAudioTracks(false);
  joinPreviewGroup(round, hole.id);
  await askPlayingStatus(round, hole.id);
  if (move.isDropped()) return;
  round.dispatch({ type: 'EVENT_moveToHolePreview' });
  move.arriveAt(GameScreenStateEnum.HolePreview);
}

function alertUpNext(round: Round) {
  if (round.alertsUpNext) {
    haptics.vibrate(UP_NEXT_VIBRATION_MS);
    if (appState.current() === 'active') {
      round.playSound(Sounds.Alert);
      round.playSound(GetRandomSound(SoundCategories.UpNext));
    }
  }
  round.alertsUpNext = true;
}

const findHole = ({ params }: Round, holeId: string | null | undefined) =>
  params.matchHoleMetaData.find(({ id }) => id === holeId);

async function moveToPlaying(round: Round) {
  const { roundAggregate } = round.state;
  const robotPlayer = playerAtRobot(roundAggregate, round.userId);
  const hole = robotPlayer?.hole;
  if (!hole || round.enteredHoles.has(hole.id)) return;
  const move = beginMove(round, { to: `play ${hole.id}`, undo: () => round.enteredHoles.delete(hole.id) });
  round.enteredHoles.add(hole.id);

  alertUpNext(round);
  round.webRtc.toggleAllAudioTracks(true);
  round.timers.clear('prepText', 'watchedResult', 'initFallback', 'askAgain');
  round.direction = 0;

  const hasResult = roundAggregate?.multiplayerHoleResults?.some(({ holeId }) => holeId === hole.id);
  const isCountdownDue = (!round.isResuming || round.hadHoleQueue) && !hasResult;
  round.notice({
    forceMinimum: robotPlayer.minForce ?? 0,
    hasBonusBallAnimated: round.isResuming && round.notices.hasBonusBallAnimated,
  });
  round.isResuming = false;
  round.hadHoleQueue = false;
  round.dispatch({
    type: 'EVENT_moveToPlaying',
    payload: {
      currentHoleMetadata: findHole(round, hole.id) ?? hole,
      _shouldShowCountDown: isCountdownDue,
      secondsLeft: robotPlayer.timeoutSeconds,
    },
  });
  // Where the controls start from, too: what the player sees is what is putted with.
  round.currentForce = Math.max(0, round.state.currentForceValueAfterReset);

  await joinPlayingGroup(round, robotPlayer);
  if (move.isDropped()) return;
  if (!isCountdownDue) await startHoleTime(round, robotPlayer, move.isDropped);
  if (!move.isDropped()) move.arriveAt(GameScreenStateEnum.Playing);
}

/** The countdown before a hole has ended. */
export async function allSetToPlayForUser(round: Round) {
  const robotPlayer = round.state.roundAggregate?.robotPlayer;
  round.dispatch({ type: 'SET_roundStartCountDownOverlayVisible', payload: false });
  round.isResuming = false;
  if (round.state.holeTimerStarted) round.dispatch({ type: 'SET_holeTimerStarted', payload: false });
  if (robotPlayer) await startHoleTime(round, robotPlayer);
}

async function moveToSpectating(round: Round, { holeId }: RobotViewer) {
  const playerId = round.state.roundAggregate?.currentPlayerDTO?.id;
  if (!holeId || !playerId) return log.error('nobody to watch', { holeId, playerId });
  const turn = `${holeId} ${playerId}`;
  if (round.spectatedTurns.has(turn)) return;
  const move = beginMove(round, { to: `watch ${turn}`, undo: () => round.spectatedTurns.delete(turn) });
  round.spectatedTurns.add(turn);

  round.timers.clear('initFallback', 'prepText', 'watchedResult', 'askAgain');
  // The player's own clock says nothing of the rival's, which the hub tells next.
  round.dispatch({ type: 'SET_countingDown', payload: false });
  round.dispatch({ type: 'SET_secondsLeft', payload: 0 });
  round.alertsUpNext = true;
  round.webRtc.toggleAllAudioTracks(true);
  await askOpponentTimeLeft(round, holeId);
  if (move.isDropped()) return;
  round.isResuming = false;
  round.dispatch({
    type: 'EVENT_moveToSpectating',
    payload: { currentHoleMetadata: findHole(round, holeId) },
  });
  move.arriveAt(GameScreenStateEnum.Spectating);
}

/** A score has no words, and the hub's answers may lack results. Without one the round goes on all the same. */
async function findResult(round: Round) {
  const holeId = round.state.currentHoleMetadata?.id;
  watchResult(round);
  const result = (await fetchPuttResults(round))?.find((one) => one.holeId === holeId);
  if (result && !round.hasLeft) showPuttResult(round, result);
}

/** What ends the turn on the screen, if that is over and the message of its result was lost. */
function lostResult(round: Round) {
  const { state, timers, move, userId, opponentId, enteredHoles } = round;
  const { status, hasWatchedResult, currentHoleMetadata, puttResults, roundAggregate } = state;
  if (hasWatchedResult || !roundAggregate || move || timers.isRunning('watchedResult')) return;
  const isOfHole = ({ holeId }: { holeId?: string | null }) => holeId === currentHoleMetadata?.id;
  const scoreOf = (playerId: string | null | undefined) =>
    roundAggregate.multiplayerHoleResults?.find((result) => isOfHole(result) && result.userId === playerId);
  if (status === GameScreenStateEnum.Spectating) {
    const result = scoreOf(opponentId);
    return result && (() => showOpponentResult(round, result));
  }
  if (status !== GameScreenStateEnum.Playing) return;
  const result = [...puttResults, ...(roundAggregate.results ?? [])].find(isOfHole);
  if (result) return () => showPuttResult(round, result);
  if (scoreOf(userId)) return () => void findResult(round);
  const nextHole = roundAggregate.holeQueue?.hole ?? playerAtRobot(roundAggregate, userId)?.hole;
  if (!nextHole || enteredHoles.has(nextHole.id) || isPlayed(round, nextHole.id)) return;
  // It may be named while the ball still rolls.
  return () => (timers.isRunning('channelLock') ? goOn(round) : void findResult(round));
}

/** The hub names the next hole of a solo round. In a match the players take turns, and each has holes of his own left. */
const previewHoleOf = (round: Round) =>
  (round.isMatch && round.params.matchHoleMetaData.find(({ id }) => !isPlayed(round, id))) ||
  round.state.previewHole;

/** Goes on to whatever the round is ready for. Asked whenever something has changed that this depends on. */
export function goOn(round: Round) {
  const { state, isMatch, userId } = round;
  const previewHole = previewHoleOf(round);
  if (previewHole) round.lastPreviewHoleId = previewHole.id;
  if (round.end) return;
  if (lostResult(round) && !round.timers.isRunning('lostResult')) {
    // Mostly its message is just behind.
    round.timers.start('lostResult', () => lostResult(round)?.());
  }

  const isVideoConnected = !!appStore.get(activeVideoChannelAtom);
  const next = nextStep({
    ...state,
    previewHole,
    previewedHoleId: round.previewedHoleId,
    isMatch,
    userId,
    isVideoConnected,
    isPlayed: (holeId) => isPlayed(round, holeId),
  });
  if (next.to === 'play') moveToPlaying(round);
  else if (next.to === 'watch') moveToSpectating(round, next.viewer);
  else if (next.to === 'preview') moveToHolePreview(round, next.hole);
  else if (state.status === GameScreenStateEnum.Init && !isVideoConnected) {
    round.timers.start('initFallback', () => round.dispatch({ type: 'SET_showInitFallback', payload: true }));
  }
}
