import { UserTutorialEnumLocal } from '@/domain/LocalEnums';
import type { UserPrize } from '@/domain/records/prize';
import { timeout } from '@/domain/utils/timeout';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { AnalyticEventName } from '@/services/AnalyticEventName';
import { lookAtAccount } from '@/services/accountChanges';
import { errorRecord } from '@/services/errorRecord';
import { UsersAPI } from '@/services/UsersAPI';
import { getUserDataState } from '@/services/useGetUserDataState';
import { trackEvent } from '@/services/useTrackAnalyticEvent';

const log = new ZbqLogger('PlayTutorialScreen');

const LONGEST_ANSWER_MS = 15_000;
const RETRY_AFTER_MS = 500;

/** Answers with the first prize, if there is one. After two failures the tutorial comes again at the next start. */
export async function completeTutorial(userId: string, isWanted: () => boolean): Promise<UserPrize | null> {
  const { Gameplay } = UserTutorialEnumLocal;
  // What it brought is the player's all the same, but can't be shown any more.
  const findCompleted = async () => {
    const { user } = await lookAtAccount();
    return user?.completedTutorials?.includes(Gameplay) && 'completed';
  };
  const complete = () =>
    UsersAPI.completeTutorial(userId, Gameplay).settle(findCompleted, { patienceMs: LONGEST_ANSWER_MS });
  try {
    const prize = await complete().catch(async (error) => {
      log.warn('not completed at first', errorRecord(error));
      await timeout(RETRY_AFTER_MS);
      if (!isWanted()) throw error;
      return complete();
    });
    trackEvent(AnalyticEventName.GamePlay_Tutorial_Complete);
    // The prize, and what the player has learnt.
    getUserDataState();
    return prize === 'completed' ? null : prize || null;
  } catch (error) {
    log.error('not completed', errorRecord(error));
    return null;
  }
}
