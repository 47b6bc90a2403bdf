import { ZbqLogger } from '@/domain/ZbqLogger';
import { errorRecord } from './errorRecord';
import { inTime } from './inTime';
import { TokenHelper } from './TokenHelper';

const log = new ZbqLogger('refreshAccount');

/**
 * After a change of the account: its new rights come with a new token. Never rejects, since what is done is done: a
 * refresh that fails changes nothing about it.
 */
export async function refreshAccount() {
  try {
    await inTime(TokenHelper.GetToken(true));
  } catch (error) {
    log.error('refreshing failed', errorRecord(error));
  }
}
