import { serverTextDictAtom } from '@/domain/atoms/app';
import { appStore } from '@/domain/atoms/appStore';
import { videoStatsForIndicatorAtom } from '@/domain/atoms/realtime';
import type { HoleHubEvents, PuttRequest } from '@/domain/records/hubs';
import type { MultiplayerHoleResult, PuttResult, RobotPlayer } from '@/domain/records/round';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { getRandomNumber } from '@/domain/utils/numbers';
import { appState } from '@/platform/appState';
import { callHoleHub, currentHoleHub, holeConnectionId, isHoleHubConnected } from '@/realtime/callHoleHub';
import { AnalyticEventName } from '@/services/AnalyticEventName';
import { StorageHelper } from '@/services/storage';
import { trackEvent } from '@/services/useTrackAnalyticEvent';
import { CONFETTI_ANIMATIONS_COUNT } from '@/ui/ConfettiAnimationOverlay';
import { GetRandomSound, type Sound, SoundCategories, Sounds } from '@/ui/Sounds';
import { feesOf, paymentOf } from '../resultParams';
import { holdChannel, lockShownChannel } from './channelLock';
import { addPuttResult } from './gameReducer';
import { GameScreenStateEnum, PuttResultType, RobotMessageType } from './gameState';
import { groupNameOf } from './holeGroups';
import { isFirstHole, isPlayed, type Round } from './Round';
import { stopSpeedAim } from './speedAim';

const STROKE_HEARD_AFTER_MS = 350;
const ROBOT_MOVE_MS = 1200;
/** Less than any connection takes to be lost and made anew. */
const CLOCK_TOLERANCE_MS = 1500;
/** Its strokes are heard over its own microphone. */
const ROBOT_WITHOUT_PUTT_SOUND = 'e643bf0a-9d6d-4648-8cd2-3890c34bc68a';

const robotPlayerOf = ({ state }: Round) => state.roundAggregate?.robotPlayer;

function trackPlayed(round: Round) {
  const { courses, roundAggregate } = round.params;
  const course = courses.length === 1 ? courses[0] : undefined;
  const payment = paymentOf(round);
  return trackEvent(AnalyticEventName.Round_Played, {
    roundId: round.id,
    tournamentId: roundAggregate.tournamentId ?? '',
    ...(course && {
      courseId: course.id,
      courseName: course.displayName,
      courseAttributes: (course.courseAttributes ?? []).join(','),
    }),
    hasLiveHost: course?.hasLiveHost ? 1 : 0,
    isFreePlayRound: payment.isFreePlayRound ? 1 : 0,
    isTokenRound: payment.isTokenRound ? 1 : 0,
    tokenAmountPaid: payment.tokenAmountPaid,
    numberOfPutts: round.numberOfPutts,
    ...feesOf(round),
  });
}

function schedulePuttSound(round: Round, extraMs = 0) {
  const [stats] = Object.values(appStore.get(videoStatsForIndicatorAtom));
  const latencyMs = stats?.getTotalLatency() ?? 0;
  const play = () => appState.current() === 'active' && round.playSound(GetRandomSound(SoundCategories.Putt));
  round.timers.start('puttSound', play, latencyMs + STROKE_HEARD_AFTER_MS + extraMs);
}

const requestOf = (round: Round, { playerId, roundId, hole, robotId }: RobotPlayer) => ({
  playerId,
  roundId,
  courseId: hole?.courseId,
  holeId: hole?.id,
  robotId,
  direction: round.direction,
  force: round.currentForce,
  holeNumber: hole?.holeNumber,
});

async function sendPutt(round: Round, groupName: string, request: PuttRequest) {
  const connectionId = holeConnectionId();
  const heldBy = isHoleHubConnected() ? undefined : currentHoleHub();
  const { holeEndsAt } = round;
  const notedAt = Date.now();
  round.unheardPutt = undefined;
  const isSent = await callHoleHub('ClientPutt', (hub) => hub.clientPutt(groupName, request));
  if (heldBy || !isSent) {
    round.unheardPutt = { groupName, request, connectionId, heldBy, holeEndsAt, notedAt };
  }
  return isSent;
}

/** A hub that comes back sends by itself what it holds. What another one held in its place is lost. */
export function trustHeldPutt(round: Round) {
  if (round.unheardPutt?.heldBy === currentHoleHub()) round.unheardPutt = undefined;
}

/** A hole without a result may still have its ball on the way. Its clock tells, which a putt stops. */
export function doubtPutt({ unheardPutt }: Round, holeId: string) {
  const isNewConnection = unheardPutt?.connectionId !== holeConnectionId();
  if (unheardPutt?.request.holeId === holeId && isNewConnection) unheardPutt.isMissing = true;
}

