import type { ZbqLogger } from '@/domain/ZbqLogger';
import { errorRecord } from './errorRecord';
import { HttpError } from './rest';

/** Logs why a loader got nothing. Of the server's refusals only status 400 says something worth keeping. */
export function logRefusal(log: ZbqLogger, error: unknown) {
  const isSilent = error instanceof HttpError && error.kind === 'status' && error.status !== 400;
  if (!isSilent) log.error(errorRecord(error));
}
