import { ZbqLogger } from '@/domain/ZbqLogger';
import { errorRecord } from '@/services/errorRecord';
import { inTime } from '@/services/inTime';

const log = new ZbqLogger('AuthLoadingFC');

/** For what the player can do without: nothing when it fails or takes too long. */
export async function unlessLost<T>(work: Promise<T>) {
  try {
    return await inTime(work);
  } catch (error) {
    log.error('the start-up goes on without an answer', errorRecord(error));
    return undefined;
  }
}
