import { atom, useAtomValue } from 'jotai';
import { useEffect } from 'react';
import { unreadNotificationsAtom } from '@/domain/atoms/user';
import { CosmeticTypeLocal, NotificationTypeLocal } from '@/domain/LocalEnums';
import type { Notification } from '@/domain/records/social';
import { parseNotificationContent } from '@/domain/utils/records';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { errorRecord } from '@/services/errorRecord';
import { NotificationAPI } from '@/services/NotificationAPI';
import { fetchUnreadNotifications } from '@/services/useGetUnreadNotif';
import type { ItemKind } from './CosmeticItem';

const log = new ZbqLogger('BadgesModal');

/** The item that a notification announces; a badge's may be unreadable and still counts. */
function newItemOf({ id, notificationType, isRead, content }: Notification) {
  if (isRead) return [];
  const item = parseNotificationContent<{ id?: string; cosmeticType?: number }>(content);
  const announce = (kind: ItemKind) => [{ notificationId: id, kind, itemId: item?.id }];
  if (notificationType === NotificationTypeLocal.NewBadge) return announce('badges');
  if (notificationType !== NotificationTypeLocal.NewCosmetic) return [];
  if (item?.cosmeticType === CosmeticTypeLocal.AvatarImage) return announce('avatar');
  return item?.cosmeticType === CosmeticTypeLocal.TextEffect ? announce('textEffect') : [];
}

const newItemsAtom = atom((get) => get(unreadNotificationsAtom).flatMap(newItemOf));

/** What the player has won and not looked at yet. */
export function useNewItems() {
  const newItems = useAtomValue(newItemsAtom);
  // What was won a moment ago would be announced once more after the player has put it on.
  useEffect(() => void fetchUnreadNotifications(), []);

  const onCosmeticPress = async (itemId: string) => {
    const ids = newItems.filter((item) => item.itemId === itemId).map((item) => item.notificationId);
    if (ids.length === 0) return;
    try {
      await NotificationAPI.markRead(ids);
      await fetchUnreadNotifications();
    } catch (error) {
      log.error('Error in marking notification as read', errorRecord(error));
    }
  };
  return {
    newItemIds: newItems.map((item) => item.itemId),
    newKinds: newItems.map((item) => item.kind),
    onCosmeticPress,
  };
}
