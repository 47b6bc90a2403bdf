import { useFocusEffect, useNavigation } from '@react-navigation/native';
import { useCallback, useState } from 'react';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { inTime } from '@/services/inTime';
import { logRefusal } from '@/services/logRefusal';
import { checkNotificationsPermission, requestMicrophonePermissionIOS } from '@/services/permissionPrompts';
import { ServerConfigAPI } from '@/services/ServerConfigAPI';
import { useOneAtATime } from '@/ui/useOneAtATime';
import type { NotificationInfo } from '../PlayFlowModals';

const log = new ZbqLogger('usePlayFlow');
/** The offer of a notification is not worth a longer wait. */
const LONGEST_WAIT_MS = 6500;

/** Opens and closes the dialogs between the Play button and a round. */
export function usePlayFlow() {
  const [isOpen, setIsOpen] = useState(false);
  const [notificationInfo, setNotificationInfo] = useState<NotificationInfo>({
    enabled: false,
    notificationQueue: null,
  });
  const { run, isRunning: isPreparing } = useOneAtATime();
  const navigation = useNavigation();
  const close = useCallback(() => setIsOpen(false), []);
  // Dialogs lie above all screens; they must not stay when the player is taken elsewhere.
  useFocusEffect(useCallback(() => close, [close]));

  const findNotificationInfo = async () => {
    try {
      const { enabled } = await checkNotificationsPermission();
      const notificationQueue = enabled
        ? null
        : (await inTime(ServerConfigAPI.GetReservationNotificationQueuePosition(), LONGEST_WAIT_MS)).data;
      setNotificationInfo({ enabled, notificationQueue });
    } catch (error) {
      logRefusal(log, error);
    }
  };

  const open = () =>
    run(async () => {
      await findNotificationInfo();
      await requestMicrophonePermissionIOS();
      if (navigation.isFocused()) setIsOpen(true);
    });
  return { isOpen, isPreparing, notificationInfo, open, close };
}
