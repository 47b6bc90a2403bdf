import { useAtom } from 'jotai';
import { appStore } from '@/domain/atoms/appStore';
import { isStillPlayer } from '@/domain/atoms/isStillPlayer';
import { freePlayReplenishStatusAtom } from '@/domain/atoms/store';
import { userIdAtom } from '@/domain/atoms/user';
import type { FreePlayReplenishStatus } from '@/domain/records/user';
import { timeout } from '@/domain/utils/timeout';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { answerOrder } from './answerOrder';
import { errorRecord } from './errorRecord';
import { UsersAPI } from './UsersAPI';

const log = new ZbqLogger('useGetFreePlayStatus');
const LOOK_EVERY_MS = 1500;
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
export async function awaitMoreFreePlays(before: FreePlayReplenishStatus | undefined) {
  const countOf = (status: typeof before) => status?.currentFreePlaysCount ?? 0;
  for (let looks = 0; looks < 5; looks += 1) {
    if (countOf(await getFreePlayReplenishStatus()) > countOf(before)) return;
    await timeout(LOOK_EVERY_MS);
  }
}

export function useGetFreePlayStatus() {
  const [freePlayReplenishStatus, setFreePlayReplenishStatus] = useAtom(freePlayReplenishStatusAtom);
  return { freePlayReplenishStatus, setFreePlayReplenishStatus, getFreePlayReplenishStatus };
}
