import { UserTutorialEnumLocal } from '@/domain/LocalEnums';
import type { UserPrize } from '@/domain/records/prize';
import { timeout } from '@/domain/utils/timeout';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { AnalyticEventName } from '@/services/AnalyticEventName';
import { errorRecord } from '@/services/errorRecord';
import { inTime } from '@/services/inTime';
import { UsersAPI } from '@/services/UsersAPI';
import { getUserDataState } from '@/services/useGetUserDataState';
import { trackEvent } from '@/services/useTrackAnalyticEvent';

const log = new ZbqLogger('PlayTutorialScreen');

const LONGEST_ANSWER_MS = 15_000;
const RETRY_AFTER_MS = 500;

/** Answers with the first prize, if there is one. After two failures the tutorial comes again at the next start. */
export async function completeTutorial(userId: string, isWanted: () => boolean): Promise<UserPrize | null> {
  const complete = () =>
    inTime(UsersAPI.completeTutorial(userId, UserTutorialEnumLocal.Gameplay), LONGEST_ANSWER_MS);
  try {
    const { data: prize } = await complete().catch(async (error) => {
      log.warn('not completed at first', errorRecord(error));
      await timeout(RETRY_AFTER_MS);
      if (!isWanted()) throw error;
      return complete();
    });
    trackEvent(AnalyticEventName.GamePlay_Tutorial_Complete);
    // The prize, and what the player has learnt.
    getUserDataState();
    return prize || null;
  } catch (error) {
    log.error('not completed', errorRecord(error));
    return null;
  }
}
