import { randomUUID } from 'node:crypto';
import {
  CancelRoundReasonEnumLocal,
  MediaProviderConnectionStateLocal,
  MediaProviderMediaModeLocal,
  PuttRobotStatusEnum,
  RoundTypeLocal,
  UserCurrencyTypeLocal,
} from '@/domain/LocalEnums';
import type { CoursePricingDTO } from '@/domain/records/course';
import type { PlayingStatus } from '@/domain/records/hubs';
import type { Backend } from '../Backend';
import type { GreenPicture } from '../hole/HoleView';
import type { HubClient } from '../server/Hub';
import { found, Problem } from '../server/router';
import { holesOf, type StoredRound } from '../world/World';
import { pay, refund } from '../world/wallet';
import { greenOf } from './greens';
import { RobotDesk } from './RobotDesk';
import { settleRound } from './settleRound';
import { Turn } from './Turn';

const SECONDS_PER_PLAYER = 40;

const ownerOf = (round: StoredRound) => round.userId ?? round.robotPlayer?.playerId;
export const channelOf = (robotId: string) => `green-${robotId.slice(0, 8)}`;

type Price = Pick<CoursePricingDTO, 'currencyTypeToBeConsumed' | 'currencyAmountToBeConsumed'>;

/** All rounds under way, and the robots they are played with. */
export class Rounds {
  private desks = new Map<string, RobotDesk>();
  private turns = new Map<string, Turn>();
  /** How rounds ended whose players were away, until they are back. */
  private unheardEnds = new Map<
    string,
    { cancelRoundReason: CancelRoundReasonEnumLocal | null; isRefunded: boolean }
  >();

  constructor(private readonly backend: Backend) {}

  private desk(robotId: string) {
    const desk = this.desks.get(robotId) ?? new RobotDesk(this.backend, robotId);
    this.desks.set(robotId, desk);
    return desk;
  }

  /** Switched off, a robot leaves everything to pushed messages. */
  setAuto(robotId: string, auto: boolean) {
    const desk = this.desk(robotId);
    if (desk.auto === auto) return;
    desk.auto = auto;
    if (!auto) desk.stop();
    // The hole under way starts over.
    else if (desk.current) desk.current.call();
    else desk.advance();
  }

  private robotOf(courseId: string) {
    const holes = holesOf(this.backend.world, courseId);
    const { world } = this.backend;
    const robot = Object.values(world.robots).find((one) => one.holes?.includes(holes[0]?.id ?? ''));
    return robot?.id ?? world.courses[courseId]?.watchCameras?.[0]?.robotId ?? courseId;
  }

  activeOf(userId: string) {
    return Object.values(this.backend.world.rounds).find(
      (round) => !round.isOver && ownerOf(round) === userId,
    );
  }

  queueLength(courseId: string) {
    const strangers = this.backend.world.courseCrowds[courseId]?.queued ?? 0;
    return strangers + this.desk(this.robotOf(courseId)).waiting.length;
  }

  start(userId: string, courseId: string, tournamentId: string, price?: Price | null) {
    const { world, clock } = this.backend;
    const course = found(world.courses[courseId], 'course');
    if (this.activeOf(userId)) {
      throw new Problem(400, 'You are already playing a round.', 'RoundsController-StartRound-E02');
    }
    const isStaff = world.users[userId]?.userRoles?.includes('Internal');
    if ((course.isMaintenanceMode || course.isLocked) && !isStaff) {
      throw new Problem(400, 'This course is closed right now.');
    }
    if ((course.minimumLevelRequired ?? 0) > (world.dataStates[userId]?.userLevel ?? 1)) {
      throw new Problem(400, `Reach level ${course.minimumLevelRequired} to play this course.`);
    }
    const fee = price ?? course.coursePricingDTO;
    const currency = fee?.currencyTypeToBeConsumed ?? UserCurrencyTypeLocal.Unknown;
    const amount = fee?.currencyAmountToBeConsumed ?? 0;
    pay(world, userId, currency, amount);

    const id = randomUUID();
    const round: StoredRound = {
      id,
      userId,
      startedDate: clock.iso(),
      updatedDate: clock.stamp(),
      round: {
        id,
        courseId,
        roundType: RoundTypeLocal.Solo,
        appName: 'VurezoVozo',
        currencyTypePaidWith: currency,
        currencyAmountPaid: amount,
        roundFees: [{ currencyType: currency, source: 0, amount }],
        courseAttributes: course.courseAttributes,
      },
      robotViewers: [],
      results: [],
      multiplayerHoleResults: [],
      tournamentId,
    };
    world.rounds[id] = round;
    const desk = this.desk(this.robotOf(courseId));
    const turn = new Turn(this.backend, desk, round, userId);
    this.turns.set(id, turn);
    desk.join(turn, world.courseCrowds[courseId]?.queued ?? 0);
    turn.showQueue(turn.firstHole, false);
    if (desk.auto) {
      this.backend.hubs.connection.toUser(userId, 'BroadcastPlayerQueuedForFirstHole', round);
      this.backend.hubs.hole.toUser(userId, 'BroadcastCurrentWebRtcChannelsv2', this.channels(desk.robotId));
      desk.advance();
    }
    return round;
  }

  joinFastLane(userId: string, roundId: string) {
    const turn = this.turns.get(roundId);
    if (!turn || turn.userId !== userId) throw new Problem(404, 'There is no such round.');
    const course = this.backend.world.courses[turn.round.round?.courseId ?? ''];
    const fee = course?.priorityQueueFee ?? 0;
    pay(this.backend.world, userId, UserCurrencyTypeLocal.Tokens, fee, 'RoundsController-JoinFastLane-E402');
    turn.desk.moveToFront(turn);
  }

