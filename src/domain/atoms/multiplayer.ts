import { atom, type SetStateAction } from 'jotai';
import { HoleCountEnumLocal, MultiplayerConfigUserCountLocal, MultiplayerTypeLocal } from '../LocalEnums';
import type { MultiplayerConfig, MultiplayerRequest } from '../records/multiplayer';
import { perPlayerAtom } from './perPlayerAtom';
import { userIdAtom } from './user';

export const defaultMultiplayerConfig: MultiplayerConfig = {
  userCount: MultiplayerConfigUserCountLocal.TwoPlayers,
  holeCount: HoleCountEnumLocal.Two,
  multiplayerType: MultiplayerTypeLocal.PvP,
  isValid: true,
};

export const defaultMultiplayerRequestAtom = atom<MultiplayerRequest>((get) => ({
  config: defaultMultiplayerConfig,
  userId: get(userIdAtom),
  opponentUserId: undefined,
  boostIdsToUse: undefined,
}));

const chosenRequestAtom = perPlayerAtom<MultiplayerRequest | undefined>(undefined);

/**
 * The match that the player sets up. Writing undefined brings the default back. An updater receives what was
 * written before, which is undefined at first, not the default.
 */
export const multiplayerRequestAtom = atom(
  (get) => get(chosenRequestAtom) ?? get(defaultMultiplayerRequestAtom),
  (_get, set, request: SetStateAction<MultiplayerRequest | undefined>) => set(chosenRequestAtom, request),
);
