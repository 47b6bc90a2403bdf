import { PuttResultTypeLocal, PuttRobotStatusEnum } from '@/domain/LocalEnums';
import type { HoleMetadataDTO } from '@/domain/records/course';
import type { RobotPlayer } from '@/domain/records/round';
import type { Backend } from '../Backend';
import type { GreenPicture } from '../hole/HoleView';
import { Timers } from '../Timers';
import { greenOf } from './greens';
import { bestPutt, rollBall } from './putt';

const GET_READY_MS = 4_000;
const LOOK_FOR_PLAYER_MS = 500;
const PLAYER_LOST_MS = 60_000;
/** The player's own countdown starts the hole's time; a client that never does must not hold the robot. */
const CLOCK_STARTS_ANYWAY_MS = 25_000;
const TIME_LEFT_EVERY_MS = 5_000;
const DECISION_MS = 3_000;
const STROKE_MS = 500;
const BALL_RESTS_MS = 600;
const RESET_MS = 1_500;
/** The player's own page leaves the green a little later; the next hole must not show behind the result. */
const FORMER_GREEN_MS = 700;
/** So long a player reads a result. */
export const RESULT_SHOWN_MS = 3_000;
/** A round's last result stays on the player's page once more as long. */
const LAST_RESULT_MS = 2 * RESULT_SHOWN_MS;
/** Stands for both the getting ready and the result of a quick turn. */
export const QUICK_MS = 1_500;

const AIM_STEP_MS = 50;
const AIM_PER_STEP_AND_SPEED = 1 / 85;
export const MIN_FORCE = 10;
/** Where the putter stands after a reset. */
const FORCE_AFTER_RESET = 15;

const MESSAGES: Partial<Record<PuttResultTypeLocal, string[]>> = {
  [PuttResultTypeLocal.SwitchTriggered]: ['Hole', 'In One!'],
  [PuttResultTypeLocal.Miss]: ['So', 'Close!'],
  [PuttResultTypeLocal.OutOfBounds]: ['Out Of', 'Bounds!'],
};

export type HoleOutcome = {
  holeId: string;
  holeNumber?: number | null;
  resultType: PuttResultTypeLocal;
  points: number;
  timeBonus: number;
  resultMessageArray?: string[];
};

/** One player's go at one hole: what the robot needs to know of the round that it belongs to. */
type Turn = {
  readonly userId: string;
  readonly roundId: string;
  readonly hole: HoleMetadataDTO;
  /** Follows on a phone of his own, and hears what the player's group hears. */
  readonly watcherId?: string;
  /** One of the crowd, who must not bore those who wait. */
  readonly isQuick?: boolean;
  /** Nobody else waits, so the ball of the party's next hole lies there already. */
  readonly isAtOnce?: boolean;
  /** The green's board names the player; elsewhere the app's own words lie over its place. */
  readonly hasBoard?: boolean;
  /** The watcher sees the green now. */
  watched?(): void;
  /** Whether the player is there to begin. */
  isPresent(): boolean;
  /** The ball lies on the tee. */
  ready(): void;
  /** The player didn't come. */
  missed(): void;
  /** The putt or the end of the time has decided the hole. */
  decided(outcome: HoleOutcome): void;
  /** The robot is free for whatever comes next, also while the result is still being read. */
  done(): void;
};

/** The robot on one green: aim, force, ball and clock. It serves whoever's turn it is. */
export class Robot {
  /** They end with the turn. */
  readonly timers: Timers;
  private phase: 'idle' | 'called' | 'ready' | 'playing' | 'putted' = 'idle';
  private turn?: Turn;
  private green?: GreenPicture;
  /** Stays on the camera while its result is being read. */
  private formerGreen?: GreenPicture;
  private turning?: NodeJS.Timeout;
  private endsAt = 0;
  private puttedWithMsLeft = 0;
  private lostSince?: number;
  /** The other player of a match looks on, maybe already while the ball is set. */
  private isWatched = false;
  private lastResultAt = 0;

  constructor(
    private readonly backend: Backend,
    readonly id: string,
  ) {
    this.timers = new Timers(backend);
  }

  get playerId() {
    return this.turn?.userId;
  }

  get watcherId() {
    return this.turn?.watcherId;
  }

  get hasPutted() {
    return this.phase === 'putted';
  }

  get record() {
    const { robots } = this.backend.world;
    return robots[this.id] ?? { id: this.id, status: PuttRobotStatusEnum.Ready, holes: [] };
  }

  get courseId() {
    return this.backend.world.holes[this.record.holes[0] ?? '']?.courseId ?? '';
  }

  /** How the watchers of this green are addressed. */
  get watchGroup() {
    return `WatchCam:${this.backend.world.courses[this.courseId]?.watchCameras?.[0]?.id}`;
  }

