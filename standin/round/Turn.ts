/*
 * Runs a player's round at a robot as a chain of timers around one `phase`. `call` picks the next
 * open hole, `getReady` waits for the player, `startClock` begins the countdown, and `strike` or a
 * timeout leads to `finishHole`, which records the result and calls again. The methods a client
 * can trigger check the phase first, so late or repeated messages change nothing. Waiting times go
 * through `after`, which scales them by the backend's pace and remembers them so that they can be
 * cancelled together.
 */
import {
  CancelRoundReasonEnumLocal,
  PuttResultTypeLocal,
  PuttRobotStatusEnum,
  RobotViewerTypeLocal,
} from '@/domain/LocalEnums';
import type { HoleMetadataDTO } from '@/domain/records/course';
import type { Backend } from '../Backend';
import type { GreenLayout, GreenPicture } from '../hole/HoleView';
import { holesOf, type StoredRound } from '../world/World';
import { greenOf } from './greens';
import { bestPutt, rollBall } from './putt';
import type { RobotDesk } from './RobotDesk';

/**
 * These spans hold for a pace of 1. At a pace of 0.1 the 4,000 ms become 400.
 */
const GET_READY_MS = 4_000;
const LOOK_FOR_PLAYER_MS = 500;
const PLAYER_LOST_MS = 60_000;
/** The player's own countdown starts the hole's time; a client that never does must not hold the robot. */
const CLOCK_STARTS_ANYWAY_MS = 25_000;
const TIME_LEFT_EVERY_MS = 5_000;
const DECISION_MS = 3_000;
const STROKE_MS = 500;
const BALL_RESTS_MS = 600;
const RESULT_SHOWN_MS = 3_000;

const AIM_STEP_MS = 50;
/**
 * A turning speed of 85 moves the aim by 1 per step, and with a step each 50 ms by 20 a second.
 */
const AIM_PER_STEP_AND_SPEED = 1 / 85;
/**
 * The least force that `strike` accepts; the client is told the same number as `minForce`.
 */
const MIN_FORCE = 10;

/**
 * A result type without an entry, such as `TimedOut`, is sent without a message.
 */
const MESSAGES: Partial<Record<PuttResultTypeLocal, string[]>> = {
  [PuttResultTypeLocal.SwitchTriggered]: ['Hole', 'In One!'],
  [PuttResultTypeLocal.Miss]: ['So', 'Close!'],
  [PuttResultTypeLocal.OutOfBounds]: ['Out Of', 'Bounds!'],
};

/** One player's way through the holes of a round: the backend's part, against the clock. */
export class Turn {
  strangersAhead = 0;
  /**
   * Holds just the timers still to fire. The interval in `turning` is not among them and is
   * stopped by `turn(0)`.
   */
  private readonly timers = new Set<NodeJS.Timeout>();
  private phase: 'waiting' | 'called' | 'ready' | 'playing' | 'putted' = 'waiting';
  private hole?: HoleMetadataDTO;
  private layout?: GreenLayout;
  private aim = 0;
  private force = 0;
  private turning?: NodeJS.Timeout;
  /**
   * Wall clock time with the pace already applied, so a difference to it must be divided by the
   * pace to get the hole's own milliseconds.
   */
  private endsAt = 0;
  private puttedWithMsLeft = 0;
  private lostSince?: number;
  private putt?: GreenPicture['putt'];
  private result?: GreenPicture['result'];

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

  /**
   * The first hole without a result, so recording a result is what moves the round on.
   */
  private get nextHole() {
    return this.holes.find((hole) => !this.round.results?.some((result) => result.holeId === hole.id));
  }

  /**
   * Contains the hole, so the address changes with each hole and messages for one do not reach the
   * group of another.
   */
  private get group() {
    return [this.desk.robotId, this.hole?.id, this.userId].join('-');
  }

  /** How the watchers of this green are addressed. */
  private get watchGroup() {
    const course = this.backend.world.courses[this.round.round?.courseId ?? ''];
    return `WatchCam:${course?.watchCameras?.[0]?.id}`;
  }

  /**
   * The phase counts as well, because between the stroke and the recorded result the list is still
   * empty.
   */
  get isRefundable() {
    return !this.round.results?.length && this.phase !== 'putted';
  }

  /** The player's hub messages that belong to this round alone. */
  tell(method: string, ...args: unknown[]) {
    this.backend.hubs.hole.toUser(this.userId, method, ...args);
  }

  sync() {
    this.round.updatedDate = this.backend.clock.stamp();
    this.tell('BroadcastRoundAggregateSync', this.round);
  }

  /** The player waits for a hole, and nobody is at the robot. */
  showQueue(hole: HoleMetadataDTO | undefined, sync = true) {
    this.round.holeQueue = {
      hole,
      holeNumber: hole?.holeNumber,
      estimatedQueuePosition: this.desk.positionOf(this),
    };
    this.round.robotPlayer = null;
    this.round.robotViewers = [];
    if (sync) this.sync();
  }

