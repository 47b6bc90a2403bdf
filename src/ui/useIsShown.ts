import { useCallback, useEffect, useRef } from 'react';

/** Gives a question to ask after an `await`: whether the widget is still there. */
export function useIsShown() {
  const isShown = useRef(false);
  useEffect(() => {
    isShown.current = true;
    return () => {
      isShown.current = false;
    };
  }, []);
  return useCallback(() => isShown.current, []);
}
