import { timeout } from '@/domain/utils/timeout';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { errorRecord } from './errorRecord';
import { inTime } from './inTime';
import { HttpError, isPlainRefusal, type RestOptions, type RestResponse, rest } from './rest';
import { StorageHelper } from './storage';

const log = new ZbqLogger('final');

/** The connection that lost an answer is often gone for longer, and who hears of a failure too early pays again. */
const INSIST_MS = 15_000;
/** So long the backend may be at it behind a gateway that has given up, or its figures behind. */
const LATE_EFFECT_MS = 10_000;
const LOOK_PAUSE_MS = 1500;
const LONGEST_LOOK_MS = 10_000;
/** A look and its pause take less: the phone slept, and nobody looked meanwhile, or its clock was set. */
const SLEPT_MS = LONGEST_LOOK_MS + LOOK_PAUSE_MS + 1000;

type Limits = {
  patienceMs?: number;
  /** Nobody wants it any more. */
  signal?: AbortSignal;
  /** For what may be asked for twice: whether it goes out once more, unanswered as it is. */
  mayRepeat?: () => boolean | Promise<boolean>;
  /** A first "nothing" counts: the look-up takes its own time, or another try does no harm. */
  trustsFirstLook?: boolean;
};

/** What pays, claims, renames or ends something. It goes out by `settle` only. */
export type FinalRequest<T> = {
  /**
   * Sends it. When the answer is lost nobody knows whether it had its effect, so `lookUp` finds that out: anything but
   * false or nothing is what came of it, in place of the answer. Rejects with the failure if nothing did.
   */
  settle<Found>(
    lookUp: (failure: unknown) => Promise<Found>,
    limits?: Limits,
  ): Promise<T | Exclude<Found, false | null | undefined>>;
};

type Traits = {
  /**
   * A repeat may be refused, such as for want of tokens, and networks repeat requests by themselves: a refusal may mean
   * that it was done.
   */
  isRefusedOnceDone?: boolean;
};

type Attempt<T> = { isAnswered: true; answer: T } | { isAnswered: false; failure: unknown };

const isNothing = (found: unknown): found is false | null | undefined => found == null || found === false;

/**
 * Gives what `lookUp` finds, or undefined if it can't be learnt. "Nothing" is believed only after a while, since it may
 * be on its way. Never rejects.
 */
export async function findOut<Found>(
  lookUp: () => Promise<Found>,
  { patienceMs = LONGEST_LOOK_MS, trustsFirstLook }: Limits = {},
  insistMs = INSIST_MS,
) {
  for (let lookedMs = 0; ; ) {
    const began = Date.now();
    try {
      const found = await inTime(lookUp(), Math.min(patienceMs, LONGEST_LOOK_MS));
      if (!isNothing(found) || trustsFirstLook || lookedMs >= LATE_EFFECT_MS) return found;
    } catch (error) {
      log.error('nobody knows what came of it', errorRecord(error));
      if (lookedMs >= insistMs) return undefined;
    }
    await timeout(LOOK_PAUSE_MS);
    const tookMs = Date.now() - began;
    if (tookMs >= 0 && tookMs < SLEPT_MS) lookedMs += tookMs;
  }
}

/** For what goes out by other ways than `final`, too. */
export const finalRequest = <T>(
  send: (signal: AbortSignal) => Promise<T>,
  { isRefusedOnceDone = false }: Traits = {},
): FinalRequest<T> => ({
  async settle<Found>(lookUp: (failure: unknown) => Promise<Found>, limits: Limits = {}) {
    const { patienceMs, signal, mayRepeat } = limits;
    const player = StorageHelper.getUser()?.id;
    const isOthers = (error: unknown) =>
      (error instanceof HttpError && error.kind === 'abort') || StorageHelper.getUser()?.id !== player;
    /** From then on a refusal may come from what the first one did. */
    let isRepeated = false;

    const attempt = async (): Promise<Attempt<T>> => {
      const sending = new AbortController();
      const abort = () => sending.abort();
      signal?.addEventListener('abort', abort);
      try {
        return { isAnswered: true, answer: await inTime(send(sending.signal), patienceMs) };
      } catch (failure) {
        // It may still wait for a connection or a new token, and must not go out once the player knows that it failed.
        abort();
        const mayBeDone = !isPlainRefusal(failure) || isRefusedOnceDone || isRepeated;
        if (isOthers(failure) || !mayBeDone) throw failure;
        return { isAnswered: false, failure };
      } finally {
        signal?.removeEventListener('abort', abort);
      }
    };

    let result = await attempt();
    if (!result.isAnswered && !isPlainRefusal(result.failure) && (await mayRepeat?.())) {
      if (isOthers(result.failure)) throw result.failure;
      isRepeated = true;
      result = await attempt();
    }
    if (result.isAnswered) return result.answer;
    const { failure } = result;
    const look = () => lookUp(failure);
    // The refusal of the first one leaves nothing to wait for.
    const found = await (isPlainRefusal(failure) && !isRepeated
      ? findOut(look, { patienceMs, trustsFirstLook: true }, LOOK_PAUSE_MS)
      : findOut(look, limits));
    if (isNothing(found) || isOthers(failure)) throw failure;
    return found as Exclude<Found, false | null | undefined>;
  },
});

type Options = Omit<RestOptions, 'signal'> & Traits;

const asked = <T>(options: Options, ask: (options: RestOptions) => Promise<RestResponse<T>>) =>
  finalRequest(async (signal) => (await ask({ ...options, signal })).data, options);

/** Like `rest`, for what would be no use, or do harm, if it were done twice. */
export const final = {
  get: (path: string, options: Options = {}) => asked<unknown>(options, (all) => rest.get(path, all)),
  post: <T>(path: string, body?: unknown, options: Options = {}) =>
    asked<T>(options, (all) => rest.once.post(path, body, all)),
  put: <T>(path: string, body?: unknown, options: Options = {}) =>
    asked<T>(options, (all) => rest.once.put(path, body, all)),
  delete: <T>(path: string, options: Options = {}) => asked<T>(options, (all) => rest.once.delete(path, all)),
};
