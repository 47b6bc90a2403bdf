/*
 * Leads one player through a course by handing the robot one hole after another. `play` picks the
 * first hole without a result and gives the robot a set of callbacks; these write the robot's news
 * into the shared round record and `sync` it to the player, and `done` calls `play` again. When no
 * hole is left `complete` settles the round, while `cancel` ends it early and decides on the
 * refund. Both close the round in `Rounds` before they leave the desk.
 */
import { CancelRoundReasonEnumLocal, RobotViewerTypeLocal, UserCurrencyTypeLocal } from '@/domain/LocalEnums';
import type { HoleMetadataDTO } from '@/domain/records/course';
import type { Backend } from '../Backend';
import { holesOf, type StoredRound } from '../world/World';
import { refund } from '../world/wallet';
import { RESULT_SHOWN_MS, type Robot } from './Robot';
import type { RobotDesk } from './RobotDesk';
import type { PlayedRound } from './Rounds';
import { settleRound } from './settleRound';

/** One player's way through the holes of a course. */
export class SoloRound implements PlayedRound {
  constructor(
    private readonly backend: Backend,
    readonly desk: RobotDesk,
    readonly round: StoredRound,
    readonly userId: string,
  ) {}

  /** The player's phone has answered that it waits for the first hole. */
  private isAwake = false;

  private get holes() {
    return holesOf(this.backend.world, this.round.round?.courseId);
  }

  get firstHole() {
    return this.holes[0];
  }

  private tell(method: string, ...args: unknown[]) {
    this.backend.hubs.hole.toUser(this.userId, method, ...args);
  }

  /**
   * Lets `isPresent` succeed; until then the robot does not count the player of a first hole as
   * present.
   */
  answerHealthCheck() {
    this.isAwake = true;
  }

  /** Tells the round as it stands now, with what has changed it. */
  sync(event?: string, news?: unknown) {
    this.backend.rounds.tellChange(this.round, this.userId, event, news);
  }

  /**
   * The player's place may have changed, so the position is worked out again before the record is
   * sent.
   */
  lineMoved() {
    this.waitFor(this.firstHole);
    this.sync();
  }

  /** Nobody is at the robot for this round. */
  waitFor(hole: HoleMetadataDTO | undefined) {
    // The desk is asked anew at each call, so the position is right only as of this moment.
    const estimatedQueuePosition = this.desk.positionOf(this);
    this.round.holeQueue = { hole, holeNumber: hole?.holeNumber, estimatedQueuePosition };
    this.round.robotPlayer = null;
    this.round.robotViewers = [];
  }

  play(robot: Robot) {
    const { round, userId, holes, firstHole } = this;
    // Progress is kept nowhere but in the results. With results for holes 1 and 2 the third is
    // found; once each hole has one, the round completes after the last result has been shown for
    // a while.
    const hole = holes.find(({ id }) => !round.results?.some(({ holeId }) => holeId === id));
    if (!hole) return robot.timers.after(RESULT_SHOWN_MS, () => this.complete());
    const isFirst = hole === firstHole;
    // Only the first hole needs an answer from the phone, as the player may have waited long in
    // line. On later holes a connection to the hub is enough.
    this.isAwake = !isFirst;
    this.waitFor(hole);
    if (isFirst) this.sync();
    else this.sync('BroadcastNextHole', hole);
    robot.serve({
      userId,
      roundId: round.id,
      hole,
      hasBoard: true,
      isAtOnce: !isFirst && !this.desk.waiting.length,
      isPresent: () => {
        // Asked again and again: the phone may just be on its way to the game.
        if (!this.isAwake) this.tell('BroadcastFirstHoleQueueHealthCheck', round.id);
        return this.isAwake && this.backend.hubs.hole.hasUser(userId);
      },
      missed: () => {
        const { AutoCancelFirstHole, AutoCancelMidRound } = CancelRoundReasonEnumLocal;
        // `isFirst` is the value from when this hole was served, so the reason fits the hole that
        // was missed.
        this.cancel(isFirst ? AutoCancelFirstHole : AutoCancelMidRound);
      },
      ready: () => {
        // The record moves from queue to robot before it is sent, so the client never sees this
        // player in both places.
        round.holeQueue = null;
        round.robotPlayer = robot.player;
        round.robotViewers = [{ robotViewerType: RobotViewerTypeLocal.PlayView, holeId: hole.id }];
        this.sync('BroadcastReadyToPlay', round);
      },
      decided: (outcome) => {
        // The outcome must carry the `holeId`, or `play` would find the same hole open and serve
        // it again.
        const result = { roundId: round.id, ...outcome };
        round.results = [...(round.results ?? []), result];
        this.sync('BroadcastPuttCompletedv2', result);
      },
      done: () => this.play(robot),
    });
  }

  private complete() {
    const { backend, round, userId } = this;
    // Settled before `close`, while the round is still open.
    settleRound(backend, round, userId);
    const ending = { round: round.round, message: 'Round complete!' };
    const announce = () => this.tell('BroadcastRoundCompleted', ending);
    backend.rounds.close(round, userId, { cancelRoundReason: null, isRefunded: false, announce });
    this.desk.leave(this);
  }

  leave(userId: string, reason: CancelRoundReasonEnumLocal) {
    // The player did not want this one, so it is told as a failure.
    const isFailure = reason === CancelRoundReasonEnumLocal.ClientRoundInterrupted;
    this.cancel(reason, isFailure ? null : userId);
  }

  private cancel(cancelRoundReason: CancelRoundReasonEnumLocal, cancelledByUserId: string | null = null) {
    const { backend, round, userId, desk } = this;
    const { GameMenuCancel, WatchCamQueueUserCancel, AutoCancelFirstHole } = CancelRoundReasonEnumLocal;
    const isByPlayer = cancelRoundReason === GameMenuCancel || cancelRoundReason === WatchCamQueueUserCancel;
    // A putt whose result is still to come counts too. The robot's `hasPutted` says something
    // about this round only while it is the desk's current one, hence the comparison, and it is
    // read before `leave` gives up the place.
    const hasPutted = !!round.results?.length || (desk.current === this && desk.robot.hasPutted);
    // Only a player who quits after a putt loses the fee. `GameMenuCancel` with one result gives
    // no refund; the same without a putt does, and so does `AutoCancelMidRound` after three
    // results.
    const isRefunded = !hasPutted || !isByPlayer;
    if (isRefunded) {
      const { currencyTypePaidWith, currencyAmountPaid } = round.round ?? {};
      const currency = currencyTypePaidWith ?? UserCurrencyTypeLocal.Unknown;
      refund(backend.world, userId, currency, currencyAmountPaid ?? 0);
    }
    const announce = () => {
      const details = { cancelRoundReason, cancelledByUserId };
      // Three ways to tell it: a missed first hole uses the same message as `tellState`, a
      // cancellation with a player behind it names the round, and anything else is told as the
      // robot's failure.
      if (cancelRoundReason === AutoCancelFirstHole) {
        this.tell('BroadcastResumeRoundOver', { cancelRoundDetails: details, isRefunded });
      } else if (isByPlayer || cancelledByUserId) {
        this.tell('BroadcastRoundCancelledv2', round.id, details);
      } else {
        const message = 'The robot needs a break. Your round was cancelled.';
        this.tell('BroadcastRoundCancelledOnErrorv2', message, cancelRoundReason, round.id);
      }
    };
    backend.rounds.close(round, userId, { cancelRoundReason, isRefunded, announce });
    desk.leave(this);
  }
}
