import { appStore } from '@/domain/atoms/appStore';
import { userIdAtom } from '@/domain/atoms/user';
import type { MultiplayerRequest } from '@/domain/records/multiplayer';
import { StorageHelper } from '@/services/storage';

/** The match that this player asked for last. The search goes on without the app, and the backend doesn't tell for what. */
export function requestedMatch() {
  const request = StorageHelper.getRequestedMatch();
  return request?.userId && request.userId === appStore.get(userIdAtom) ? request : undefined;
}

export const noteRequestedMatch = (request: MultiplayerRequest) =>
  StorageHelper.setRequestedMatch({ ...request, userId: appStore.get(userIdAtom) });
