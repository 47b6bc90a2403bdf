import { useFocusEffect } from '@react-navigation/native';
import { useAtomValue } from 'jotai';
import { useCallback, useEffect, useState } from 'react';
import { unreadNotificationsAtom } from '@/domain/atoms/user';
import { isInvitation } from './isInvitation';

const OFFER_AFTER_MS = 500;

/** Offers the bonus once for each visit and each change of the notifications. */
export function useReferralOffer() {
  const unread = useAtomValue(unreadNotificationsAtom);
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
    if (stage !== 'due') return;
    const timer = setTimeout(() => setStage('open'), OFFER_AFTER_MS);
    return () => clearTimeout(timer);
  }, [stage, unread]);

  return { isOffered: stage === 'open', close: () => setStage('none') };
}
