import { appStore } from '@/domain/atoms/appStore';
import { defaultMultiplayerRequestAtom, multiplayerRequestAtom } from '@/domain/atoms/multiplayer';
import type {
  MultiplayerConfig,
  MultiplayerPricingDTO,
  MultiplayerRequest,
} from '@/domain/records/multiplayer';

type RequestChanges = Partial<Omit<MultiplayerRequest, 'config'>> & {
  config?: Partial<MultiplayerConfig>;
};

/**
 * The match being set up, as it outlives the screen: mode, holes and power-ups are still chosen on the next visit. An
 * opponent is not; one left from an earlier visit goes with the first price.
 */
export function createMatchRequest() {
  const initial = appStore.get(multiplayerRequestAtom);
  const byDefault = appStore.get(defaultMultiplayerRequestAtom);
  let hasReceivedPrice = false;

  const write = (change: (request: MultiplayerRequest) => MultiplayerRequest) =>
    appStore.set(multiplayerRequestAtom, (written) => change(written ?? initial));

  return {
    read: () => appStore.get(multiplayerRequestAtom),
    reset: () => appStore.set(multiplayerRequestAtom, byDefault),

    update: ({ config, ...changes }: RequestChanges) =>
      write((before) => {
        const request = { ...before, ...changes, config: { ...before.config, ...config } };
        const isSameMode = request.config.multiplayerType === before.config.multiplayerType;
        return hasReceivedPrice && isSameMode ? request : { ...request, opponentUserId: undefined };
      }),

    /** Drops what the price says is no longer on offer. */
    reconcile({ boostOffers }: MultiplayerPricingDTO, priced: MultiplayerRequest) {
      const offered = boostOffers?.map(({ boost }) => boost?.id) ?? [];
      const stale = priced.boostIdsToUse?.filter((id) => !offered.includes(id)) ?? [];
      const dropsOpponent = !!initial.opponentUserId && !hasReceivedPrice;
      hasReceivedPrice = true;
      if (!stale.length && !dropsOpponent) return;
      write(({ opponentUserId, boostIdsToUse, ...request }) => ({
        ...request,
        opponentUserId: dropsOpponent ? undefined : opponentUserId,
        boostIdsToUse: stale.length ? boostIdsToUse?.filter((id) => !stale.includes(id)) : boostIdsToUse,
      }));
    },
  };
}
