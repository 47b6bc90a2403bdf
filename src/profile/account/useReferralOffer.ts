import { useFocusEffect } from '@react-navigation/native';
import { useAtomValue } from 'jotai';
import { useCallback, useEffect, useState } from 'react';
import { unreadNotificationsAtom } from '@/domain/atoms/user';
import { isDialogOpenAtom } from '@/ui/DialogLayer';
import { isInvitation } from './isInvitation';

/** Also long enough for a dialog to slide away. */
const OFFER_AFTER_MS = 500;

/** Offers the bonus once for each visit and each change of the notifications, when no other dialog is in the way. */
export function useReferralOffer() {
  const unread = useAtomValue(unreadNotificationsAtom);
  const isCovered = useAtomValue(isDialogOpenAtom);
  const [stage, setStage] = useState<'none' | 'due' | 'open'>('none');

  useFocusEffect(
    useCallback(() => {
      if (!unread.some(isInvitation)) return;
      setStage((now) => (now === 'none' ? 'due' : now));
      return () => setStage((now) => (now === 'due' ? 'none' : now));
    }, [unread]),
  );
  // biome-ignore lint/correctness/useExhaustiveDependencies: each change of the list starts the wait anew
  useEffect(() => {
    if (stage !== 'due' || isCovered) return;
    const timer = setTimeout(() => setStage('open'), OFFER_AFTER_MS);
    return () => clearTimeout(timer);
  }, [stage, isCovered, unread]);

  return { isOffered: stage === 'open', close: () => setStage('none') };
}
