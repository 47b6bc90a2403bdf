import { useAtomValue } from 'jotai';
import { useEffect, useRef, useState } from 'react';
import { unreadNotificationsAtom } from '@/domain/atoms/user';
import { NotificationTypeLocal } from '@/domain/LocalEnums';
import type { Notification } from '@/domain/records/social';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { errorRecord } from '@/services/errorRecord';
import { inTime } from '@/services/inTime';
import { NotificationAPI } from '@/services/NotificationAPI';
import { fetchUnreadNotifications } from '@/services/useGetUnreadNotif';
import { followBalance } from '@/services/useGetUserDataState';

const log = new ZbqLogger('LeagueScreen');

/** Reports of ended seasons, from when they are noticed until the player has closed them. */
export function useLeagueEnd(currentIndex: number, onRead: () => void) {
  const unread = useAtomValue(unreadNotificationsAtom);
  const [held, setHeld] = useState<readonly Notification[]>([]);
  // The list of unread ones may be older than what was sent as read.
  const closed = useRef(new Set<string>());
  // They wait for news: at once, nobody could leave them while the backend fails.
  const unmarked = useRef<readonly string[]>([]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: news are another list of unread ones, or another league
  useEffect(() => {
    for (const id of unmarked.current) closed.current.delete(id);
    unmarked.current = [];
  }, [unread, currentIndex]);

  // biome-ignore lint/correctness/useExhaustiveDependencies: a report that could not be marked read shows again when the league changes
  useEffect(() => {
    const reports = unread.filter(
      ({ id, notificationType, isRead }) =>
        notificationType === NotificationTypeLocal.LeagueEnd && !isRead && id && !closed.current.has(id),
    );
    if (reports.length > 0) setHeld(reports);
  }, [unread, currentIndex]);

  const close = async () => {
    const ids = held.map(({ id }) => id);
    if (ids.length === 0) return;
    setHeld([]);
    followBalance();
    for (const id of ids) closed.current.add(id);
    try {
      await inTime(NotificationAPI.markRead(ids));
    } catch (error) {
      log.error('Error in marking notification as read', errorRecord(error));
      unmarked.current = ids;
      return;
    }
    await fetchUnreadNotifications();
    onRead();
  };
  return { held, close };
}