  /** The robot is free for this player: on to the next hole. */
  call() {
    const hole = this.nextHole;
    // Each hole has its result, so the round is over.
    if (!hole) return this.backend.rounds.complete(this);
    this.phase = 'called';
    this.hole = hole;
    this.layout = greenOf(hole, this.backend.world.courses[hole.courseId ?? '']?.displayName ?? '');
    // What the last hole left behind is cleared, or the camera would go on showing its putt and
    // result.
    this.aim = 0;
    this.force = 0;
    this.putt = undefined;
    this.result = undefined;
    this.lostSince = undefined;
    this.showQueue(hole);
    if (hole === this.firstHole) this.tell('BroadcastFirstHoleQueueHealthCheck', this.round.id);
    else this.tell('BroadcastNextHole', hole);
    this.desk.setStatus(PuttRobotStatusEnum.SetNewBall);
    this.after(GET_READY_MS, () => this.getReady(hole));
  }

  private getReady(hole: HoleMetadataDTO) {
    if (!this.backend.hubs.hole.hasUser(this.userId)) {
      // Set at the first failed look and kept through the later ones. The player is looked for at
      // intervals of 500 ms, and after 60,000 ms the round is cancelled, with a reason that
      // depends on the hole.
      this.lostSince ??= Date.now();
      if (Date.now() - this.lostSince < PLAYER_LOST_MS * this.backend.pace) {
        return this.after(LOOK_FOR_PLAYER_MS, () => this.getReady(hole));
      }
      const { AutoCancelFirstHole, AutoCancelMidRound } = CancelRoundReasonEnumLocal;
      return this.backend.rounds.cancel(
        this,
        hole === this.firstHole ? AutoCancelFirstHole : AutoCancelMidRound,
      );
    }
    this.phase = 'ready';
    this.round.holeQueue = null;
    // Queue and robot fields change together before `sync`, so the client gets one consistent
    // record.
    this.round.robotPlayer = {
      robotId: this.desk.robotId,
      playerId: this.userId,
      roundId: this.round.id,
      hole,
      isReady: true,
      minForce: MIN_FORCE,
      timeoutSeconds: hole.timeoutSeconds,
    };
    this.round.robotViewers = [{ robotViewerType: RobotViewerTypeLocal.PlayView, holeId: hole.id }];
    this.desk.setStatus(PuttRobotStatusEnum.InUse);
    this.sync();
    this.tell('BroadcastReadyToPlay', this.round);
    this.backend.predictions.start(this.watchGroup, this.userId);
    // The hint is the range of force that `bestPutt` finds for this green.
    if (this.layout) {
      const { minForce, maxForce } = bestPutt(this.layout);
      this.tell('BroadcastHintWithinRange', {
        holeId: hole.id,
        minPowerHint: minForce,
        maxPowerHint: maxForce,
      });
    }
    this.after(CLOCK_STARTS_ANYWAY_MS, () => this.startClock());
  }

  /**
   * Comes from the player or from the fallback timer, whichever is first. A second call does not
   * restart the countdown but tells the time left again.
   */
  startClock() {
    if (this.phase === 'ready') {
      this.phase = 'playing';
      const timeMs = (this.hole?.timeoutSeconds ?? 45) * 1000;
      this.endsAt = Date.now() + timeMs * this.backend.pace;
      this.after(timeMs, () => this.runOutOfTime());
      this.tellTimeEvery();
    } else if (this.phase === 'playing') this.tellTime();
  }

  /**
   * The chain ends by itself once the phase is no longer `playing`.
   */
  private tellTimeEvery() {
    if (this.phase !== 'playing') return;
    this.tellTime();
    this.after(TIME_LEFT_EVERY_MS, () => this.tellTimeEvery());
  }

  private tellTime() {
    // Divided by the pace, so the client sees the hole's full time: at a pace of 0.1, 1,000 real
    // milliseconds are told as 10,000. Never below 0.
    const remainingMilliseconds = Math.max(0, (this.endsAt - Date.now()) / this.backend.pace);
    this.toGroup('BroadcastHoleTimeLeftV2', { remainingMilliseconds });
  }

  /**
   * The phase stays `playing` during the decision time, so a putt is still taken, though with no
   * time bonus.
   */
  private runOutOfTime() {
    if (this.phase !== 'playing') return;
    this.toGroup('BroadcastHoleTimeoutPuttDecision');
    this.after(DECISION_MS, () => this.agreeToTimeout());
  }

  agreeToTimeout() {
    // Both the player's consent and the timer end up here; the phase lets just the first of them
    // finish the hole.
    if (this.phase === 'playing') this.finishHole(PuttResultTypeLocal.TimedOut);
  }

  nudge(step: number) {
    if (this.phase !== 'ready' && this.phase !== 'playing') return;
    this.aim = Math.max(-100, Math.min(100, this.aim + step));
    // The client gets the aim rounded to a tenth, 12.34 as 12.3, while the exact value is kept for
    // the putt.
    this.toGroup('BroadcastXPosition', Math.round(this.aim * 10) / 10);
  }

