import { useFocusEffect, useNavigation } from '@react-navigation/native';
import { useCallback, useRef, useState } from 'react';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { inTime } from '@/services/inTime';
import { logRefusal } from '@/services/logRefusal';
import { checkNotificationsPermission, requestMicrophonePermissionIOS } from '@/services/permissionPrompts';
import { ServerConfigAPI } from '@/services/ServerConfigAPI';
import { useOneAtATime } from '@/ui/useOneAtATime';
import type { NotificationInfo } from './PlayFlowModals';
import { roundStart } from './RoundStart';

const log = new ZbqLogger('usePlayFlow');
/** Neither the offer of a notification nor news of the price is worth a longer wait. */
const LONGEST_WAIT_MS = 6500;

/**
 * Opens and closes the dialogs between the Play button and a round. They tell its price as it is now: a round before
 * may have used up what made it cheaper.
 */
export function usePlayFlow(refetchCourse: () => Promise<void>) {
  const [shown, setShown] = useState<{ isUncalled: boolean }>();
  // What is drawn is a render late.
  const status = useRef<'closed' | 'preparing' | 'open'>('closed');
  const [notificationInfo, setNotificationInfo] = useState<NotificationInfo>({
    enabled: false,
    notificationQueue: null,
  });
  const { run, isRunning: isPreparing } = useOneAtATime();
  const navigation = useNavigation();
  const close = useCallback(() => {
    status.current = 'closed';
    setShown(undefined);
  }, []);
  // Dialogs lie above all screens; they must not stay when the player is taken elsewhere.
  useFocusEffect(useCallback(() => close, [close]));

  const findNotificationInfo = async () => {
    try {
      const { enabled } = await inTime(checkNotificationsPermission(), LONGEST_WAIT_MS);
      const notificationQueue = enabled
        ? null
        : (await inTime(ServerConfigAPI.GetReservationNotificationQueuePosition(), LONGEST_WAIT_MS)).data;
      setNotificationInfo({ enabled, notificationQueue });
    } catch (error) {
      logRefusal(log, error);
    }
  };

  const prepare = (isUncalled: boolean) =>
    run(async () => {
      status.current = 'preparing';
      await Promise.all([
        findNotificationInfo(),
        inTime(refetchCourse(), LONGEST_WAIT_MS).catch((error) => logRefusal(log, error)),
      ]);
      await requestMicrophonePermissionIOS();
      // It may have been closed meanwhile, such as by a round that came another way.
      const isWanted =
        status.current === 'preparing' && navigation.isFocused() && !(isUncalled && roundStart.isBusy);
      status.current = isWanted ? 'open' : 'closed';
      if (isWanted) setShown({ isUncalled });
    });

  return {
    isOpen: !!shown,
    isPreparing,
    /** For the dialogs. */
    info: { notificationInfo, isUncalled: !!shown?.isUncalled },
    open() {
      roundStart.leave();
      void prepare(false);
    },
    /** Opens by itself, such as after a purchase, where that disturbs neither a dialog nor a start. */
    offer() {
      if (status.current === 'closed' && !roundStart.isBusy) void prepare(true);
    },
    close,
  };
}
