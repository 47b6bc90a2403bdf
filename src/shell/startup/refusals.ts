import type { HttpError } from '@/services/rest';
import { AuthLoadingState } from './AuthLoadingState';

type RetryReason = 'createAccountFailed' | 'other';

type Refusal = {
  /** Tried again by itself, at most so often in a row. */
  retry?: { reason: RetryReason; cap: number };
  /** After that: the login dialog, or a page that only support can lead on from. */
  end: 'login' | 'forcedLogin' | AuthLoadingState;
  /** Outside services are not to follow this player any longer. */
  endsTracking?: boolean;
};

const accountFailed: Refusal = {
  retry: { reason: 'createAccountFailed', cap: 2 },
  end: AuthLoadingState.ERROR,
};
const serverError: Refusal = { retry: { reason: 'other', cap: 1 }, end: 'login' };
const unknownToken: Refusal = { end: 'login', endsTracking: true };

const refusals: Readonly<Record<string, Refusal>> = {
  'bad-auth-01': accountFailed,
  'bad-auth-02': { end: 'forcedLogin' },
  'bad-auth-03': serverError,
  'bad-auth-04': unknownToken,
  'bad-auth-05': unknownToken,
  'bad-auth-08': serverError,
  'bad-auth-10': serverError,
  'bad-auth-13': { end: AuthLoadingState.BAN_DELETE_SUPPORT, endsTracking: true },
  'bad-auth-14': serverError,
  'bad-auth-16': { end: AuthLoadingState.PREVIOUSLY_DELETED, endsTracking: true },
};

/** What to do about a sign-in that the server refused with this code. */
export const refusalOf = (errorCode: string | null | undefined): Refusal =>
  refusals[errorCode ?? ''] ?? { end: 'login' };

/**
 * The server turned the stored account down, and would do so again. Without a code it could not read the request, and
 * with another status a gateway spoke in its place.
 */
export const isAccountRefusal = ({ status, body: { errorCode } }: HttpError) =>
  status === 400 && !!errorCode && refusalOf(errorCode) !== serverError;

const MAX_RETRIES = 5;

/** Counts the retries of one showing of the start-up screen. */
export class Retries {
  private reason?: RetryReason;
  private count = 0;
  private total = 0;

  /** The player began anew. The total stays: nobody can keep the server busy by tapping. */
  restart() {
    this.count = 0;
  }

  /** Whether to try again; a yes is counted. */
  take({ reason, cap }: { reason: RetryReason; cap: number }) {
    if (this.total >= MAX_RETRIES) return false;
    if (reason !== this.reason) {
      this.reason = reason;
      this.count = 0;
    } else if (this.count >= cap) {
      return false;
    }
    this.count += 1;
    this.total += 1;
    return true;
  }
}
