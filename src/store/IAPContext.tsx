import { type ReactNode, useEffect } from 'react';
import { AppEventBus, NetworkChangeEventType } from '@/domain/AppEventBus';
import { appStore } from '@/domain/atoms/appStore';
import { signedInUserIdAtom } from '@/domain/atoms/user';
import { useAppState } from '@/domain/useAppState';
import { appState } from '@/platform/appState';
import { getUserDataState } from '@/services/useGetUserDataState';
import { lookUpPayments } from '@/shell/payments';
import { phoneShop } from './purchases/phoneShop';

/** Meanwhile payments may have gone through, and the shop may have come within reach. */
function catchUp() {
  void getUserDataState();
  void lookUpPayments();
  void phoneShop.open();
}

/** In the background nobody would read what has gone through; the return to the app looks by itself. */
function followNetwork() {
  if (appState.current() === 'active') catchUp();
}

/** Keeps the phone's shop connected for as long as the app runs, so that nothing that was paid for goes unnoticed. */
export function IAPContext({ children }: { children?: ReactNode }) {
  useEffect(() => {
    const ends = [
      phoneShop.followPlayer(),
      appStore.sub(signedInUserIdAtom, lookUpPayments),
      AppEventBus.on(NetworkChangeEventType.onChange, followNetwork),
    ];
    catchUp();
    return () => {
      for (const end of ends) end();
      void phoneShop.close();
    };
  }, []);
  useAppState(catchUp);
  return children;
}
