import { PlayingStatusChangeReasonLocal, PuttRobotStatusEnum } from '@/domain/LocalEnums';
import type { PuttRobot } from '@/domain/records/hubs';
import type { Backend } from '../Backend';
import type { Turn } from './Turn';

const STRANGER_TURN_MS = 8_000;

/** Who plays at one robot, and who waits for it. */
export class RobotDesk {
  auto = true;
  current?: Turn;
  readonly waiting: Turn[] = [];
  private stranger?: NodeJS.Timeout;

  constructor(
    private readonly backend: Backend,
    readonly robotId: string,
  ) {}

  get robot(): PuttRobot {
    return (
      this.backend.world.robots[this.robotId] ?? {
        id: this.robotId,
        status: PuttRobotStatusEnum.Ready,
        holes: [],
      }
    );
  }

  /** 0 plays, 1 is next. Players of the simulated crowd count too. */
  positionOf(turn: Turn) {
    const index = this.waiting.indexOf(turn);
    if (index < 0) return 0;
    const strangers = this.waiting.slice(0, index + 1).reduce((sum, one) => sum + one.strangersAhead, 0);
    return index + strangers + (this.current ? 1 : 0) + 1;
  }

  join(turn: Turn, strangers: number) {
    // The crowd stands in front of the first player; whoever comes later stands behind that player.
    turn.strangersAhead = this.waiting.length || this.current ? 0 : strangers;
    this.waiting.push(turn);
  }

  leave(turn: Turn) {
    if (this.current === turn) this.current = undefined;
    const index = this.waiting.indexOf(turn);
    if (index >= 0) this.waiting.splice(index, 1);
    this.advance();
  }

  /** Past everybody else who waits. */
  moveToFront(turn: Turn) {
    const index = this.waiting.indexOf(turn);
    if (index > 0) this.waiting.unshift(...this.waiting.splice(index, 1));
    turn.strangersAhead = 0;
    this.tell(PlayingStatusChangeReasonLocal.PriorityQueueChange);
    this.advance();
  }

  advance() {
    clearTimeout(this.stranger);
    const next = this.waiting[0];
    if (!this.auto || this.current || !next) return;
    if (next.strangersAhead) {
      this.stranger = setTimeout(() => {
        next.strangersAhead -= 1;
        this.tell(PlayingStatusChangeReasonLocal.GenericQueueChange);
        this.advance();
      }, STRANGER_TURN_MS * this.backend.pace);
      return;
    }
    this.waiting.shift();
    this.current = next;
    this.tell(PlayingStatusChangeReasonLocal.GenericQueueChange);
    next.call();
  }

  setStatus(status: PuttRobotStatusEnum) {
    const { robot, backend } = this;
    robot.status = status;
    const player = this.current && backend.world.users[this.current.userId];
    backend.hubs.connection.toGroup(
      this.courseId,
      'BroadcastPuttRobotStatusToWatchCameraGroupV2',
      status,
      player?.userDisplay ?? null,
      player?.id ?? null,
    );
    for (const hole of robot.holes) backend.hubs.hole.toGroup(hole, 'BroadcastPuttRobotStatusChange', robot);
  }

  stop() {
    clearTimeout(this.stranger);
    for (const turn of [...this.waiting, ...(this.current ? [this.current] : [])]) turn.stop();
  }

  private get courseId() {
    return this.backend.world.holes[this.robot.holes[0] ?? '']?.courseId ?? '';
  }

  private tell(reason: PlayingStatusChangeReasonLocal) {
    for (const turn of this.waiting) turn.showQueue(turn.firstHole);
    for (const hole of this.robot.holes) {
      this.backend.hubs.hole.toGroup(hole, 'BroadcastNewPlayingStatusAvailable', this.robot, reason);
    }
    const { connection } = this.backend.hubs;
    connection.toGroup(
      this.courseId,
      'BroadcastHoleQueueCount',
      this.backend.rounds.queueLength(this.courseId),
    );
  }
}