  /** Keeps turning until told to stop. */
  turn(speed: number) {
    // The old interval goes first, so at most one is running. A speed of 0 only stops it, and a
    // negative one turns the other way.
    clearInterval(this.turning);
    if (speed) this.turning = setInterval(() => this.nudge(speed * AIM_PER_STEP_AND_SPEED), AIM_STEP_MS);
  }

  setForce(force: number) {
    this.force = Math.max(0, Math.min(100, force));
    this.after(300, () => this.toGroup('BroadcastRobotMessage', 'Y'));
  }

  /** Answers whether the robot takes the putt. */
  strike(force: number) {
    // A putt is also taken before the clock has started. A second one is refused, since the phase
    // is `putted` by then.
    if ((this.phase !== 'playing' && this.phase !== 'ready') || force < MIN_FORCE || !this.layout)
      return false;
    this.turn(0);
    // Read before the phase changes and the timers go. A putt in phase `ready` counts as 0 ms left
    // and so earns no time bonus.
    this.puttedWithMsLeft = this.phase === 'playing' ? Math.max(0, this.endsAt - Date.now()) : 0;
    this.phase = 'putted';
    // Drops the countdown, which could otherwise end the hole while the ball is rolling.
    this.clearTimers();
    this.force = Math.min(100, force);
    const { path, outcome } = rollBall(this.layout, this.aim, this.force);
    // Known before the ball moves, so that the camera sees the robot swing.
    this.putt = { startedAt: Date.now() + STROKE_MS * this.backend.pace, path };
    this.toGroup('BroadcastPlayerPutted', { playerId: this.userId });
    this.backend.predictions.close(this.watchGroup);
    this.after(STROKE_MS, () => {
      this.toGroup('BroadcastRobotMessage', 'P');
      const type = {
        holed: PuttResultTypeLocal.SwitchTriggered,
        missed: PuttResultTypeLocal.Miss,
        outOfBounds: PuttResultTypeLocal.OutOfBounds,
      }[outcome];
      // With a path that ends at 2,000 ms the result comes 500 + 2,000 + 600 = 3,100 ms after the
      // strike, at a pace of 1.
      this.after((path.at(-1)?.atMs ?? 0) + BALL_RESTS_MS, () => this.finishHole(type));
    });
    return true;
  }

  private finishHole(resultType: PuttResultTypeLocal) {
    const { hole, round } = this;
    if (!hole) return;
    this.clearTimers();
    this.phase = 'putted';
    const isHoled = resultType === PuttResultTypeLocal.SwitchTriggered;
    // The share of the hole's time that was left. With 22,500 of 45,000 ms it is 0.5, and a hole
    // with at most 100 bonus points then gives 50. Only a holed ball earns points or a bonus.
    const timeShare = this.puttedWithMsLeft / this.backend.pace / ((hole.timeoutSeconds ?? 45) * 1000);
    const result = {
      roundId: round.id,
      holeId: hole.id,
      holeNumber: hole.holeNumber,
      resultType,
      points: isHoled ? (hole.maxPoints ?? 0) : 0,
      timeBonus: isHoled ? Math.round((hole.maxTimeBonusPoints ?? 0) * Math.min(1, timeShare)) : 0,
      resultMessageArray: MESSAGES[resultType],
    };
    round.results = [...(round.results ?? []), result];
    this.result = { type: resultType, points: result.points + result.timeBonus };
    this.tell('BroadcastPuttCompletedv2', result);
    this.backend.predictions.complete(this.watchGroup, isHoled);
    this.desk.setStatus(PuttRobotStatusEnum.Reset);
    // `call` finds the next hole because the result was added above.
    this.after(RESULT_SHOWN_MS, () => this.call());
  }

  stop() {
    this.backend.predictions.complete(this.watchGroup);
    // Both are needed, as `clearTimers` does not know the turning interval.
    this.turn(0);
    this.clearTimers();
  }

  look(): GreenPicture | undefined {
    // There is no picture until the first `call` has set a green.
    if (!this.layout) return;
    const playerName = this.backend.world.users[this.userId]?.username ?? undefined;
    return {
      layout: this.layout,
      playerName,
      aim: this.aim,
      force: this.force,
      putt: this.putt,
      result: this.result,
    };
  }

  private toGroup(method: string, ...args: unknown[]) {
    this.backend.hubs.hole.toGroup(this.group, method, ...args);
  }

  private after(ms: number, run: () => void) {
    const timer = setTimeout(() => {
      // Removed before `run`, which may itself add the next timer.
      this.timers.delete(timer);
      run();
    }, ms * this.backend.pace);
    this.timers.add(timer);
  }

  private clearTimers() {
    for (const timer of this.timers) clearTimeout(timer);
    this.timers.clear();
  }
}
