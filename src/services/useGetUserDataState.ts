import { appStore } from '@/domain/atoms/appStore';
import { isStillPlayer } from '@/domain/atoms/isStillPlayer';
import { userDataStateAtom, userIdAtom } from '@/domain/atoms/user';
import { timeout } from '@/domain/utils/timeout';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { answerOrder } from './answerOrder';
import { errorRecord } from './errorRecord';
import { inTime } from './inTime';
import { awaitedAccountAtom, isAccountAwaited, readAccount } from './justTold';
import { UserDataStateAPI } from './UserDataStateAPI';

const log = new ZbqLogger('useGetUserDataState');
const LOOK_EVERY_MS = 1500;
const LONGEST_LOOK_MS = 10_000;
const LATE_LOOKS = 4;
const begin = answerOrder();

/** Refreshes the player's data state. Never rejects, and gives nothing without an answer. */
export async function getUserDataState() {
  const userId = appStore.get(userIdAtom);
  if (!userId) return;
  const isNews = begin();
  try {
    const { data } = await UserDataStateAPI.getUserDataState(userId);
    if (!data || !isStillPlayer(userId)) return;
    // The balance may come with a user record that says nothing, not even whose it is.
    const user = data.user?.id ? data.user : appStore.get(userDataStateAtom)?.user;
    if (isNews()) appStore.set(userDataStateAtom, readAccount({ ...data, user }));
    return appStore.get(userDataStateAtom);
  } catch (error) {
    log.error(errorRecord(error));
  }
}

let isFollowing = false;
let looksLeft = 0;

/** What the player was told stands until the backend says so, too. */
async function followNews() {
  if (isFollowing) return;
  isFollowing = true;
  while (looksLeft > 0 || isAccountAwaited()) {
    await timeout(LOOK_EVERY_MS);
    looksLeft -= 1;
    await inTime(getUserDataState(), LONGEST_LOOK_MS).catch((error) => log.error(errorRecord(error)));
  }
  isFollowing = false;
}
appStore.sub(awaitedAccountAtom, () => void followNews());

/**
 * For a change that the backend makes by itself, such as a refund: its figures may follow some seconds later. The first
 * change that shows may be an earlier one, so this looks on.
 */
export function followBalance() {
  void getUserDataState();
  looksLeft = LATE_LOOKS;
  void followNews();
}

const loader = { getUserDataState };
export const useGetUserDataState = () => loader;
