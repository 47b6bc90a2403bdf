import { useAtomValue } from 'jotai';
import { useEffect, useState } from 'react';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { userIdAtom } from '@/domain/atoms/user';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { errorRecord } from '@/services/errorRecord';
import { checkNotificationsPermission } from '@/services/permissionPrompts';
import { StorageHelper } from '@/services/storage';
import type { NotificationPrompt, NotificationsPermission } from '@/shell/NotificationsPermissionModal';
import { notificationPromptOf, prizeBandOf } from './notificationPrompt';
import type { Results } from './Visit';

const log = new ZbqLogger('ResultScreen');

const FIRST_LOOK_MS = 1000;

/** Whoever holds a prize place may want to hear when it is lost. Asked on the leaderboard's page only. */
export function useNotificationPrompt({ tournamentLeaders, tournament }: Results, isOnLeaderboard: boolean) {
  const texts = useAtomValue(serverTextDictAtom);
  const userId = useAtomValue(userIdAtom);
  // The words stay while the modal slides away.
  const [prompt, setPrompt] = useState<{ visible: boolean; words?: NotificationPrompt }>({ visible: false });
  const drop = () => setPrompt(({ words }) => ({ visible: false, words }));

  useEffect(() => {
    if (!isOnLeaderboard || StorageHelper.getNotificationPermissionPrompted()) return;
    const place = 1 + (tournamentLeaders ?? []).findIndex((leader) => leader.userId === userId);
    const band = prizeBandOf(place, tournament?.prizes ?? []);
    if (!place || !band) return;

    let wanted = true;
    let timer: ReturnType<typeof setTimeout> | undefined;
    checkNotificationsPermission().then(
      ({ enabled }) => {
        if (enabled || !wanted) return;
        const words = notificationPromptOf(place, band, texts);
        timer = setTimeout(() => setPrompt({ visible: true, words }), FIRST_LOOK_MS);
      },
      (error) => log.warn('The permission is unknown', errorRecord(error)),
    );
    return () => {
      wanted = false;
      clearTimeout(timer);
    };
  }, [isOnLeaderboard, tournamentLeaders, tournament, texts, userId]);

  return {
    visible: prompt.visible,
    notificationPrompt: prompt.words,
    onResult: ({ enabled }: NotificationsPermission) => enabled && drop(),
    onRequestClose: (accepted: boolean) => !accepted && drop(),
  };
}
