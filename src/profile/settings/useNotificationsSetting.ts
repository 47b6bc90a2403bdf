import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useState } from 'react';
import { useFocusedAppState } from '@/domain/useAppState';
import { checkNotificationsPermission } from '@/services/permissionPrompts';
import { useRegisterPushToken } from '@/services/useRegisterPushToken';
import type { NotificationsPermission } from '@/shell/NotificationsPermissionModal';

/** Follows the permission, which the player may change in the system's settings at any time. */
export function useNotificationsSetting() {
  const { getPushTokenAndRegister } = useRegisterPushToken();
  const [isForbidden, setIsForbidden] = useState(false);
  const [isPromptShown, setIsPromptShown] = useState(false);

  const look = useCallback(async () => {
    try {
      const { enabled } = await checkNotificationsPermission();
      setIsForbidden(!enabled);
      if (enabled) setIsPromptShown(false);
    } catch {
      // What was known last still holds.
    }
  }, []);
  useFocusEffect(
    useCallback(() => {
      void look();
    }, [look]),
  );
  useFocusedAppState(() => {
    void look();
    void getPushTokenAndRegister();
  });

  return {
    isForbidden,
    ask: () => setIsPromptShown(true),
    prompt: {
      visible: isPromptShown,
      disableFg: true,
      // Accepted, the prompt stays until the system allows them.
      onRequestClose: (accepted: boolean) => !accepted && setIsPromptShown(false),
      onResult({ enabled }: NotificationsPermission) {
        setIsForbidden(!enabled);
        setIsPromptShown(!enabled);
      },
    },
  };
}
