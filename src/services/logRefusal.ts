import type { ZbqLogger } from '@/domain/ZbqLogger';
import { errorRecord } from './errorRecord';
import { isRefusal } from './rest';

/** Logs why a loader got nothing. Of the server's refusals only status 400 says something worth keeping. */
export function logRefusal(log: ZbqLogger, error: unknown) {
  const isSilent = isRefusal(error) && error.status !== 400;
  if (!isSilent) log.error(errorRecord(error));
}
