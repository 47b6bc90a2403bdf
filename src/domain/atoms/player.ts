import { atom } from 'jotai';
import type { UserDTO } from '../records/user';
import { appStore } from './appStore';
import { forgetPlayer } from './perPlayerAtom';
import { userAtom, userIdAtom } from './user';

// One write, so that no screen is drawn with one player's name and another's balance.
const changeUserAtom = atom(null, (get, set, user: UserDTO | undefined) => {
  if (user?.id !== get(userIdAtom)) forgetPlayer(set);
  set(userAtom, user);
});

/** Takes over the signed-in user. A new player starts without anything of the former one. */
export const setUser = (user: UserDTO | undefined) => appStore.set(changeUserAtom, user);
