import { useAtomValue } from 'jotai';
import { type ReactNode, useEffect } from 'react';
import { setUser } from '@/domain/atoms/player';
import { userIdAtom } from '@/domain/atoms/user';
import { StorageHelper } from '@/services/storage';
import { TokenHelper } from '@/services/TokenHelper';
import { getUserDataState } from '@/services/useGetUserDataState';

let hasAsked = false;

async function signIn() {
  await TokenHelper.GetToken(true);
  setUser(StorageHelper.getUser() ?? undefined);
  await getUserDataState();
}

/** Shows what needs a player. All of the gallery is the same one's: this browser's last player, else a new guest. */
export function SignedIn({ children }: { children: ReactNode }) {
  const userId = useAtomValue(userIdAtom);
  useEffect(() => {
    if (hasAsked) return;
    hasAsked = true;
    void signIn();
  }, []);
  return userId && children;
}