export function takeTimeLeft(round: Round, remainingMilliseconds: number) {
  round.holeEndsAt = Date.now() + remainingMilliseconds;
  round.dispatch({
    type: 'EVENT_broadcastHoleTimeLeft',
    payload: { secondsLeft: remainingMilliseconds / 1000 },
  });

  const { unheardPutt, state, end, holeEndsAt } = round;
  if (!unheardPutt?.isMissing || end) return;
  const { groupName, request, notedAt } = unheardPutt;
  // Two words in a row say nothing of the time between them.
  if (Date.now() - notedAt < CLOCK_TOLERANCE_MS) return;
  const hasRunOn = Math.abs(holeEndsAt - (unheardPutt.holeEndsAt ?? 0)) < CLOCK_TOLERANCE_MS;
  const isOver = state.puttResults.some(({ holeId }) => holeId === request.holeId);
  if (hasRunOn && !isOver && groupName === groupNameOf(state.roundAggregate)) {
    sendPutt(round, groupName, request);
  }
  // Nothing was told of this hole's time before the putt: the next word is compared with this one.
  Object.assign(unheardPutt, { holeEndsAt, notedAt: Date.now() });
}

export async function putt(round: Round, caller: 'byUser' | 'byTimeout') {
  const robotPlayer = robotPlayerOf(round);
  if (!robotPlayer?.hole || !isOnScreen(round, robotPlayer.hole.id)) return;
  // A second tap is faster than the controls disappear, and the end of the time may cross with the first. Only the
  // backend's call repeats a putt, and only one that never arrived.
  const mayRepeat = caller === 'byTimeout' && round.unheardPutt;
  if (isPlayed(round, robotPlayer.hole.id) && !mayRepeat) return;
  round.numberOfPutts += 1;
  if (!round.currentForce || round.currentForce < round.notices.forceMinimum || round.end) return;

  const request = requestOf(round, robotPlayer);
  const groupName = groupNameOf(round.state.roundAggregate);
  round.puttedHoles.add(robotPlayer.hole.id);
  stopSpeedAim(round);
  round.dispatch({ type: 'EVENT_onPutt' });
  // Not behind the answer: by then the app may be away, or the result there.
  lockShownChannel(round);
  const isSent = await sendPutt(round, groupName, request);
  if (isSent && round.shouldRenderPuttTutorial) StorageHelper.disablePuttTutorial();

  round.timers.clear('puttSound');
  if (robotPlayer.robotId !== ROBOT_WITHOUT_PUTT_SOUND) {
    const isRobotOnItsWay = !round.isYMoveComplete && !round.state.puttStarted;
    schedulePuttSound(round, isRobotOnItsWay ? ROBOT_MOVE_MS : 0);
  }
  if (isFirstHole(round, robotPlayer.hole)) trackPlayed(round);
}

export function hearRobot(round: Round, message: string) {
  if (message === RobotMessageType.YMoveComplete) round.isYMoveComplete = true;
  if (message !== RobotMessageType.PuttStarted) return;
  round.dispatch({ type: 'SET_puttStarted', payload: true });
  if (round.timers.isRunning('puttSound')) schedulePuttSound(round);
}

export function takeForce(round: Round, force: number) {
  const { status, hasPutted, showPuttResult } = round.state;
  // The rival's is none of the player's, and a robot that resets after a putt has nothing for this hole any more.
  if (!(force > 0) || status === GameScreenStateEnum.Spectating || hasPutted || showPuttResult) return;
  // Repeated, it moves no gauge, and the player may have set another one since.
  if (force !== round.state.currentForceValueAfterReset) round.currentForce = force;
  round.dispatch({
    type: 'EVENT_broadcastCurrentPutterForce',
    payload: { currentForceValueAfterReset: force },
  });
}

/** The hole's time has run out: what was aimed at is putted. */
export function decideAtTimeout(round: Round) {
  const holeId = robotPlayerOf(round)?.hole?.id;
  if (!holeId) return;
  if (round.currentForce < round.notices.forceMinimum) {
    callHoleHub('ClientAgreeToHoleTimeout', (hub) => hub.clientAgreeToHoleTimeout(holeId));
  } else {
    round.isYMoveComplete = false;
    putt(round, 'byTimeout');
  }
}

const RESULT_SOUNDS: { readonly [Type in PuttResultType]?: Sound } = {
  [PuttResultType.SwitchTriggered]: Sounds.GoalTada,
  [PuttResultType.TimedOut]: Sounds.Timeout,
};

export const watchResult = (round: Round) =>
  round.timers.start('watchedResult', () => round.dispatch({ type: 'SET_hasWatchedResult', payload: true }));

