/*
 * Fetches the unread notifications, keeps them in a shared atom and gives back what that atom then
 * holds. The player who asked must still be the current one, and only an answer that is still news
 * is stored.
 */
import { appStore } from '@/domain/atoms/appStore';
import { isStillPlayer } from '@/domain/atoms/isStillPlayer';
import { unreadNotificationsAtom, userIdAtom } from '@/domain/atoms/user';
import type { Notification } from '@/domain/records/social';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { answerOrder } from './answerOrder';
import { errorRecord } from './errorRecord';
import { NotificationAPI } from './NotificationAPI';
import { HttpError } from './rest';

const log = new ZbqLogger('useGetUnreadNotif');
const begin = answerOrder();

async function getUnread(): Promise<Notification[] | null> {
  try {
    return (await NotificationAPI.getUnread()).data;
  } catch (error) {
    if (error instanceof HttpError && error.status === 404) return []; // nothing is unread
    log.error(errorRecord(error));
    return null;
  }
}

/** Never rejects; gives nothing, and leaves the list as it was, when the server did not answer. */
export async function fetchUnreadNotifications() {
  const userId = appStore.get(userIdAtom);
  const isNews = begin();
  const notifications = await getUnread();
  // An empty list is truthy and passes, so a 404 empties the stored list, while null leaves it
  // alone.
  if (!notifications || !isStillPlayer(userId)) return;
  if (isNews()) appStore.set(unreadNotificationsAtom, notifications);
  // Read from the atom, so that an overtaken answer still yields the newer list.
  return appStore.get(unreadNotificationsAtom);
}

const loader = { fetchUnreadNotifications };
export const useGetUnreadNotif = () => loader;
