import { PlayingStatusChangeReasonLocal, PuttRobotStatusEnum } from '@/domain/LocalEnums';
import type { Backend } from '../Backend';
import { Robot } from './Robot';
import { Stranger } from './Stranger';

/** Whoever stands in line for a robot: a player with a round, both players of a match, or a stranger. */
export interface Party {
  /** The robot is free for this party; once more if it was switched off meanwhile. */
  play(robot: Robot): void;
  /** The line has moved. */
  lineMoved?(): void;
}

/** Who plays at one robot, and who waits for it. */
export class RobotDesk {
  auto = true;
  current?: Party;
  readonly waiting: Party[] = [];
  readonly robot: Robot;
  private readonly fastLane = new Set<Party>();
  private strangers = 0;

  constructor(
    private readonly backend: Backend,
    robotId: string,
  ) {
    this.robot = new Robot(backend, robotId);
  }

  /** 0 plays, 1 is next. */
  positionOf(party: Party) {
    const index = this.waiting.indexOf(party);
    return index < 0 ? 0 : index + (this.current ? 1 : 0) + 1;
  }

  private get crowdSize() {
    return this.backend.world.courseCrowds[this.robot.courseId]?.queued ?? 0;
  }

  /** Where nobody is yet, the crowd stands in front of the first player. */
  join(party: Party) {
    if (!this.current && !this.waiting.length) this.addStrangers(this.crowdSize);
    this.waiting.push(party);
  }

  private addStrangers(count: number) {
    for (let i = 0; i < count; i++) {
      this.strangers += 1;
      this.waiting.push(new Stranger(this.backend, this, this.strangers));
    }
  }

  /** Somebody watches, so the robot shall not stand idle for long. */
  entertain() {
    const missing = this.crowdSize + (this.current ? 0 : 1) - this.waiting.length;
    if (missing <= 0) return;
    this.addStrangers(missing);
    this.advance();
  }

  leave(party: Party) {
    const index = this.waiting.indexOf(party);
    if (index >= 0) this.waiting.splice(index, 1);
    if (this.current === party) {
      this.current = undefined;
      this.robot.stop();
      this.robot.setStatus(PuttRobotStatusEnum.Ready);
    }
    this.advance();
  }

  get fastLaneLength() {
    return this.waiting.filter((party) => this.fastLane.has(party)).length;
  }

  /** Once for each round, and only past somebody. */
  canAdvance(party: Party) {
    const isBehindOthers = this.waiting.indexOf(party) > this.fastLaneLength;
    return isBehindOthers && !this.fastLane.has(party);
  }

  /** Past everybody who waits in the common line. */
  joinFastLane(party: Party) {
    this.waiting.splice(this.waiting.indexOf(party), 1);
    this.waiting.splice(this.fastLaneLength, 0, party);
    this.fastLane.add(party);
    this.tell(PlayingStatusChangeReasonLocal.PriorityQueueChange);
    this.advance();
  }

  advance() {
    if (!this.auto || this.current) return;
    this.current = this.waiting.shift();
    if (!this.current) return;
    this.tell(PlayingStatusChangeReasonLocal.GenericQueueChange);
    this.current.play(this.robot);
  }

  /** Switched off, a robot leaves everything to pushed messages. */
  setAuto(auto: boolean) {
    if (this.auto === auto) return;
    this.auto = auto;
    if (!auto) this.robot.stop();
    // The hole under way starts over.
    else if (this.current) this.current.play(this.robot);
    else this.advance();
  }

  private tell(reason: PlayingStatusChangeReasonLocal) {
    for (const party of this.waiting) party.lineMoved?.();
    const { hubs, rounds } = this.backend;
    const { record, courseId } = this.robot;
    for (const hole of record.holes) {
      hubs.hole.toGroup(hole, 'BroadcastNewPlayingStatusAvailable', record, reason);
    }
    hubs.connection.toGroup(courseId, 'BroadcastHoleQueueCount', rounds.queueLength(courseId));
  }
}
