import { HoleHubEventType as Topic } from '@/domain/AppEventBus';
import type { PuttResult } from '@/domain/records/round';
import { isNullOrEmptyGuid } from '@/domain/utils/validation';
import { callHoleHub } from '@/realtime/callHoleHub';
import { Guid } from '@/realtime/Guid';
import type { HubOptions } from '@/realtime/useSignalRHub';
import { takeChannels } from './channelLock';
import {
  announceEnd,
  cancelledByBackend,
  completeRound,
  hasOpponentResigned,
  leaveCancelled,
} from './ending';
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
  trustHeldPutt,
} from './putting';
import { askWhereItStands } from './questions';
import { isThisRound, type Round } from './Round';
import { hearWhereItStands } from './resume';
import { heedEnd, leaveOver, leaveResumed } from './unseenEnd';

/** One that the hub repeats of the round before ends no turn on the same hole. */
const isOfOtherRound = (round: Round, { roundId }: PuttResult) =>
  !isNullOrEmptyGuid(roundId) && !isThisRound(round, roundId);

/** What the screen does with each message of the hole hub. */
export const holeHubHandlers = (round: Round): NonNullable<HubOptions['subscriptions']> => ({
  // What was said to the connection before is lost, be it the end of the round.
  [Topic.broadcastCallerHubConnected]: () => {
    trustHeldPutt(round);
    void askWhereItStands(round);
  },
  // After an absence nothing is known that would tell the round before from this one.
  [Topic.broadcastReadyToPlay]: (roundAggregate) => {
    if (!isThisRound(round, roundAggregate.id)) return;
    round.dispatch({ type: 'EVENT_broadcastReadyToPlay', payload: { roundAggregate } });
  },
  [Topic.broadcastRoundAggregateSync]: (roundAggregate) => {
    if (!isThisRound(round, roundAggregate.id)) return;
    round.dispatch({ type: 'EVENT_broadcastRoundAggregateSync', payload: { roundAggregate } });
  },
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

  [Topic.broadcastResumeRoundWithCourse]: (event) => hearWhereItStands(round, event),
  [Topic.broadcastResumeRoundOver]: (event) => void heedEnd(round, () => leaveResumed(round, event)),
  [Topic.broadcastResumeCancelledRoundOver]: () => void heedEnd(round, () => leaveCancelled(round)),
  [Topic.broadcastNextHoleQueueCompleted]: ({ hole: previewHole }) => {
    round.timers.clear('askAgain');
    if (round.isResuming) round.dispatch({ type: 'EVENT_handleResumeHoleQueued', payload: { previewHole } });
  },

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
  [Topic.broadcastPuttCompleted]: (result) => {
    if (!isOfOtherRound(round, result)) showPuttResult(round, result);
  },
  [Topic.broadcastMultiplayerHoleResults]: (result) => showOpponentResult(round, result),

  [Topic.broadcastRoundCompleted]: (event) => completeRound(round, event.round.id),
  [Topic.broadcastNoActiveRound]: () => void heedEnd(round, leaveOver),
  [Topic.broadcastRoundCancelledv2]: (event) => {
    // A resignation may name the opponent's round.
    const namedId = hasOpponentResigned(round, event) ? round.id : event.roundId;
    void heedEnd(round, () => cancelledByBackend(round, event), namedId);
  },
  [Topic.broadcastRoundCancelledOnError]: ({ message, cancelRoundReason, roundId }) =>
    void heedEnd(round, () => announceEnd(round, message, cancelRoundReason), roundId),
});
