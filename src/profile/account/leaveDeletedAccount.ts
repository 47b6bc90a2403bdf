/*
 * Tells the device services and analytics that the account is gone, then logs out. The farewells
 * start together and share one time limit; each catches its own error, so one failure does not cut
 * the others short.
 */
import { ZbqLogger } from '@/domain/ZbqLogger';
import { advertisements } from '@/platform/advertisements';
import { analytics } from '@/platform/analytics';
import { engagement } from '@/platform/engagement';
import { AnalyticEventName } from '@/services/AnalyticEventName';
import { errorRecord } from '@/services/errorRecord';
import { inTime } from '@/services/inTime';
import { StorageHelper } from '@/services/storage';
import { trackEvent } from '@/services/useTrackAnalyticEvent';

const log = new ZbqLogger('DeleteUserModal');
const PATIENCE_MS = 5000;

/**
 * Kept as functions, so nothing runs before the call and even a synchronous throw lands in the try
 * below.
 */
const goodbyes: (() => unknown)[] = [
  () => StorageHelper.setHasPreviousAuthSuccess(false),
  () => analytics.setCollectionEnabled(false),
  () => engagement.setOptOut(true),
  () => advertisements.setConsent(false),
  () => trackEvent(AnalyticEventName.User_DeleteAccount),
];

/** Outside services may fail or hang: the logout comes all the same. */
export async function leaveDeletedAccount(logout: () => Promise<void>) {
  const said = goodbyes.map(async (say) => {
    try {
      await say();
    } catch (error) {
      log.error('a service was not told of the deletion', errorRecord(error));
    }
  });
  // The catch turns a rejection from the wait into a log entry; without it the logout would be
  // skipped.
  await inTime(Promise.all(said), PATIENCE_MS).catch((error) => log.error(errorRecord(error)));
  await logout();
}
