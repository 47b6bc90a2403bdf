import { useEffect, useRef } from 'react';
import { keyboard } from '@/platform/keyboard';

/** A tap beside a sheet or card closes it, but only hides the keyboard while that is shown. */
export function useTapOutside(onClose: () => void) {
  const keyboardHeight = useRef(0);
  useEffect(
    () =>
      keyboard.onChange((height) => {
        keyboardHeight.current = height;
      }),
    [],
  );
  return () => {
    if (keyboardHeight.current > 0) keyboard.dismiss();
    else onClose();
  };
}
