import { serverTextDictAtom } from '@/domain/atoms/app';
import { appStore } from '@/domain/atoms/appStore';
import { userIdAtom } from '@/domain/atoms/user';
import type { RoundAggregate, StartRoundDTO } from '@/domain/records/round';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { errorRecord } from '@/services/errorRecord';
import { inTime } from '@/services/inTime';
import { logRefusal } from '@/services/logRefusal';
import { RoundAggregateAPI } from '@/services/RoundAggregateAPI';
import { RoundsAPI } from '@/services/RoundsAPI';
import { HttpError } from '@/services/rest';
import { StorageHelper } from '@/services/storage';
import { TokenHelper } from '@/services/TokenHelper';

const log = new ZbqLogger('RoundStart');

const PATIENCE_MS = 30_000;
const ALREADY_PLAYING = 'RoundsController-StartRound-E02';

/** How the player came to the round: just queued for it, called back by the backend, or found by asking. */
export type Arrival = 'queued' | 'resumed' | 'found';

export type RoundStartState = { isStarting: boolean; error: string };

export type RoundScreen = {
  /** Loads and connects what the round needs; false when something stays missing. */
  prepare(): Promise<boolean>;
  /** Undoes `prepare`. */
  release(): Promise<unknown>;
  /** Leads the player to the round; false when it can't go on in this app. */
  open(round: RoundAggregate, arrival: Arrival): Promise<boolean>;
  show(state: RoundStartState): void;
};

type Outcome =
  /** The connection hub announces the round. */
  | { status: 'requested' }
  /** Nothing was paid, because nobody waits any more. */
  | { status: 'abandoned' }
  | { status: 'alreadyPlaying' }
  /** The payment may have gone through all the same. */
  | { status: 'unanswered' }
  | { status: 'refused'; message?: string | null };

function readFailure(error: unknown): Outcome {
  if (!(error instanceof HttpError)) return { status: 'refused' };
  const { status, body } = error;
  if (status === 400 && body.errorCode === ALREADY_PLAYING) return { status: 'alreadyPlaying' };
  if (status === 400) return { status: 'refused', message: body.message };
  return { status: status === 0 || status >= 500 ? 'unanswered' : 'refused' };
}

/** `mayPay` is asked last of all: no wait lies between its answer and the payment. */
async function requestRound(
  round: StartRoundDTO,
  prepare: () => Promise<boolean>,
  mayPay: () => boolean,
): Promise<Outcome> {
  try {
    const isPrepared = await prepare();
    // Where it can't be renewed, the stored one may still be good.
    const token = (await TokenHelper.GetToken()) ?? StorageHelper.getToken();
    if (!isPrepared) return { status: 'refused' };
    if (!mayPay()) return { status: 'abandoned' };
    await RoundsAPI.startRound(round, token);
    return { status: 'requested' };
  } catch (error) {
    logRefusal(log, error);
    return readFailure(error);
  }
}

const textOf = (key: ServerTextKey) => appStore.get(serverTextDictAtom)[key];

/**
 * The way from the player's confirmation into a paid round, for one screen. Each start, each hand-over and the end of
 * the play flow begin a new turn; what an older turn learns later changes nothing.
 */
export class RoundStart {
  private turn = 0;
  private stage: 'idle' | 'preparing' | 'paying' = 'idle';
  /** Runs while the player waits and can't press again. */
  private patience?: ReturnType<typeof setTimeout>;
  private isOpening = false;
  private released: Promise<unknown> = Promise.resolve();

  constructor(private readonly screen: RoundScreen) {}

  async start(round: StartRoundDTO) {
    if (this.patience !== undefined || this.isOpening) return;
    this.turn += 1;
    const { turn } = this;
    const isOutdated = () => turn !== this.turn;
    this.stage = 'preparing';
    this.patience = setTimeout(() => this.stopWaiting(), PATIENCE_MS);
    this.screen.show({ isStarting: true, error: '' });

    const prepare = () => this.released.then(() => this.screen.prepare());
    const mayPay = () => {
      if (isOutdated() || this.patience === undefined) return false;
      this.stage = 'paying';
      return true;
    };
    const outcome = await requestRound(round, prepare, mayPay);
    if (isOutdated() || outcome.status === 'requested' || outcome.status === 'abandoned') return;

    if (outcome.status === 'alreadyPlaying') {
      await this.resumeActiveRound();
      return;
    }
    if (outcome.status === 'unanswered') {
      const found = await this.findActiveRound();
      if (isOutdated()) return;
      if (found) {
        await this.open(found, 'found');
        return;
      }
    }
    await this.release();
    if (isOutdated()) return;
    const message = outcome.status === 'refused' && outcome.message;
    this.settle(message || textOf(ServerTextKey.UNABLE_TO_START_ROUND));
  }

  async resumeActiveRound() {
    const { turn } = this;
    const round = await this.findActiveRound();
    if (turn !== this.turn) return;
    if (round) await this.open(round, 'found');
    else this.settle(textOf(ServerTextKey.UNABLE_TO_RESUME_ROUND));
  }

  /** Of several announcements of the round, the first one leads the player there. */
  async open(round: RoundAggregate, arrival: Arrival) {
    if (this.isOpening) return;
    this.isOpening = true;
    this.turn += 1;
    // From here on the hubs are the round's.
    this.stage = 'idle';
    try {
      await this.released;
      if (await this.screen.open(round, arrival)) this.settle();
      else this.settle(textOf(ServerTextKey.UNABLE_TO_RESUME_ROUND));
    } catch (error) {
      log.error('The round could not be opened', errorRecord(error));
      this.settle(textOf(ServerTextKey.UNABLE_TO_RESUME_ROUND));
    } finally {
      this.isOpening = false;
    }
  }

  /** The announcement of a round that was paid for may have been lost together with a connection. */
  async lookAgain() {
    if (this.stage !== 'paying') return;
    const { turn } = this;
    const round = await this.findActiveRound();
    if (round && turn === this.turn) await this.open(round, 'found');
  }

  /** For the app's way to the background. A round that is being paid for is still waited for. */
  interrupt() {
    if (this.stage === 'preparing') this.stopWaiting();
  }

  /** The play flow was closed, or its screen is gone. */
  leave() {
    this.turn += 1;
    if (this.stage === 'preparing') void this.release();
    this.settle();
  }

  private async findActiveRound() {
    try {
      return (await inTime(RoundAggregateAPI.get(appStore.get(userIdAtom) ?? ''))).data;
    } catch (error) {
      logRefusal(log, error);
      return null;
    }
  }

  private release() {
    this.released = this.screen.release().catch((error) => log.error(errorRecord(error)));
    return this.released;
  }

  private stopWaiting(error = '') {
    clearTimeout(this.patience);
    this.patience = undefined;
    this.screen.show({ isStarting: false, error });
  }

  private settle(error = '') {
    this.stage = 'idle';
    this.stopWaiting(error);
  }
}
