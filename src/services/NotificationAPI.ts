import type { NotificationType } from '@/domain/BackendEnums';
import type { Notification } from '@/domain/records/social';
import { rest } from './rest';

export const NotificationAPI = {
  /** Status 404 means that there are none. */
  getUnread: () => rest.list<Notification>('/notifications/unread'),
  getRecentByType: (type: NotificationType, limit = 1, isRead?: boolean) =>
    rest.list<Notification>(
      `/notifications/recent/${type}?limit=${limit}${isRead === undefined ? '' : `&isRead=${isRead}`}`,
    ),
  markRead: (ids: string[]) => rest.repeatable.post<unknown>('/notifications/mark-read', ids),
};
