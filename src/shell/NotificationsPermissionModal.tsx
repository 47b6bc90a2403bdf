import { useAtomValue } from 'jotai';
import { useCallback, useEffect, useEffectEvent, useState } from 'react';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { useAppState } from '@/domain/useAppState';
import { capitalizeEachWord } from '@/domain/utils/text';
import {
  checkNotificationsPermission,
  requestNotificationsPermission,
  STATUSES,
} from '@/services/permissionPrompts';
import { StorageHelper } from '@/services/storage';
import { useRegisterPushToken } from '@/services/useRegisterPushToken';
import { ModalButtonContainer, ModalSubtitle, ModalTitle, ModalViewContainer } from '@/ui/ModalParts';
import { MyModal } from '@/ui/MyModal';

/** A caller's own words; what is missing is said in general ones. */
export type NotificationPrompt = {
  title?: string;
  /** Shown one after another, as one paragraph. */
  text?: string[];
  confirmText?: string;
  denyText?: string;
};

export type NotificationsPermission = Awaited<ReturnType<typeof checkNotificationsPermission>>;

type Props = {
  visible: boolean;
  notificationPrompt?: NotificationPrompt | null;
  /** The permission after asking, and after a return from the device's settings. */
  onResult: (permission: NotificationsPermission) => void;
  /** Which of the two buttons was pressed; the caller hides the modal. */
  onRequestClose: (accepted: boolean) => void;
  /** Leaves returns to the app to the caller. */
  disableFg?: boolean;
  /** It opens by itself, not by a press. */
  isUncalled?: boolean;
};

const asksInSettings = ({ status }: NotificationsPermission) =>
  status === STATUSES.BLOCKED || !!StorageHelper.getNotificationPermissionPrompted();

/** A failure changes nothing. */
async function look(ask: () => Promise<NotificationsPermission>, registerToken: () => Promise<void>) {
  try {
    const permission = await ask();
    if (permission.enabled) void registerToken();
    return permission;
  } catch {
    return undefined;
  }
}

/** Asks for push notifications, or shows the way to the settings once the system won't ask any more. */
export function NotificationsPermissionModal({
  visible,
  notificationPrompt,
  onResult,
  onRequestClose,
  disableFg = false,
  isUncalled,
}: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const { getPushTokenAndRegister } = useRegisterPushToken();
  const [isForSettings, setIsForSettings] = useState(false);

  const open = useEffectEvent(async () => {
    const permission = await look(checkNotificationsPermission, getPushTokenAndRegister);
    if (permission) setIsForSettings(asksInSettings(permission));
  });
  useEffect(() => {
    if (visible) void open();
  }, [visible]);

  useAppState(
    useCallback(async () => {
      if (!visible || disableFg) return;
      const permission = await look(checkNotificationsPermission, getPushTokenAndRegister);
      if (permission) onResult(permission);
    }, [visible, disableFg, onResult, getPushTokenAndRegister]),
  );

  const accept = async () => {
    onRequestClose(true);
    const permission = await look(requestNotificationsPermission, getPushTokenAndRegister);
    if (!permission) return;
    setIsForSettings(asksInSettings(permission));
    if (permission.status !== STATUSES.BLOCKED) onResult(permission);
  };

  const { title, text, confirmText, denyText } = notificationPrompt ?? {};
  const allow = capitalizeEachWord(texts[ServerTextKey.ALLOW_NOTIFICATIONS]);
  return (
    <MyModal isUncalled={isUncalled} visible={visible}>
      <ModalViewContainer>
        <ModalTitle title={title || allow} />
        <ModalSubtitle subtitle={text?.join('') || texts[ServerTextKey.PUSH_NOTIFICATION_HELP_CONTENT]} />
        {isForSettings && <ModalSubtitle subtitle={texts[ServerTextKey.NOTIFICATION_ENABLE_INSTRUCTIONS]} />}
        <ModalButtonContainer
          buttonOneTitle={
            isForSettings ? capitalizeEachWord(texts[ServerTextKey.OPEN_SETTINGS]) : confirmText || allow
          }
          buttonOneOnPress={accept}
          buttonThreeTitle={denyText || capitalizeEachWord(texts[ServerTextKey.NO_THANKS])}
          buttonThreeOnPress={() => onRequestClose(false)}
        />
      </ModalViewContainer>
    </MyModal>
  );
}
