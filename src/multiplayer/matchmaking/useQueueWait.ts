import { useEffect, useEffectEvent, useState } from 'react';

const DELAY_S = 2;

type Wait = { seconds: number; estimate: number };

/** The wait to count down, once the player has had a moment to see who starts. */
export function useQueueWait(isDue: boolean, wait: Wait): Wait | undefined {
  const [first, setFirst] = useState<Wait>();
  // However often the estimate came meanwhile, or changed.
  const begin = useEffectEvent(() => setFirst({ ...wait, seconds: wait.seconds - DELAY_S }));
  useEffect(() => {
    if (!isDue) return setFirst(undefined);
    const timer = setTimeout(() => begin(), DELAY_S * 1000);
    return () => clearTimeout(timer);
  }, [isDue]);
  if (!first) return undefined;
  return first.estimate === wait.estimate ? first : wait;
}
