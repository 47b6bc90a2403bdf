import { type ReactNode, useEffect } from 'react';
import { AppEventBus, NetworkChangeEventType } from '@/domain/AppEventBus';
import { appStore } from '@/domain/atoms/appStore';
import { signedInUserIdAtom } from '@/domain/atoms/user';
import { useAppState } from '@/domain/useAppState';
import { getUserDataState } from '@/services/useGetUserDataState';
import { lookUpPayments } from '@/shell/payments';
import { phoneShop } from './purchases/phoneShop';

/** Meanwhile payments may have gone through, and the shop may have come within reach. */
function catchUp() {
  void getUserDataState();
  void lookUpPayments();
  void phoneShop.open();
}

/** Keeps the phone's shop connected for as long as the app runs, so that nothing that was paid for goes unnoticed. */
export function IAPContext({ children }: { children?: ReactNode }) {
  useEffect(() => {
    const ends = [
      phoneShop.followPlayer(),
      appStore.sub(signedInUserIdAtom, lookUpPayments),
      AppEventBus.on(NetworkChangeEventType.onChange, catchUp),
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
