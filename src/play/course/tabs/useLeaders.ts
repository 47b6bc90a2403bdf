import { useEffect, useEffectEvent } from 'react';
import { useLoad } from '@/ui/useLoad';

/** `useLoad` for a tab: a player who comes back to a failed one gets another try. */
export function useLeaders<T>(load: () => Promise<T>, isSelected: boolean) {
  const leaders = useLoad(load);
  const retry = useEffectEvent(() => {
    if (leaders.status === 'failed') leaders.reload();
  });
  useEffect(() => {
    if (isSelected) retry();
  }, [isSelected]);
  return leaders;
}
