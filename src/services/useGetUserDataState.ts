import { appStore } from '@/domain/atoms/appStore';
import { isStillPlayer } from '@/domain/atoms/isStillPlayer';
import { userDataStateAtom, userIdAtom, userPointsAtom, userTokensAtom } from '@/domain/atoms/user';
import { timeout } from '@/domain/utils/timeout';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { answerOrder } from './answerOrder';
import { errorRecord } from './errorRecord';
import { inTime } from './inTime';
import { awaitedAccountAtom, isAccountAwaited, readAccount } from './justTold';
import { StorageHelper } from './storage';
import { UserDataStateAPI } from './UserDataStateAPI';

const log = new ZbqLogger('useGetUserDataState');
const SECOND_LOOK_MS = 250;
const LOOK_EVERY_MS = 1500;
const LONGEST_LOOK_MS = 10_000;
const begin = answerOrder();

async function fetchState(userId: string, persistUser: boolean) {
  const isNews = begin();
  const { data } = await UserDataStateAPI.getUserDataState(userId);
  if (!data || !isStillPlayer(userId)) return;
  // The balance may come with a user record that says nothing, not even whose it is.
  const user = data.user?.id ? data.user : appStore.get(userDataStateAtom)?.user;
  if (isNews()) appStore.set(userDataStateAtom, readAccount({ ...data, user }));
  const newest = appStore.get(userDataStateAtom);
  if (persistUser && newest?.user) StorageHelper.setUser(newest.user);
  return newest;
}

/**
 * Refreshes the player's data state. With `compareCurrency` an unchanged token balance is looked at once more,
 * because the backend credits a purchase a moment after it accepted it; only that second look can reject.
 */
export async function getUserDataState(compareCurrency = false, persistUser = false) {
  const userId = appStore.get(userIdAtom);
  if (!userId) return;
  const previous = compareCurrency ? appStore.get(userDataStateAtom) : undefined;

  let state: Awaited<ReturnType<typeof fetchState>>;
  try {
    state = await fetchState(userId, persistUser);
  } catch (error) {
    log.error(errorRecord(error));
    return;
  }
  const hasChanged =
    (state?.userCurrency?.currentTotal ?? null) !== (previous?.userCurrency?.currentTotal ?? null);
  if (!state || hasChanged) return state;

  await timeout(SECOND_LOOK_MS);
  return fetchState(userId, persistUser);
}

let isFollowing = false;

/** What the player was told stands until the backend says so, too. */
async function followNews() {
  if (isFollowing) return;
  isFollowing = true;
  while (isAccountAwaited()) {
    await timeout(LOOK_EVERY_MS);
    await inTime(getUserDataState(), LONGEST_LOOK_MS).catch((error) => log.error(errorRecord(error)));
  }
  isFollowing = false;
}
appStore.sub(awaitedAccountAtom, () => void followNews());

/** For a change that the backend makes by itself, such as a refund: its figures may follow some seconds later. */
export async function awaitNewBalance() {
  const now = () => [appStore.get(userTokensAtom), appStore.get(userPointsAtom)].join();
  const before = now();
  const userId = appStore.get(userIdAtom);
  for (let looks = 0; looks < 5 && now() === before && isStillPlayer(userId); looks += 1) {
    if (looks) await timeout(LOOK_EVERY_MS);
    await inTime(getUserDataState(), LONGEST_LOOK_MS).catch((error) => log.error(errorRecord(error)));
  }
}

const loader = { getUserDataState };
export const useGetUserDataState = () => loader;
