import { useAtomValue } from 'jotai';
import { useCallback, useEffect, useState } from 'react';
import { serverTextDictAtom } from '@/domain/atoms/app';
import { ServerTextKey } from '@/domain/ServerTextKey';
import { useAppState } from '@/domain/useAppState';
import { capitalizeEachWord } from '@/domain/utils/text';
import { ZbqLogger } from '@/domain/ZbqLogger';
import {
  checkNotificationsPermission,
  type PromptStatus,
  requestNotificationsPermission,
  STATUSES,
} from '@/services/permissionPrompts';
import { StorageHelper } from '@/services/storage';
import { useRegisterPushToken } from '@/services/useRegisterPushToken';
import { ModalButtonContainer, ModalSubtitle, ModalTitle, ModalViewContainer } from '@/ui/ModalParts';

const log = new ZbqLogger('EnableNotificationsModal');

type Props = { onResult: (result: { enabled: boolean; status: PromptStatus }) => void; onSkip: () => void };

/** Offers to call the player when a busy course is free. */
export function EnableNotificationsModal({ onResult, onSkip }: Props) {
  const texts = useAtomValue(serverTextDictAtom);
  const { getPushTokenAndRegister } = useRegisterPushToken();
  // The system asks only once; after that its settings are the only way.
  const [showInstructions, setShowInstructions] = useState(false);

  const look = useCallback(async () => {
    try {
      const result = await checkNotificationsPermission();
      if (result.enabled) onResult(result);
      const isBlocked = result.status === STATUSES.BLOCKED;
      setShowInstructions(isBlocked || !!StorageHelper.getNotificationPermissionPrompted());
      if (!isBlocked) void getPushTokenAndRegister();
    } catch (error) {
      log.warn('The permission is unknown', error);
    }
  }, [getPushTokenAndRegister, onResult]);
  useEffect(() => void look(), [look]);
  useAppState(look);

  const allow = async () => {
    try {
      await requestNotificationsPermission();
    } catch (error) {
      log.warn('Asking failed', error);
    }
    await look();
  };

  const instructions = showInstructions ? ` ${texts[ServerTextKey.NOTIFICATION_ENABLE_INSTRUCTIONS]}` : '';
  return (
    <ModalViewContainer>
      <ModalTitle title={capitalizeEachWord(texts[ServerTextKey.COURSE_BUSY])} />
      <ModalSubtitle subtitle={texts[ServerTextKey.COURSE_BUSY_NOTIFICATION] + instructions} />
      <ModalButtonContainer
        buttonOneTitle={capitalizeEachWord(
          texts[showInstructions ? ServerTextKey.OPEN_SETTINGS : ServerTextKey.ALLOW_NOTIFICATIONS],
        )}
        buttonOneOnPress={allow}
        buttonThreeTitle={capitalizeEachWord(texts[ServerTextKey.PLAY_ANYWAY])}
        buttonThreeOnPress={onSkip}
      />
    </ModalViewContainer>
  );
}
