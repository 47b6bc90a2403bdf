import { appStore } from '@/domain/atoms/appStore';
import { isStillPlayer } from '@/domain/atoms/isStillPlayer';
import { unclaimedPrizesAtom } from '@/domain/atoms/prizes';
import { userIdAtom } from '@/domain/atoms/user';
import type { UserPrize } from '@/domain/records/prize';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { answerOrder } from './answerOrder';
import { readFact, tellFact } from './justTold';
import { logRefusal } from './logRefusal';
import { UserPrizesAPI } from './UserPrizesAPI';

const log = new ZbqLogger('useGetUnclaimedPrizes');
const begin = answerOrder();

const claimOf = (userPrizeId: string) => `claimed ${userPrizeId}`;

/** Takes claimed prizes off the list; an answer may still hold them for some seconds. */
export function tellClaimed(ids: readonly string[]) {
  for (const id of ids) tellFact(claimOf(id), true);
  appStore.set(unclaimedPrizesAtom, (prizes) => prizes.filter(({ id }) => !ids.includes(id)));
}

/** Never rejects; gives the empty list, and leaves the atom as it was, when the server did not answer. */
export async function getUnclaimedPrizes(): Promise<UserPrize[]> {
  const userId = appStore.get(userIdAtom);
  if (!userId) return [];
  const isNews = begin();
  try {
    const { data } = await UserPrizesAPI.getAllUnclaimedUserPrizes(userId);
    if (!isStillPlayer(userId)) return [];
    const prizes = data?.filter(({ id }) => !readFact(claimOf(id), false)) ?? [];
    if (isNews()) appStore.set(unclaimedPrizesAtom, prizes);
    return appStore.get(unclaimedPrizesAtom);
  } catch (error) {
    logRefusal(log, error);
    return [];
  }
}

const loader = { getUnclaimedPrizes };
export const useGetUnclaimedPrizes = () => loader;
