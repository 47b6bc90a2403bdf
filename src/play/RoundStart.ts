import { AppEventBus } from '@/domain/AppEventBus';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { appStore } from '@/domain/atoms/appStore';
import { userIdAtom } from '@/domain/atoms/user';
import type { RoundAggregate } from '@/domain/records/round';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { timeout } from '@/domain/utils/timeout';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { errorRecord } from '@/services/errorRecord';
import type { FinalRequest } from '@/services/final';
import { logRefusal } from '@/services/logRefusal';
import { HttpError } from '@/services/rest';
import { TokenHelper } from '@/services/TokenHelper';
import { currentRouteAtom } from '@/shell/bars';
import { isRoundInDoubtAtom, lookUpRound } from '@/shell/resumeRound';

const log = new ZbqLogger('RoundStart');

const PATIENCE_MS = 30_000;
const LOOK_PAUSE_MS = 3000;
const LOOK_PATIENCE_MS = 8000;
const UNANSWERED = 'unanswered';
const ALREADY_PLAYING = 'RoundsController-StartRound-E02';

/** How the player came to the round: queued for it, called back to it, or found by asking, just paid for or before. */
export type Arrival = 'queued' | 'resumed' | 'paid' | 'found';

export type RoundStartState = { isStarting: boolean; error: string };

/** A screen with a way into a round. */
export type RoundHost = {
  /** Loads and connects what the round needs; false when something stays missing. */
  prepare(): Promise<boolean>;
  /** Undoes `prepare`. */
  release(): Promise<unknown>;
  /** Asks for the round that the player pays for. A request that has to go out twice asks first whether it is still wanted. */
  pay(mayRepeat: () => boolean): FinalRequest<unknown>;
  /** Whether this round leads away from the screen now. */
  isWanted?(round: RoundAggregate, arrival: Arrival): boolean;
  /** Leads the player to the round; false when it can't go on in this app. */
  open(round: RoundAggregate, arrival: Arrival): Promise<boolean>;
  show(state: RoundStartState): void;
};

const textOf = (key: ServerTextKey) => appStore.get(serverTextDictAtom)[key];

/**
 * The one way into a round, whichever screen the player takes it from. Each start, each hand-over and the end of what
 * is not yet paid for begin a new turn; what an older turn learns later changes nothing. What was paid for is looked
 * for wherever the player has gone meanwhile.
 */
export class RoundStart {
  private turn = 0;
  private stage: 'idle' | 'preparing' | 'paying' = 'idle';
  /** Runs while a player who hasn't paid waits and can't press again. */
  private patience?: ReturnType<typeof setTimeout>;
  private giveUpAt = 0;
  /** Whether the player sees the start of a round that is being paid for. */
  private isWatched = false;
  private isOpening = false;
  private released: Promise<unknown> = Promise.resolve();
  /** The screen that the player sees. */
  private host?: RoundHost;
  /** The one that the running start belongs to. */
  private starter?: RoundHost;
  private stopListening?: () => void;

  /** The host is on the screen until the returned operation is called. */
  enter(host: RoundHost) {
    this.host = host;
    this.stopListening ??= this.listen();
    void this.lookAgain();
    return () => {
      if (this.starter === host || this.host === host) this.leave();
      if (this.host === host) this.host = undefined;
      this.rest();
    };
  }

  /** A start runs, or a round that was paid for is on its way. */
  get isBusy() {
    return this.stage !== 'idle' || this.isOpening;
  }

  async start() {
    if (this.stage === 'paying') {
      // The player has closed the dialog of a round that is still on its way.
      this.isWatched = true;
      this.show({ isStarting: true, error: '' });
      return;
    }
    if (this.isBusy || !this.host) return;
    this.patience = setTimeout(() => this.interrupt(), PATIENCE_MS);
    this.show({ isStarting: true, error: '' });
    const wasInDoubt = appStore.get(isRoundInDoubtAtom);
    const isReady = await this.prepareToPay();
    if (isReady === undefined) return;
    clearTimeout(this.patience);
    if (!isReady) await this.fail();
    else await this.pay(wasInDoubt);
  }

