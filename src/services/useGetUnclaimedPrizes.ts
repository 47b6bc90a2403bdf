import { appStore } from '@/domain/atoms/appStore';
import { isStillPlayer } from '@/domain/atoms/isStillPlayer';
import { unclaimedPrizesAtom } from '@/domain/atoms/prizes';
import { userIdAtom } from '@/domain/atoms/user';
import type { UserPrize } from '@/domain/records/prize';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { answerOrder } from './answerOrder';
import { logRefusal } from './logRefusal';
import { UserPrizesAPI } from './UserPrizesAPI';

const log = new ZbqLogger('useGetUnclaimedPrizes');
const begin = answerOrder();

/** Never rejects; gives the empty list, and leaves the atom as it was, when the server did not answer. */
export async function getUnclaimedPrizes(): Promise<UserPrize[]> {
  const userId = appStore.get(userIdAtom);
  if (!userId) return [];
  const isNews = begin();
  try {
    const prizes = (await UserPrizesAPI.getAllUnclaimedUserPrizes(userId)).data ?? [];
    if (!isStillPlayer(userId)) return [];
    if (isNews()) appStore.set(unclaimedPrizesAtom, prizes);
    return appStore.get(unclaimedPrizesAtom);
  } catch (error) {
    logRefusal(log, error);
    return [];
  }
}

const loader = { getUnclaimedPrizes };
export const useGetUnclaimedPrizes = () => loader;