  setStatus(status: PuttRobotStatusEnum) {
    const { record, backend } = this;
    record.status = status;
    this.tellWatchers((...news) => backend.hubs.connection.toGroup(this.courseId, ...news));
    for (const hole of record.holes)
      backend.hubs.hole.toGroup(hole, 'BroadcastPuttRobotStatusChange', record);
  }

  /** What it does, and who plays with it. */
  tellWatchers(send: (method: string, ...args: unknown[]) => void) {
    const player = this.backend.world.users[this.playerId ?? ''];
    send(
      'BroadcastPuttRobotStatusToWatchCameraGroupV2',
      this.record.status,
      player?.userDisplay ?? null,
      player?.id ?? null,
    );
  }

  /** Sets a new ball for this turn. */
  serve(turn: Turn) {
    const isNextHole = !!this.turn;
    const { pace } = this.backend;
    const shownMs = (Date.now() - this.lastResultAt) / pace;
    const readMs = Math.max(0, (isNextHole ? RESULT_SHOWN_MS : LAST_RESULT_MS) - shownMs);
    this.stop();
    this.turn = turn;
    this.phase = 'called';
    this.isWatched = false;
    this.lostSince = undefined;
    this.setStatus(PuttRobotStatusEnum.SetNewBall);
    this.setGreen(turn);
    this.timers.after(readMs + FORMER_GREEN_MS, () => this.showGreen());
    const preparedMs = turn.isQuick ? QUICK_MS : GET_READY_MS;
    this.timers.after(turn.isAtOnce ? 0 : preparedMs + (isNextHole ? 0 : readMs), () => this.getReady(turn));
  }

  private setGreen({ hole, hasBoard, userId }: Turn) {
    const { courses, users } = this.backend.world;
    this.formerGreen ??= this.green;
    this.green = {
      layout: greenOf(hole, courses[hole.courseId ?? '']?.displayName ?? ''),
      playerName: (hasBoard && users[userId]?.username) || undefined,
      aim: 0,
      force: 0,
    };
  }

  /** Once whoever played before has read the result, or as soon as this player begins. */
  private showGreen() {
    this.formerGreen = undefined;
  }

  private getReady(turn: Turn) {
    if (!turn.isPresent()) {
      this.lostSince ??= Date.now();
      if (Date.now() - this.lostSince < PLAYER_LOST_MS * this.backend.pace) {
        return this.timers.after(LOOK_FOR_PLAYER_MS, () => this.getReady(turn));
      }
      return turn.missed();
    }
    this.phase = 'ready';
    this.setStatus(PuttRobotStatusEnum.InUse);
    turn.ready();
    if (this.isWatched) turn.watched?.();
    this.backend.predictions.start(this.watchGroup, turn.userId);
    this.backend.crowd.awaitPutt(this.watchGroup);
    const { minForce, maxForce } = this.bestPutt;
    const hint = { holeId: turn.hole.id, minPowerHint: minForce, maxPowerHint: maxForce };
    this.backend.hubs.hole.toUser(turn.userId, 'BroadcastHintWithinRange', hint);
    this.timers.after(CLOCK_STARTS_ANYWAY_MS, () => this.startClock());
  }

  /** What would hole the ball on the present green. */
  get bestPutt() {
    return this.green ? bestPutt(this.green.layout) : { aim: 0, minForce: 0, maxForce: 0 };
  }

  /** The player at the robot, as rounds carry him. */
  get player(): RobotPlayer | null {
    if (!this.turn || this.phase === 'called') return null;
    const { userId: playerId, roundId, hole } = this.turn;
    const { timeoutSeconds } = hole;
    return { robotId: this.id, playerId, roundId, hole, isReady: true, minForce: MIN_FORCE, timeoutSeconds };
  }

  startClock() {
    if (this.phase === 'ready') {
      this.phase = 'playing';
      this.showGreen();
      const timeMs = (this.turn?.hole.timeoutSeconds ?? 45) * 1000;
      this.endsAt = Date.now() + timeMs * this.backend.pace;
      this.timers.after(timeMs, () => this.runOutOfTime());
      this.tellTimeEvery();
    } else this.tellTime();
  }

  private tellTimeEvery() {
    if (this.phase !== 'playing') return;
    this.tellTime();
    this.timers.after(TIME_LEFT_EVERY_MS, () => this.tellTimeEvery());
  }

  private tellTime() {
    if (this.phase !== 'playing') return;
    const remainingMilliseconds = Math.max(0, (this.endsAt - Date.now()) / this.backend.pace);
    this.toAll('BroadcastHoleTimeLeftV2', { remainingMilliseconds });
  }

  comeToWatch() {
    this.tellTime();
    this.isWatched = true;
    if (this.phase !== 'called') this.turn?.watched?.();
  }

