import { useAtomValue } from 'jotai';
import { useEffect, useEffectEvent, useRef } from 'react';
import { type SuccessfulPurchase, successfulPurchaseAtom } from '@/domain/atoms/store';
import { useScreenFocused } from '@/ui/useScreenFocused';

/**
 * Tells a screen, once it has the focus, of each purchase made since it was opened. The screen that acts on a
 * purchase sets `successfulPurchaseAtom` back to undefined.
 */
export function usePurchaseSuccess(onPurchase: (purchase: SuccessfulPurchase) => unknown) {
  const purchase = useAtomValue(successfulPurchaseAtom);
  const isFocused = useScreenFocused();
  const known = useRef(purchase);

  const report = useEffectEvent(onPurchase);
  useEffect(() => {
    if (!purchase || !isFocused || purchase === known.current) return;
    known.current = purchase;
    report(purchase);
  }, [purchase, isFocused]);
}
