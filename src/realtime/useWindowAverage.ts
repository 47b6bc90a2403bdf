import { useCallback, useEffect, useState } from 'react';
import { useAppState } from '@/domain/useAppState';

/** The mean of the last `length` values. Repeated, missing and zero values are not taken; the background forgets all. */
export function useWindowAverage(value: number | null | undefined, length: number) {
  const [samples, setSamples] = useState<readonly number[]>([]);
  useEffect(() => {
    if (value) setSamples((former) => [value, ...former].slice(0, length));
  }, [value, length]);
  useAppState(
    undefined,
    useCallback(() => setSamples([]), []),
  );
  return samples.length > 0 ? samples.reduce((sum, sample) => sum + sample, 0) / samples.length : undefined;
}
