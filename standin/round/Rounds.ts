import { randomUUID } from 'node:crypto';
import {
  CancelRoundReasonEnumLocal,
  MediaProviderConnectionStateLocal,
  MediaProviderMediaModeLocal,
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
import { SoloRound } from './SoloRound';
import { settleRound } from './settleRound';

const SECONDS_PER_PLAYER = 40;

const ownerOf = (round: StoredRound) => round.userId ?? round.robotPlayer?.playerId;
export const channelOf = (robotId: string) => `green-${robotId.slice(0, 8)}`;

type Price = Pick<CoursePricingDTO, 'currencyTypeToBeConsumed' | 'currencyAmountToBeConsumed'>;

/** All rounds under way, and the robots they are played with. */
export class Rounds {
  private desks = new Map<string, RobotDesk>();
  private played = new Map<string, SoloRound>();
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

  setAuto(robotId: string, auto: boolean) {
    this.desk(robotId).setAuto(auto);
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
    const { current, waiting } = this.desk(this.robotOf(courseId));
    const isAlone = !current && !waiting.length;
    return isAlone ? (this.backend.world.courseCrowds[courseId]?.queued ?? 0) : waiting.length;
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
    const played = new SoloRound(this.backend, desk, round, userId);
    this.played.set(id, played);
    desk.join(played);
    played.waitFor(played.firstHole);
    if (desk.auto) {
      this.backend.hubs.connection.toUser(userId, 'BroadcastPlayerQueuedForFirstHole', round);
      this.backend.hubs.hole.toUser(userId, 'BroadcastCurrentWebRtcChannelsv2', this.channels(desk.robot.id));
      desk.advance();
    }
    return round;
  }

  joinFastLane(userId: string, roundId: string) {
    const played = this.played.get(roundId);
    if (!played || played.userId !== userId) throw new Problem(404, 'There is no such round.');
    const fee = this.backend.world.courses[played.desk.robot.courseId]?.priorityQueueFee ?? 0;
    pay(this.backend.world, userId, UserCurrencyTypeLocal.Tokens, fee, 'RoundsController-JoinFastLane-E402');
    played.desk.moveToFront(played);
  }

  complete(played: SoloRound) {
    const { round } = played.round;
    settleRound(this.backend, played.round, played.userId);
    this.end(played, null, false, () =>
      played.tell('BroadcastRoundCompleted', { round, message: 'Round complete!' }),
    );
  }

  cancel(
    played: SoloRound,
    cancelRoundReason: CancelRoundReasonEnumLocal,
    cancelledByUserId: string | null = null,
  ) {
    const { id, round } = played.round;
    const { GameMenuCancel, WatchCamQueueUserCancel, AutoCancelFirstHole } = CancelRoundReasonEnumLocal;
    const isByPlayer = cancelRoundReason === GameMenuCancel || cancelRoundReason === WatchCamQueueUserCancel;
    const isRefunded = played.isRefundable || !isByPlayer;
    if (isRefunded) {
      const currency = round?.currencyTypePaidWith ?? UserCurrencyTypeLocal.Unknown;
      refund(this.backend.world, played.userId, currency, round?.currencyAmountPaid ?? 0);
    }
    this.end(played, cancelRoundReason, isRefunded, () => {
      const details = { cancelRoundReason, cancelledByUserId };
      if (cancelRoundReason === AutoCancelFirstHole) {
        played.tell('BroadcastResumeRoundOver', { cancelRoundDetails: details, isRefunded });
      } else if (isByPlayer || cancelledByUserId) {
        played.tell('BroadcastRoundCancelledv2', id, details);
      } else {
        const message = 'The robot needs a break. Your round was cancelled.';
        played.tell('BroadcastRoundCancelledOnErrorv2', message, cancelRoundReason, id);
      }
    });
  }

  private end(
    played: SoloRound,
    cancelRoundReason: CancelRoundReasonEnumLocal | null,
    isRefunded: boolean,
    announce: () => void,
  ) {
    const { round, userId, desk } = played;
    round.isOver = true;
    round.holeQueue = null;
    round.robotPlayer = null;
    round.robotViewers = [];
    round.updatedDate = this.backend.clock.stamp();
    this.played.delete(round.id);
    if (this.backend.hubs.hole.hasUser(userId)) announce();
    else this.unheardEnds.set(userId, { cancelRoundReason, isRefunded });
    desk.leave(played);
  }

  /** The round that a client plays by itself; none while its robot is switched off. */
  playedBy(userId: string) {
    const played = this.played.get(this.activeOf(userId)?.id ?? '');
    return played?.desk.auto ? played : undefined;
  }

  /** The robot that obeys this player now. */
  robotPlayedBy(userId: string) {
    for (const { robot, auto } of this.desks.values()) if (auto && robot.playerId === userId) return robot;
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
    const played = this.playedBy(userId);
    if (!played) return;
    const { desk } = played;
    const callerPosition = desk.positionOf(played);
    const player = this.backend.world.users[desk.robot.playerId ?? ''];
    return {
      callerPosition,
      callerWaitTimeEstimateSeconds: callerPosition ? callerPosition * SECONDS_PER_PLAYER : 4,
      canAdvanceWithPriority: callerPosition > 1,
      priorityQueueLength: 0,
      currentPlayersName: player?.username,
      puttRobot: desk.robot.record,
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
    const playing = this.desks.get(robot.id)?.robot.look();
    if (playing) return playing;
    const hole = world.holes[robot.holes?.[0] ?? ''];
    if (!hole) return;
    const courseName = world.courses[hole.courseId ?? '']?.displayName ?? '';
    return { layout: greenOf(hole, courseName), aim: 0, force: 0 };
  }

  reset() {
    for (const { robot } of this.desks.values()) robot.stop();
    this.desks.clear();
    this.played.clear();
    this.unheardEnds.clear();
  }
}
