import { timeout } from '@/domain/utils/timeout';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { errorRecord } from '@/services/errorRecord';

const log = new ZbqLogger('AuthLoadingFC');

/** Phones set no limit of their own to how long an answer may take. */
export const LONGEST_WAIT_MS = 30_000;

/** Fails when the answer takes too long, so that the player gets the screen back. */
export const inTime = <T>(work: Promise<T>): Promise<T> =>
  Promise.race([
    work,
    timeout(LONGEST_WAIT_MS).then(() => {
      throw new Error('No answer came in time');
    }),
  ]);

/** For what the player can do without: nothing when it fails or takes too long. */
export async function unlessLost<T>(work: Promise<T>) {
  try {
    return await inTime(work);
  } catch (error) {
    log.error('the start-up goes on without an answer', errorRecord(error));
    return undefined;
  }
}