  private runOutOfTime() {
    if (this.phase !== 'playing') return;
    this.toGroup('BroadcastHoleTimeoutPuttDecision');
    this.timers.after(DECISION_MS, () => this.agreeToTimeout());
  }

  agreeToTimeout() {
    if (this.phase === 'playing') this.finish(PuttResultTypeLocal.TimedOut);
  }

  nudge(step: number) {
    if (!this.green || (this.phase !== 'ready' && this.phase !== 'playing')) return;
    this.green.aim = Math.max(-100, Math.min(100, this.green.aim + step));
    this.toGroup('BroadcastXPosition', Math.round(this.green.aim * 10) / 10);
  }

  /** Keeps turning until told to stop. */
  turnAt(speed: number) {
    clearInterval(this.turning);
    if (speed) this.turning = setInterval(() => this.nudge(speed * AIM_PER_STEP_AND_SPEED), AIM_STEP_MS);
  }

  setForce(force: number) {
    if (this.green) this.green.force = Math.max(0, Math.min(100, force));
    this.timers.after(300, () => this.toGroup('BroadcastRobotMessage', 'Y'));
  }

  /** Answers whether the robot takes the putt. */
  strike(force: number) {
    const { green } = this;
    if ((this.phase !== 'playing' && this.phase !== 'ready') || force < MIN_FORCE || !green) return false;
    this.showGreen();
    this.turnAt(0);
    this.puttedWithMsLeft = this.phase === 'playing' ? Math.max(0, this.endsAt - Date.now()) : 0;
    this.phase = 'putted';
    this.timers.clear();
    green.force = Math.min(100, force);
    const { path, outcome } = rollBall(green.layout, green.aim, green.force);
    // Known before the ball moves, so that the camera sees the robot swing.
    green.putt = { startedAt: Date.now() + STROKE_MS * this.backend.pace, path };
    this.toAll('BroadcastPlayerPutted', { playerId: this.playerId });
    this.backend.predictions.close(this.watchGroup);
    this.timers.after(STROKE_MS, () => {
      this.toGroup('BroadcastRobotMessage', 'P');
      const type = {
        holed: PuttResultTypeLocal.SwitchTriggered,
        missed: PuttResultTypeLocal.Miss,
        outOfBounds: PuttResultTypeLocal.OutOfBounds,
      }[outcome];
      this.timers.after((path.at(-1)?.atMs ?? 0) + BALL_RESTS_MS, () => this.finish(type));
    });
    return true;
  }

  private finish(resultType: PuttResultTypeLocal) {
    const { turn, green, group } = this;
    if (!turn || !green) return;
    this.timers.clear();
    this.phase = 'putted';
    const { hole } = turn;
    const isHoled = resultType === PuttResultTypeLocal.SwitchTriggered;
    const timeShare = this.puttedWithMsLeft / this.backend.pace / ((hole.timeoutSeconds ?? 45) * 1000);
    const points = isHoled ? (hole.maxPoints ?? 0) : 0;
    const timeBonus = isHoled ? Math.round((hole.maxTimeBonusPoints ?? 0) * Math.min(1, timeShare)) : 0;
    green.result = { type: resultType, points: points + timeBonus };
    this.puttedWithMsLeft = 0;
    if (!turn.isQuick) this.lastResultAt = Date.now();
    turn.decided({
      holeId: hole.id,
      holeNumber: hole.holeNumber,
      resultType,
      points,
      timeBonus,
      resultMessageArray: MESSAGES[resultType],
    });
    this.backend.predictions.complete(this.watchGroup, isHoled);
    this.backend.crowd.seePutt(this.watchGroup, turn.userId, isHoled);
    this.setStatus(PuttRobotStatusEnum.Reset);
    turn.done();
    const { hole: hub } = this.backend.hubs;
    this.timers.after(RESET_MS, () => hub.toGroup(group, 'BroadcastCurrentPutterForce', FORCE_AFTER_RESET));
  }

  /** Whoever played has left, or the robot was switched off. */
  stop() {
    this.turnAt(0);
    this.timers.clear();
    this.backend.predictions.complete(this.watchGroup);
    this.phase = 'idle';
    this.turn = undefined;
    if (this.green && !this.green.result) this.green.playerName = undefined;
  }

  /** Until the next player comes, the green stays as the last one left it, who may still be looking. */
  look(): GreenPicture | undefined {
    return this.formerGreen ?? this.green;
  }

  /** The player's phone joins it for this turn. */
  private get group() {
    return [this.id, this.turn?.hole.id, this.playerId].join('-');
  }

  private toGroup(method: string, ...args: unknown[]) {
    this.backend.hubs.hole.toGroup(this.group, method, ...args);
  }

  private toAll(method: string, ...args: unknown[]) {
    this.toGroup(method, ...args);
    const { watcherId } = this.turn ?? {};
    if (watcherId) this.backend.hubs.hole.toUser(watcherId, method, ...args);
  }
}
