import { useAtom } from 'jotai';
import { appStore } from '@/domain/atoms/appStore';
import { isStillPlayer } from '@/domain/atoms/isStillPlayer';
import { freePlayReplenishStatusAtom } from '@/domain/atoms/store';
import { userIdAtom } from '@/domain/atoms/user';
import type { FreePlayReplenishStatus } from '@/domain/records/user';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { answerOrder } from './answerOrder';
import { askUntil } from './askUntil';
import { errorRecord } from './errorRecord';
import { UsersAPI } from './UsersAPI';

const log = new ZbqLogger('useGetFreePlayStatus');
const begin = answerOrder();

/** Refreshes the player's free plays, and gives them. Never rejects: without an answer there is nothing to give. */
export async function getFreePlayReplenishStatus() {
  const userId = appStore.get(userIdAtom);
  if (!userId) return;
  const isNews = begin();
  try {
    const { data } = await UsersAPI.getFreePlayReplenishStatus(userId);
    if (!data || !isStillPlayer(userId)) return;
    if (isNews()) appStore.set(freePlayReplenishStatusAtom, data);
    return data;
  } catch (error) {
    log.error('getFreeplayReplenishStatus', errorRecord(error));
  }
}

/** Some were earned: the backend's count may follow some seconds later. */
export function awaitMoreFreePlays(before: FreePlayReplenishStatus | undefined) {
  const countOf = (status: typeof before) => status?.currentFreePlaysCount ?? 0;
  const hasMore = async () => countOf(await getFreePlayReplenishStatus()) > countOf(before);
  askUntil(hasMore).catch((error) => log.error(errorRecord(error)));
}

export function useGetFreePlayStatus() {
  const [freePlayReplenishStatus, setFreePlayReplenishStatus] = useAtom(freePlayReplenishStatusAtom);
  return { freePlayReplenishStatus, setFreePlayReplenishStatus, getFreePlayReplenishStatus };
}
