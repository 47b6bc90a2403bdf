/*
 * Starts rounds, finds the live one of a player and tells clients how it stands or ended. `start`
 * checks player and course, takes the fee, opens a `SoloRound` and puts it in the line at a
 * robot's desk; the round later reports back through `tellChange` and `close`. Records in
 * `world.rounds` stay after a round is over, while `underWay` holds the playing objects until
 * `close`, under the same round id. A lookup by player therefore finds the open record first and
 * then the object. An ending waits in `ends` until `tellState` hands it to a connection.
 */
import { randomUUID } from 'node:crypto';
import {
  type CancelRoundReasonEnumLocal,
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
import { recordsIn } from '../world/germanRecords';
import { holesOf, type StoredRound } from '../world/World';
import { pay } from '../world/wallet';
import { greenOf } from './greens';
import { type Party, RobotDesk } from './RobotDesk';
import { SoloRound } from './SoloRound';

const SECONDS_PER_PLAYER = 40;

/**
 * A record without a `userId` belongs to whoever stands at the robot in it.
 */
const ownerOf = (round: StoredRound) => round.userId ?? round.robotPlayer?.playerId;
/**
 * `look` finds a robot by comparing this name, so robot ids must differ within their first eight
 * characters.
 */
export const channelOf = (robotId: string) => `green-${robotId.slice(0, 8)}`;

type Price = Pick<CoursePricingDTO, 'currencyTypeToBeConsumed' | 'currencyAmountToBeConsumed'>;

/** What a player's round is part of: a way through the holes, alone or with others. */
export type PlayedRound = Party & {
  /** The robot in whose line it stands. */
  readonly desk?: RobotDesk;
  leave(userId: string, reason: CancelRoundReasonEnumLocal): void;
  answerHealthCheck?(): void;
  stop?(): void;
};
/**
 * A null reason means that the round was played to its end. `announce` tells the player at once;
 * the other two fields are what `tellState` repeats later.
 */
type RoundEnd = {
  cancelRoundReason: CancelRoundReasonEnumLocal | null;
  isRefunded: boolean;
  announce: () => void;
};

/** All rounds under way, and the robots they are played with. */
export class Rounds {
  /**
   * Filled on demand by `desk`. Code that merely looks reads the map directly and so creates no
   * desk.
   */
  private desks = new Map<string, RobotDesk>();
  private readonly underWay = new Map<string, PlayedRound>();
  /** How each player's last round ended, until the next connection was told. */
  private readonly ends = new Map<string, RoundEnd>();

  constructor(private readonly backend: Backend) {}

  /**
   * Gives the same desk for the same robot until `reset`, because the line of players lives in it.
   */
  desk(robotId: string) {
    const desk = this.desks.get(robotId) ?? new RobotDesk(this.backend, robotId);
    this.desks.set(robotId, desk);
    return desk;
  }

  setAuto(robotId: string, auto: boolean) {
    this.desk(robotId).setAuto(auto);
  }

  robotOf(courseId: string) {
    const holes = holesOf(this.backend.world, courseId);
    const { world } = this.backend;
    // The course's first hole decides which robot serves it. Without a match, the robot of the
    // first watch camera is taken, and failing that the course id itself stands in as the robot
    // id, so callers get an id in any case.
    const robot = Object.values(world.robots).find((one) => one.holes?.includes(holes[0]?.id ?? ''));
    return robot?.id ?? world.courses[courseId]?.watchCameras?.[0]?.robotId ?? courseId;
  }

  /**
   * Searches the records, not `underWay`, and skips those that `close` has marked as over. This is
   * also what keeps a player from starting a second round.
   */
  activeOf(userId: string) {
    return Object.values(this.backend.world.rounds).find(
      (round) => !round.isOver && ownerOf(round) === userId,
    );
  }

  queueLength(courseId: string) {
    const { current, waiting } = this.desk(this.robotOf(courseId));
    // The simulated crowd's number counts just while the desk is empty. With somebody at the robot
    // and two waiting the answer is 2, and with somebody there and nobody waiting it is 0.
    const isAlone = !current && !waiting.length;
    return isAlone ? (this.backend.world.courseCrowds[courseId]?.queued ?? 0) : waiting.length;
  }

  /**
   * A given `price` replaces the course's own; null or undefined falls back to it. The checks come
   * before the payment, so a refused start costs nothing.
   */
  start(userId: string, courseId: string, tournamentId: string, price?: Price | null) {
    const { world, clock } = this.backend;
    const course = found(world.courses[courseId], 'course');
    if (this.activeOf(userId)) {
      throw new Problem(400, 'You are already playing a round.', 'RoundsController-StartRound-E02');
    }
    // Staff may enter a closed or locked course, but the level check below holds for them too.
    const isStaff = world.users[userId]?.userRoles?.includes('Internal');
    if ((course.isMaintenanceMode || course.isLocked) && !isStaff) {
      throw new Problem(400, 'This course is closed right now.');
    }
    // A course without a minimum counts as level 0 and a player without a known level as level 1,
    // so that such a player gets into a course of minimum 1 but not of minimum 2.
    if ((course.minimumLevelRequired ?? 0) > (world.dataStates[userId]?.userLevel ?? 1)) {
      throw new Problem(400, `Reach level ${course.minimumLevelRequired} to play this course.`);
    }
    const fee = price ?? course.coursePricingDTO;
    const currency = fee?.currencyTypeToBeConsumed ?? UserCurrencyTypeLocal.Unknown;
    // With no price at all the amount is 0 and the currency `Unknown`. Both are written into the
    // round, from which a later refund reads them.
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
    // The order matters: the round is opened first so that lookups by player find it, then joins
    // the line, and then `waitFor` asks the desk for the position it has there.
    const desk = this.desk(this.robotOf(courseId));
    const played = new SoloRound(this.backend, desk, round, userId);
    this.open(round, played);
    desk.join(played);
    played.waitFor(played.firstHole);
    // With the robot switched off the player stays in line but hears nothing. Otherwise the queue
    // messages go out before `advance`, so that they precede whatever the desk does next.
    if (desk.auto) {
      played.sync();
      this.backend.hubs.connection.toUser(userId, 'BroadcastPlayerQueuedForFirstHole', round);
      this.backend.hubs.hole.toUser(userId, 'BroadcastCurrentWebRtcChannelsv2', this.channels(desk.robot.id));
      desk.advance();
    }
    return round;
  }

  joinFastLane(userId: string, roundId: string) {
    const played = this.underWay.get(roundId);
    // Somebody else's round gets the same answer as one that does not exist.
    if (!(played instanceof SoloRound) || played.userId !== userId) {
      throw new Problem(404, 'There is no such round.');
    }
    const { desk } = played;
    const { priorityQueueFee: fee, maxPriorityQueueLength } =
      this.backend.world.courses[desk.robot.courseId] ?? {};
    // Both refusals come before the payment, so the fee is taken only from a player who can move
    // up.
    if (!desk.canAdvance(played)) throw new Problem(400, 'You are as far ahead as can be.');
    // A course without a limit has an endless fast lane. With a limit of 3, the third player still
    // gets in at length 2, and the next is refused at length 3.
    if (desk.fastLaneLength >= (maxPriorityQueueLength ?? Infinity)) {
      throw new Problem(400, 'The fast lane is full.');
    }
    pay(
      this.backend.world,
      userId,
      UserCurrencyTypeLocal.Tokens,
      fee ?? 0,
      'RoundsController-JoinFastLane-E402',
    );
    desk.joinFastLane(played);
  }

  /** From now on this player's round is under way. */
  open(round: StoredRound, played: PlayedRound) {
    this.backend.world.rounds[round.id] = round;
    this.underWay.set(round.id, played);
  }

  /** The record stays for later questions. */
  close(round: StoredRound, userId: string, end?: RoundEnd) {
    // `isOver` takes the record out of `activeOf`, so the player can start anew. The queue and
    // robot fields are emptied because the record itself stays in the world.
    Object.assign(round, { isOver: true, holeQueue: null, robotPlayer: null, robotViewers: [] });
    round.updatedDate = this.backend.clock.stamp();
    this.underWay.delete(round.id);
    // Without an `end` nothing is told, and an ending kept from an earlier round stays as it is.
    if (!end) return;
    // Kept before it is announced, since the player may not be connected to hear the announcement.
    this.ends.set(userId, end);
    end.announce();
  }

  /** Tells a player what happened in a round: the event and the aggregate that knows of it, either of them first. */
  tellChange(round: StoredRound, userId: string, event?: string, news?: unknown) {
    // Stamped before anything is sent, so that the aggregate carries the new time.
    round.updatedDate = this.backend.clock.stamp();
    const { world, hubs } = this.backend;
    const tell = (method: string, payload: unknown) =>
      hubs.hole.toUser(userId, method, recordsIn(world.users[userId]?.languageCode, payload));
    // The number of results decides the order. With none or two the aggregate goes first, with one
    // or three the event does, so a client must cope with both. A result has to be added before
    // this call to count.
    const isEventFirst = (round.results?.length ?? 0) % 2 === 1;
    if (event && isEventFirst) tell(event, news);
    tell('BroadcastRoundAggregateSync', round);
    if (event && !isEventFirst) tell(event, news);
  }

  /**
   * The open record gives the id and `underWay` the object. Undefined if the player has no open
   * record or nothing is playing it.
   */
  underWayOf(userId: string) {
    return this.underWay.get(this.activeOf(userId)?.id ?? '');
  }

  /** The round that a client plays by itself; none while its robot is switched off. */
  playedBy(userId: string) {
    const played = this.underWayOf(userId);
    return played?.desk?.auto === false ? undefined : played;
  }

  /** The robot that obeys this player now. */
  robotPlayedBy(userId: string) {
    for (const { robot, auto } of this.desks.values()) if (auto && robot.playerId === userId) return robot;
  }

  /** The robot at which this player's rival has his turn. */
  robotWatchedBy(userId: string) {
    for (const { robot, auto } of this.desks.values()) if (auto && robot.watcherId === userId) return robot;
  }

  /** Tells a client where its round stands, and before that how the former one ended: it may not have heard. */
  tellState(client: HubClient, asked = false) {
    const { userId } = client;
    const round = this.activeOf(userId);
    const courseId = round?.round?.courseId;
    const robotId = courseId && this.robotOf(courseId);
    // Returns before the kept ending is taken out, so that it is still there once the robot is
    // switched on.
    if (robotId && !this.desk(robotId).auto) return;
    const end = this.ends.get(userId);
    // Taken out as it is told, so the next connection does not hear it again.
    this.ends.delete(userId);
    if (end) {
      const { cancelRoundReason, isRefunded } = end;
      const cancelRoundDetails = cancelRoundReason === null ? null : { cancelRoundReason };
      client.answer('BroadcastResumeRoundOver', { cancelRoundDetails, isRefunded });
    } else if (!round && asked) client.answer('broadcastNoActiveRound');
    if (!round) return;
    if (robotId) client.answer('BroadcastCurrentWebRtcChannelsv2', this.channels(robotId));
    // A match may still look for its greens.
    if (round.round?.roundType === RoundTypeLocal.Multiplayer)
      client.answer('BroadcastRoundAggregateSync', round);
    const course = this.backend.world.courses[courseId ?? ''];
    if (course) client.answer('BroadcastResumeRoundWithCourse', { course, roundAggregate: round });
  }

  playingStatus(userId: string): PlayingStatus | undefined {
    const played = this.playedBy(userId);
    const desk = played?.desk;
    if (!played || !desk) return;
    const callerPosition = desk.positionOf(played);
    const player = this.backend.world.users[desk.robot.playerId ?? ''];
    return {
      callerPosition,
      callerWaitTimeEstimateSeconds: callerPosition ? callerPosition * SECONDS_PER_PLAYER : 4,
      canAdvanceWithPriority: played instanceof SoloRound && desk.canAdvance(played),
      priorityQueueLength: desk.fastLaneLength,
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

  /**
   * Undefined if no robot serves the hole.
   */
  channelsOfHole(holeId: string) {
    const robot = Object.values(this.backend.world.robots).find((one) => one.holes?.includes(holeId));
    return robot && this.channels(robot.id);
  }

  /** What the camera of a video channel sees. */
  look(channel: string): GreenPicture | undefined {
    const { world } = this.backend;
    const robot = Object.values(world.robots).find((one) => channelOf(one.id) === channel);
    if (!robot) return;
    // Read from the map without creating a desk. If nobody's picture is there, the camera shows
    // the green of the robot's first hole with aim and force at 0.
    const playing = this.desks.get(robot.id)?.robot.look();
    if (playing) return playing;
    const hole = world.holes[robot.holes?.[0] ?? ''];
    if (!hole) return;
    const courseName = world.courses[hole.courseId ?? '']?.displayName ?? '';
    return { layout: greenOf(hole, courseName), aim: 0, force: 0 };
  }

  /** What a watch camera sees, by the last part of its stream's address. */
  lookLive(camera: string) {
    const cameras = Object.values(this.backend.world.courses).flatMap(
      ({ watchCameras }) => watchCameras ?? [],
    );
    const robotId = cameras.find(({ mediaProviderId }) => mediaProviderId === camera)?.robotId;
    // An unknown camera finds no desk and so gives undefined; unlike `look`, there is no empty
    // green to fall back on.
    return this.desks.get(robotId ?? '')?.robot.look();
  }

  /**
   * Robots and rounds are stopped while the maps still lead to them, and then forgotten. The
   * records in `world.rounds` are not touched here.
   */
  reset() {
    for (const { robot } of this.desks.values()) robot.stop();
    for (const played of this.underWay.values()) played.stop?.();
    this.desks.clear();
    this.underWay.clear();
    this.ends.clear();
  }
}
