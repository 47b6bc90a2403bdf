import { useCallback, useEffect, useState } from 'react';
import { inTime } from '@/services/inTime';

type Answer<T> = { status: 'ready'; value: T } | { status: 'failed'; error: unknown };
export type Load<T> = (Answer<T> | { status: 'loading' }) & { reload: () => void };

/**
 * Runs `load` at once and whenever it changes, so keep its identity stable with useCallback. An answer that never
 * comes counts as a failure.
 */
export function useLoad<T>(load: () => Promise<T>): Load<T> {
  const [attempt, setAttempt] = useState(0);
  const [last, setLast] = useState<{ load: typeof load; attempt: number; answer: Answer<T> }>();

  useEffect(() => {
    let wanted = true;
    const settle = (answer: Answer<T>) => wanted && setLast({ load, attempt, answer });
    inTime(load()).then(
      (value) => settle({ status: 'ready', value }),
      (error) => settle({ status: 'failed', error }),
    );
    return () => {
      wanted = false;
    };
  }, [load, attempt]);

  const reload = useCallback(() => setAttempt((count) => count + 1), []);
  // An answer to an earlier question (another player, a former try) counts as none.
  const isCurrent = last?.load === load && last.attempt === attempt;
  return { ...(isCurrent ? last.answer : ({ status: 'loading' } as const)), reload };
}
