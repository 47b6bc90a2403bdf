import { useCallback, useRef, useState } from 'react';

/**
 * Guards a paid or final action: while one runs, another press does nothing. State alone would be a render late, and
 * a double tap is not.
 */
export function useOneAtATime() {
  const isBusy = useRef(false);
  const [isRunning, setIsRunning] = useState(false);

  const run = useCallback(async <T>(action: () => Promise<T>): Promise<T | undefined> => {
    if (isBusy.current) return undefined;
    isBusy.current = true;
    setIsRunning(true);
    try {
      return await action();
    } finally {
      isBusy.current = false;
      setIsRunning(false);
    }
  }, []);
  return { run, isRunning };
}
