import { serverTextDictAtom } from '@/domain/atoms/app';
import { appStore } from '@/domain/atoms/appStore';
import type { UserVideoReplay } from '@/domain/records/social';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { errorRecord } from '@/services/errorRecord';
import { openShareSheet } from '@/ui/openShareSheet';

const log = new ZbqLogger('shareReplay');

/** Hands a replay's link to the phone's share sheet, and answers whether that opened. */
export async function shareReplay({ replayUrl }: UserVideoReplay) {
  const title = appStore.get(serverTextDictAtom)[ServerTextKey.CHECKOUT_SWEET_SHOT];
  try {
    await openShareSheet({ title, message: replayUrl ?? '' });
    return true;
  } catch (error) {
    log.error('Error sharing a replay', errorRecord(error));
    return false;
  }
}