  complete(turn: Turn) {
    settleRound(this.backend, turn.round, turn.userId);
    const message = 'Round complete!';
    this.end(turn, null, false, () =>
      turn.tell('BroadcastRoundCompleted', { round: turn.round.round, message }),
    );
  }

  cancel(turn: Turn, cancelRoundReason: CancelRoundReasonEnumLocal, cancelledByUserId: string | null = null) {
    const { round } = turn.round;
    const { GameMenuCancel, WatchCamQueueUserCancel, AutoCancelFirstHole } = CancelRoundReasonEnumLocal;
    const isByPlayer = cancelRoundReason === GameMenuCancel || cancelRoundReason === WatchCamQueueUserCancel;
    const isRefunded = turn.isRefundable || !isByPlayer;
    if (isRefunded) {
      const currency = round?.currencyTypePaidWith ?? UserCurrencyTypeLocal.Unknown;
      refund(this.backend.world, turn.userId, currency, round?.currencyAmountPaid ?? 0);
    }
    this.end(turn, cancelRoundReason, isRefunded, () => {
      const details = { cancelRoundReason, cancelledByUserId };
      if (cancelRoundReason === AutoCancelFirstHole) {
        turn.tell('BroadcastResumeRoundOver', { cancelRoundDetails: details, isRefunded });
      } else if (isByPlayer || cancelledByUserId)
        turn.tell('BroadcastRoundCancelledv2', turn.round.id, details);
      else {
        const message = 'The robot needs a break. Your round was cancelled.';
        turn.tell('BroadcastRoundCancelledOnErrorv2', message, cancelRoundReason, turn.round.id);
      }
    });
  }

  private end(
    turn: Turn,
    cancelRoundReason: CancelRoundReasonEnumLocal | null,
    isRefunded: boolean,
    announce: () => void,
  ) {
    turn.stop();
    turn.round.isOver = true;
    turn.round.holeQueue = null;
    turn.round.robotPlayer = null;
    turn.round.robotViewers = [];
    turn.round.updatedDate = this.backend.clock.stamp();
    this.turns.delete(turn.round.id);
    if (this.backend.hubs.hole.hasUser(turn.userId)) announce();
    else this.unheardEnds.set(turn.userId, { cancelRoundReason, isRefunded });
    const { desk } = turn;
    if (desk.current === turn) desk.setStatus(PuttRobotStatusEnum.Ready);
    desk.leave(turn);
  }

  /** The round that a client plays by itself; none while its robot is switched off. */
  playedBy(userId: string) {
    const turn = this.turns.get(this.activeOf(userId)?.id ?? '');
    return turn?.desk.auto ? turn : undefined;
  }

  /** Tells a client that came back where its round stands. */
  tellState(client: HubClient, asked = false) {
    const round = this.activeOf(client.userId);
    const end = this.unheardEnds.get(client.userId);
    if (round) {
      const courseId = round.round?.courseId ?? '';
      const robotId = this.robotOf(courseId);
      if (!this.desk(robotId).auto) return;
      client.send('BroadcastCurrentWebRtcChannelsv2', this.channels(robotId));
      const course = this.backend.world.courses[courseId];
      client.send('BroadcastResumeRoundWithCourse', { course, roundAggregate: round });
    } else if (end) {
      this.unheardEnds.delete(client.userId);
      const { cancelRoundReason, isRefunded } = end;
      const cancelRoundDetails = cancelRoundReason === null ? null : { cancelRoundReason };
      client.send('BroadcastResumeRoundOver', { cancelRoundDetails, isRefunded });
    } else if (asked) client.send('broadcastNoActiveRound');
  }

  playingStatus(userId: string): PlayingStatus | undefined {
    const turn = this.playedBy(userId);
    if (!turn) return;
    const { desk } = turn;
    const callerPosition = desk.positionOf(turn);
    const player = desk.current && this.backend.world.users[desk.current.userId];
    return {
      callerPosition,
      callerWaitTimeEstimateSeconds: callerPosition ? callerPosition * SECONDS_PER_PLAYER : 4,
      canAdvanceWithPriority: callerPosition > 1,
      priorityQueueLength: 0,
      currentPlayersName: player?.username,
      puttRobot: desk.robot,
    };
  }

  channels(robotId: string) {
    return {
      channels: [
        {
          channel: channelOf(robotId),
          mediaMode: MediaProviderMediaModeLocal.VideoOnly,
          connectionState: MediaProviderConnectionStateLocal.Connect,
        },
      ],
      createdDate: this.backend.clock.stamp(),
    };
  }

  channelsOfHole(holeId: string) {
    const robot = Object.values(this.backend.world.robots).find((one) => one.holes?.includes(holeId));
    return robot && this.channels(robot.id);
  }

  /** What the camera of a video channel sees. */
  look(channel: string): GreenPicture | undefined {
    const { world } = this.backend;
    const robot = Object.values(world.robots).find((one) => channelOf(one.id) === channel);
    if (!robot) return;
    const playing = this.desks.get(robot.id)?.current?.look();
    if (playing) return playing;
    const hole = world.holes[robot.holes?.[0] ?? ''];
    if (!hole) return;
    const courseName = world.courses[hole.courseId ?? '']?.displayName ?? '';
    return { layout: greenOf(hole, courseName), aim: 0, force: 0 };
  }

  reset() {
    for (const desk of this.desks.values()) desk.stop();
    this.desks.clear();
    this.turns.clear();
    this.unheardEnds.clear();
  }
}
