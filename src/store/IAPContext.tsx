import { type ReactNode, useEffect } from 'react';
import { useAppState } from '@/domain/useAppState';
import { phoneShop } from './purchases/phoneShop';

/** Keeps the phone's shop connected for as long as the app runs, so that no purchase goes unnoticed. */
export function IAPContext({ children }: { children?: ReactNode }) {
  useEffect(() => {
    const unfollow = phoneShop.followPlayer();
    void phoneShop.open();
    return () => {
      unfollow();
      void phoneShop.close();
    };
  }, []);
  // Meanwhile the shop may have come within reach, or a slow payment gone through.
  useAppState(phoneShop.open);
  return children;
}
