import type { NetworkState } from '@/platform/deviceTypes';

/** What the app remembers of the network between two reports of the device. */
type NetworkPhase = { phase: 'init' | 'connected' | 'disconnected'; type: string };

export const firstPhase: NetworkPhase = { phase: 'init', type: 'unknown' };

/** `hasChanged` when live connections must be made anew: on a return from offline, or another type of network. */
export function nextNetworkPhase(last: NetworkPhase, { connected, reachable, type }: NetworkState) {
  if (!connected || reachable === false) {
    return { next: { phase: 'disconnected', type } as const, hasChanged: false };
  }
  const isBack = last.phase === 'disconnected';
  const isOtherType = last.type !== 'unknown' && last.type !== type;
  return { next: { phase: 'connected', type } as const, hasChanged: isBack || isOtherType };
}
