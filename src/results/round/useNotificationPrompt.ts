import { useEffect, useState } from 'react';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { errorRecord } from '@/services/errorRecord';
import { checkNotificationsPermission } from '@/services/permissionPrompts';
import { StorageHelper } from '@/services/storage';
import type { NotificationPrompt, NotificationsPermission } from '@/shell/NotificationsPermissionModal';

const log = new ZbqLogger('ResultScreen');

const FIRST_LOOK_MS = 1000;

/**
 * Asks once to allow notifications, where they would tell of what is on show: give words only then, and the same ones
 * each time.
 */
export function useNotificationPrompt(words: NotificationPrompt | undefined) {
  // The words stay while the modal slides away.
  const [prompt, setPrompt] = useState<{ visible: boolean; words?: NotificationPrompt }>({ visible: false });
  const drop = () => setPrompt(({ words }) => ({ visible: false, words }));

  useEffect(() => {
    if (!words || StorageHelper.getNotificationPermissionPrompted()) return;
    let wanted = true;
    let timer: ReturnType<typeof setTimeout> | undefined;
    checkNotificationsPermission().then(
      ({ enabled }) => {
        if (enabled || !wanted) return;
        timer = setTimeout(() => setPrompt({ visible: true, words }), FIRST_LOOK_MS);
      },
      (error) => log.warn('The permission is unknown', errorRecord(error)),
    );
    return () => {
      wanted = false;
      clearTimeout(timer);
    };
  }, [words]);

  return {
    visible: prompt.visible,
    notificationPrompt: prompt.words,
    onResult: ({ enabled }: NotificationsPermission) => enabled && drop(),
    onRequestClose: (accepted: boolean) => !accepted && drop(),
  };
}
