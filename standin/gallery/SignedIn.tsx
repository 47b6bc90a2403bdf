import { type ReactNode, useEffect, useState } from 'react';
import { setUser } from '@/domain/atoms/player';
import { StorageHelper } from '@/services/storage';
import { TokenHelper } from '@/services/TokenHelper';
import { getUserDataState } from '@/services/useGetUserDataState';

/** Shows what needs a player: the stored one of this browser, else a new guest. */
export function SignedIn({ children }: { children: ReactNode }) {
  const [isReady, setIsReady] = useState(false);
  useEffect(() => {
    void (async () => {
      await TokenHelper.GetToken(true);
      setUser(StorageHelper.getUser() ?? undefined);
      await getUserDataState();
      setIsReady(true);
    })();
    return () => setUser(undefined);
  }, []);
  return isReady && children;
}