  /**
   * Connects what a round needs. After true the host pays at once: no wait lies between. False: something is missing;
   * undefined: nobody waits any more.
   */
  async prepareToPay() {
    const { host } = this;
    if (!host || this.isBusy) return undefined;
    this.turn += 1;
    const { turn } = this;
    this.starter = host;
    this.stage = 'preparing';
    const isPrepared = await this.prepare(host);
    if (turn !== this.turn) return undefined;
    if (isPrepared) {
      this.stage = 'paying';
      appStore.set(isRoundInDoubtAtom, true);
      this.giveUpAt = Date.now() + PATIENCE_MS;
    }
    return isPrepared;
  }

  /** Something that brings a round was paid for. Answers whether it led the player there, by whatever way. */
  async awaitRound() {
    const { turn } = this;
    this.giveUpAt = Date.now() + PATIENCE_MS;
    // Usually the announcement is here before that.
    await timeout(LOOK_PAUSE_MS);
    return turn !== this.turn || this.findRound(true);
  }

  /**
   * Asks for the player's round and leads there. A clear "none" ends the search, unless the round is sure to come.
   */
  async findRound(isSureToCome = false): Promise<boolean> {
    const { turn } = this;
    const arrival = this.stage === 'paying' ? 'paid' : 'found';
    for (;;) {
      const round = await this.look(arrival);
      if (turn !== this.turn) return true;
      if (round) return this.open(round, arrival);
      if ((round === null && !isSureToCome) || Date.now() >= this.giveUpAt) return false;
      await timeout(LOOK_PAUSE_MS);
      if (turn !== this.turn) return true;
    }
  }

  async resumeActiveRound() {
    const { turn } = this;
    this.giveUpAt = Date.now();
    const isFound = await this.findRound();
    if (!isFound && turn === this.turn) this.settle(textOf(ServerTextKey.UNABLE_TO_RESUME_ROUND));
  }

  /** Of several announcements of the round, the first one leads the player there. */
  async open(round: RoundAggregate, arrival: Arrival) {
    const host = this.starter ?? this.host;
    if (!host || this.isOpening || host.isWanted?.(round, arrival) === false) return false;
    this.isOpening = true;
    this.turn += 1;
    // From here on the hubs are the round's.
    this.stage = 'idle';
    let isOpen = false;
    try {
      await this.released;
      isOpen = await host.open(round, arrival);
      if (isOpen) appStore.set(isRoundInDoubtAtom, false);
    } catch (error) {
      log.error('The round could not be opened', errorRecord(error));
    }
    this.isOpening = false;
    this.settle(isOpen ? '' : textOf(ServerTextKey.UNABLE_TO_RESUME_ROUND));
    return isOpen;
  }

  /** For the app's way to the background. A round that is being paid for is still waited for. */
  interrupt() {
    if (this.stage === 'preparing' && this.patience !== undefined) this.leave();
  }

  /** While the app was away nobody could look. */
  comeBack() {
    if (this.stage === 'paying') this.giveUpAt = Date.now() + PATIENCE_MS;
  }

  /** The play flow was closed, or its screen is gone. */
  leave() {
    if (this.stage === 'paying') {
      this.isWatched = false;
      this.show({ isStarting: false, error: '' });
      return;
    }
    this.turn += 1;
    if (this.stage === 'preparing') void this.release();
    this.settle();
  }

  /** No round comes of this start. */
  async giveUp() {
    this.turn += 1;
    this.stage = 'idle';
    const released = this.release();
    this.settle();
    await released;
  }

  private async prepare(host: RoundHost) {
    try {
      await this.released;
      const isPrepared = await host.prepare();
      // Renewed now, so that no renewal comes between the player's decision and the payment.
      await TokenHelper.GetToken();
      return isPrepared;
    } catch (error) {
      logRefusal(log, error);
      return false;
    }
  }

