import { appStore } from '@/domain/atoms/appStore';
import { perPlayerAtom } from '@/domain/atoms/perPlayerAtom';
import { userIdAtom } from '@/domain/atoms/user';
import type { MultiplayerRequest } from '@/domain/records/multiplayer';

type RequestedMatch = {
  request: MultiplayerRequest;
  /** Sent once more it would cost the full price. */
  isOnSale: boolean;
};

/** Forgotten with the app: another phone may have asked for another match since, and the backend doesn't tell for what. */
const requestAtom = perPlayerAtom<RequestedMatch | undefined>(undefined);

/** The match that this player asked for last. */
export const requestedMatch = () => appStore.get(requestAtom);

export const noteRequestedMatch = (request: MultiplayerRequest, isOnSale = false) =>
  appStore.set(requestAtom, { request: { ...request, userId: appStore.get(userIdAtom) }, isOnSale });
