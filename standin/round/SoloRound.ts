import { CancelRoundReasonEnumLocal, RobotViewerTypeLocal } from '@/domain/LocalEnums';
import type { HoleMetadataDTO } from '@/domain/records/course';
import type { Backend } from '../Backend';
import { holesOf, type StoredRound } from '../world/World';
import type { Robot } from './Robot';
import type { Party, RobotDesk } from './RobotDesk';

/** One player's way through the holes of a course. */
export class SoloRound implements Party {
  constructor(
    private readonly backend: Backend,
    readonly desk: RobotDesk,
    readonly round: StoredRound,
    readonly userId: string,
  ) {}

  private get holes() {
    return holesOf(this.backend.world, this.round.round?.courseId);
  }

  get firstHole() {
    return this.holes[0];
  }

  get isRefundable() {
    return !this.round.results?.length && !(this.desk.current === this && this.desk.robot.hasPutted);
  }

  tell(method: string, ...args: unknown[]) {
    this.backend.hubs.hole.toUser(this.userId, method, ...args);
  }

  private sync() {
    this.round.updatedDate = this.backend.clock.stamp();
    this.tell('BroadcastRoundAggregateSync', this.round);
  }

  lineMoved() {
    this.waitFor(this.firstHole);
    this.sync();
  }

  /** Nobody is at the robot for this round. */
  waitFor(hole: HoleMetadataDTO | undefined) {
    const estimatedQueuePosition = this.desk.positionOf(this);
    this.round.holeQueue = { hole, holeNumber: hole?.holeNumber, estimatedQueuePosition };
    this.round.robotPlayer = null;
    this.round.robotViewers = [];
  }

  play(robot: Robot) {
    const { round, userId, holes, firstHole } = this;
    const hole = holes.find(({ id }) => !round.results?.some(({ holeId }) => holeId === id));
    if (!hole) return this.backend.rounds.complete(this);
    const isFirst = hole === firstHole;
    this.waitFor(hole);
    this.sync();
    if (isFirst) this.tell('BroadcastFirstHoleQueueHealthCheck', round.id);
    else this.tell('BroadcastNextHole', hole);
    robot.serve({
      userId,
      roundId: round.id,
      hole,
      isPresent: () => this.backend.hubs.hole.hasUser(userId),
      missed: () => {
        const { AutoCancelFirstHole, AutoCancelMidRound } = CancelRoundReasonEnumLocal;
        this.backend.rounds.cancel(this, isFirst ? AutoCancelFirstHole : AutoCancelMidRound);
      },
      ready: () => {
        round.holeQueue = null;
        round.robotPlayer = robot.player;
        round.robotViewers = [{ robotViewerType: RobotViewerTypeLocal.PlayView, holeId: hole.id }];
        this.sync();
        this.tell('BroadcastReadyToPlay', round);
      },
      decided: (outcome) => {
        const result = { roundId: round.id, ...outcome };
        round.results = [...(round.results ?? []), result];
        this.tell('BroadcastPuttCompletedv2', result);
      },
      done: () => this.play(robot),
    });
  }
}
