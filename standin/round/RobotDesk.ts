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

  /** Where nobody is yet, the crowd stands in front of the first player. */
  join(party: Party) {
    const { robot, backend } = this;
    const strangers = backend.world.courseCrowds[robot.courseId]?.queued ?? 0;
    if (!this.current && !this.waiting.length) {
      for (let i = 0; i < strangers; i++) this.waiting.push(new Stranger(backend, this, i));
    }
    this.waiting.push(party);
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

  /** Past everybody else who waits. */
  moveToFront(party: Party) {
    const index = this.waiting.indexOf(party);
    if (index > 0) this.waiting.unshift(...this.waiting.splice(index, 1));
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
