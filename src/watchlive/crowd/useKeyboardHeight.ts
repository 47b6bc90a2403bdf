import { useEffect, useState } from 'react';
import { keyboard } from '@/platform/keyboard';
import type { Watch } from '../watch/Watch';

/** How much of the screen the keyboard covers. */
export function useKeyboardHeight(watch: Watch) {
  const [height, setHeight] = useState(0);
  useEffect(
    () =>
      keyboard.onChange((next) => {
        setHeight(next);
        watch.dispatch({ type: 'SET_keyboardVisible', payload: next > 0 });
      }),
    [watch],
  );
  return height;
}
