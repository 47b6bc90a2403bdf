import { HoleHubEventType as Topic } from '@/domain/AppEventBus';
import { callHoleHub } from '@/realtime/callHoleHub';
import { Guid } from '@/realtime/Guid';
import type { HubOptions } from '@/realtime/useSignalRHub';
import { takeChannels } from './channelLock';
import { announceEnd, cancelledByBackend, completeRound, leaveCancelled } from './ending';
import { askPlayingStatus } from './moves';
import {
  decideAtTimeout,
  hearRobot,
  seeOpponentPutt,
  showOpponentResult,
  showPuttResult,
  takeBonusBall,
  takeForce,
  takeTimeLeft,
} from './putting';
import type { Round } from './Round';
import { askWhereItStands, leaveOver, nextHoleQueueCompleted, resumeOver, resumeRound } from './resume';

/** What the screen does with each message of the hole hub. */
export const holeHubHandlers = (round: Round): NonNullable<HubOptions['subscriptions']> => ({
  // What was said to the connection before is lost, be it the end of the round.
  [Topic.broadcastCallerHubConnected]: () => askWhereItStands(round),
  [Topic.broadcastReadyToPlay]: (roundAggregate) =>
    round.dispatch({ type: 'EVENT_broadcastReadyToPlay', payload: { roundAggregate } }),
  [Topic.broadcastRoundAggregateSync]: (roundAggregate) =>
    round.dispatch({ type: 'EVENT_broadcastRoundAggregateSync', payload: { roundAggregate } }),
  [Topic.broadcastNextHole]: (previewHole) => {
    // A repeated message must not take the hint and the force from the hole that is played by now.
    if (round.isMatch || round.enteredHoles.has(previewHole.id)) return;
    round.dispatch({ type: 'EVENT_broadcastNextHole', payload: { previewHole } });
  },
  [Topic.broadcastHoleTimeLeftV2]: ({ remainingMilliseconds }) => takeTimeLeft(round, remainingMilliseconds),
  [Topic.broadcastMyPlayingStatusV2]: (playingStatus) => round.notice({ playingStatus }),
  [Topic.broadcastNewPlayingStatusAvailable]: () => {
    if (round.lastPreviewHoleId) askPlayingStatus(round, round.lastPreviewHoleId);
  },
  [Topic.broadcastCurrentWebRtcChannelsv2]: ({ channels }) => takeChannels(round, channels),

  [Topic.broadcastAppHealthCheck]: (roundId) => {
    if (roundId !== round.id) return;
    callHoleHub('ClientAcknowledgeAppHealthCheckv2', (hub) =>
      hub.clientAcknowledgeAppHealthCheck(roundId, round.lastPreviewHoleId ?? Guid.Empty),
    );
  },
  [Topic.broadcastFirstHoleQueueHealthCheck]: (roundId) => {
    if (roundId !== round.id) return;
    callHoleHub('ClientAckFirstHoleHealthCheck', (hub) => hub.clientAckFirstHoleHealthCheck());
  },

  [Topic.broadcastResumeRoundWithCourse]: (event) => resumeRound(round, event),
  [Topic.broadcastResumeRoundOver]: (event) => resumeOver(round, event),
  [Topic.broadcastResumeCancelledRoundOver]: () => leaveCancelled(round),
  [Topic.broadcastNextHoleQueueCompleted]: (queue) => nextHoleQueueCompleted(round, queue),

  [Topic.broadcastXPosition]: (direction) => {
    round.direction = direction;
  },
  [Topic.broadcastCurrentPutterForce]: (force) => takeForce(round, force),
  [Topic.broadcastRobotMessage]: (message) => hearRobot(round, message),
  [Topic.broadcastHintWithinRange]: (goalHint) => round.dispatch({ type: 'SET_goalHint', payload: goalHint }),
  [Topic.broadcastCVBallColorBonus]: (bonusBall) => takeBonusBall(round, bonusBall),
  [Topic.broadcastPlayerPutted]: ({ playerId }) => {
    if (round.isMatch && playerId !== round.userId) seeOpponentPutt(round);
  },
  [Topic.broadcastHoleTimeoutPuttDecision]: () => decideAtTimeout(round),
  [Topic.broadcastPuttCompleted]: (result) => showPuttResult(round, result),
  [Topic.broadcastMultiplayerHoleResults]: (result) => showOpponentResult(round, result),

  [Topic.broadcastRoundCompleted]: (event) => completeRound(round, event.round.id),
  [Topic.broadcastNoActiveRound]: () => void leaveOver(round),
  [Topic.broadcastRoundCancelledv2]: (event) => cancelledByBackend(round, event),
  [Topic.broadcastRoundCancelledOnError]: ({ message, cancelRoundReason }) =>
    announceEnd(round, message, cancelRoundReason),
});