/** The hub repeats what it believes unheard: by then another hole may be up, or another player's turn. */
const isOnScreen = ({ state: { currentHoleMetadata } }: Round, holeId: string | null | undefined) =>
  !currentHoleMetadata || currentHoleMetadata.id === holeId;

export function showPuttResult(round: Round, puttResult: PuttResult) {
  const { resultType, holeId } = puttResult;
  const { puttResults, status, showPuttResult: showsResult } = round.state;
  const known = puttResults.find((result) => result.holeId === holeId);
  const isShown = showsResult && known?.resultType === resultType && known?.points === puttResult.points;
  // In a match the opponent plays the same hole next.
  if (!isOnScreen(round, holeId) || isShown || (known && status !== GameScreenStateEnum.Playing)) {
    round.dispatch({ type: 'SET_puttResults', payload: addPuttResult(puttResults, puttResult) });
    return;
  }
  let puttResultText = puttResult.resultMessageArray ?? [];
  if (resultType === PuttResultType.TimedOut && round.currentForce < round.notices.forceMinimum) {
    const texts = appStore.get(serverTextDictAtom);
    if (!puttResultText.length) {
      puttResultText = [
        texts[ServerTextKey.PUTT_RESULT_LOW_POWER_LINE1],
        `${texts[ServerTextKey.PUTT_RESULT_LOW_POWER_LINE2]}!`,
      ];
    }
    const hole = round.state.currentHoleMetadata;
    if (hole && isFirstHole(round, hole)) trackPlayed(round);
  }
  round.notice({ confettiIndex: getRandomNumber(0, CONFETTI_ANIMATIONS_COUNT - 1) });
  round.dispatch({ type: 'EVENT_broadcastPuttCompleted', payload: { puttResult, puttResultText } });

  const sound = RESULT_SOUNDS[resultType ?? PuttResultType.Unknown] ?? Sounds.FailureMedium;
  const play = () => appState.current() === 'active' && round.playSound(sound);
  // The cheers wait for the ball to drop.
  if (sound === Sounds.GoalTada) round.timers.start('resultSound', play);
  else play();

  watchResult(round);
  holdChannel(round);
}

function countOpponentResult({ state, dispatch }: Round, added: MultiplayerHoleResult) {
  const { roundAggregate } = state;
  const results = roundAggregate?.multiplayerHoleResults ?? [];
  const isKnown = results.some(({ userId, holeId }) => userId === added.userId && holeId === added.holeId);
  if (!roundAggregate || isKnown) return;
  const payload = { ...roundAggregate, multiplayerHoleResults: [...results, added] };
  dispatch({ type: 'SET_roundAggregate', payload });
}

export function showOpponentResult(round: Round, multiplayerHoleResult: MultiplayerHoleResult) {
  const { opponentId, state } = round;
  const { userId, holeId } = multiplayerHoleResult;
  if (!opponentId || userId !== opponentId) return;
  if (state.status !== GameScreenStateEnum.Spectating || state.showPuttResult || !isOnScreen(round, holeId)) {
    // Too late to be watched, it counts all the same.
    return countOpponentResult(round, multiplayerHoleResult);
  }
  round.dispatch({ type: 'EVENT_multiplayerHoleResult', payload: { multiplayerHoleResult, opponentId } });
  round.timers.start('prepText', () => round.dispatch({ type: 'SET_showPrepText', payload: true }));
  watchResult(round);
  holdChannel(round);
}

/** The picture stays until the result was seen, as after the player's own putt. */
export function seeOpponentPutt(round: Round) {
  round.dispatch({ type: 'SET_countingDown', payload: false });
  lockShownChannel(round);
}

export function takeBonusBall(round: Round, bonusBall: HoleHubEvents['broadcastCVBallColorBonus']) {
  const { multiplier } = bonusBall;
  if (typeof multiplier === 'number' && multiplier > 0 && multiplier !== 1) {
    round.dispatch({ type: 'SET_bonusBall', payload: bonusBall });
  }
}

export function setForce(round: Round, force: number) {
  round.currentForce = force;
  const groupName = groupNameOf(round.state.roundAggregate);
  callHoleHub('ClientForceStop', (hub) => hub.clientForceStop(groupName, force));
  round.isYMoveComplete = false;
}

/** The controls go with the picture, and come back at the force that they had. */
export function keepForce(round: Round) {
  const { status, currentHoleMetadata } = round.state;
  if (status !== GameScreenStateEnum.Playing || isPlayed(round, currentHoleMetadata?.id ?? '')) return;
  round.dispatch({ type: 'SET_currentForceValueAfterReset', payload: round.currentForce });
}
