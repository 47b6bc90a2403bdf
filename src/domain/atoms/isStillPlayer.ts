import { appStore } from './appStore';
import { userIdAtom } from './user';

/** Whether this player is still signed in: an answer to a former one must not be stored. */
export const isStillPlayer = (userId: string | undefined) => appStore.get(userIdAtom) === userId;