  private async pay(wasInDoubt: boolean) {
    const { turn, starter } = this;
    const isOutdated = () => turn !== this.turn;
    this.isWatched = true;
    const mayRepeat = () => this.isWatched && !isOutdated();
    // Without an answer for so long, the round itself is looked for.
    const limits = { patienceMs: PATIENCE_MS };
    try {
      const answer = await starter?.pay(mayRepeat).settle(async () => UNANSWERED, limits);
      if (isOutdated()) return;
      if (answer !== UNANSWERED) {
        if ((await this.awaitRound()) || isOutdated()) return;
        this.settle(textOf(ServerTextKey.UNABLE_TO_RESUME_ROUND));
      } else if (!(await this.findRound()) && !isOutdated()) await this.fail();
    } catch (error) {
      if (isOutdated()) return;
      logRefusal(log, error);
      const { status = 0, body = {} } = error instanceof HttpError ? error : {};
      if (status === 400 && body.errorCode === ALREADY_PLAYING) {
        this.stage = 'idle';
        await this.resumeActiveRound();
        return;
      }
      // An earlier start may have paid for the round that this one is refused for.
      appStore.set(isRoundInDoubtAtom, wasInDoubt);
      if (!(wasInDoubt && (await this.findRound())) && !isOutdated()) {
        await this.fail(status === 400 && body.message);
      }
    }
  }

  private async fail(message?: string | null | false) {
    const { turn } = this;
    await this.release();
    if (turn === this.turn) this.settle(message || textOf(ServerTextKey.UNABLE_TO_START_ROUND));
  }

  /** The announcement of a round that was paid for may have been lost with the connection before. */
  private async lookAgain() {
    if (!appStore.get(isRoundInDoubtAtom)) return;
    const { turn } = this;
    const round = await this.look('paid');
    if (round && turn === this.turn) await this.open(round, 'paid');
  }

  /** Null: there is none; undefined: nobody could tell. */
  private async look(arrival: Arrival) {
    const round = await lookUpRound(appStore.get(userIdAtom) ?? '', LOOK_PATIENCE_MS);
    // While one is being paid for, the backend may still be at it.
    if (round === null && this.stage === 'idle') appStore.set(isRoundInDoubtAtom, false);
    return round && (this.starter ?? this.host)?.isWanted?.(round, arrival) === false ? null : round;
  }

  /** A round that is over may be announced once more. Who has just paid for one doesn't wait for the difference. */
  private async hear(round: RoundAggregate, arrival: Arrival) {
    if (this.stage !== 'paying') {
      const running = await lookUpRound(appStore.get(userIdAtom) ?? '', LOOK_PATIENCE_MS);
      if (running !== undefined && running?.id !== round.id) return;
    }
    await this.open(round, arrival);
  }

  private listen() {
    const ends = [
      AppEventBus.on(
        'ConnectionHub_handlePlayerQueuedForFirstHole',
        (round) => void this.hear(round, 'queued'),
      ),
      AppEventBus.on('ConnectionHub_handleResumeRound', (round) => {
        if (round.robotPlayer || round.holeQueue) void this.hear(round, 'resumed');
        else void (this.stage === 'paying' ? this.lookAgain() : this.resumeActiveRound());
      }),
      AppEventBus.on('ConnectionHub_broadcastCallerHubConnected', () => void this.lookAgain()),
      // Another way has led to the game, such as a new start of the app.
      appStore.sub(currentRouteAtom, () => {
        if (this.stage !== 'paying' || appStore.get(currentRouteAtom)?.name !== 'GameScreenV3') return;
        this.turn += 1;
        this.settle();
      }),
    ];
    return () => {
      for (const end of ends) end();
    };
  }

  private rest() {
    if (this.host || this.isBusy) return;
    this.stopListening?.();
    this.stopListening = undefined;
  }

  private release() {
    const host = this.starter;
    this.released = host?.release().catch((error) => log.error(errorRecord(error))) ?? this.released;
    return this.released;
  }

  private show(state: RoundStartState) {
    (this.host ?? this.starter)?.show(state);
  }

  private settle(error = '') {
    clearTimeout(this.patience);
    this.patience = undefined;
    this.stage = 'idle';
    this.show({ isStarting: false, error });
    this.starter = undefined;
    this.rest();
  }
}

/** One for the whole app: a player is in one round at most. */
export const roundStart = new RoundStart();
