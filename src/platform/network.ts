import NetInfo, { type NetInfoState } from '@react-native-community/netinfo';
import type { NetworkState } from './deviceTypes';

export type Network = {
  current(): Promise<NetworkState>;
  /** Tells the current state soon after the call, then every change. Returns its end. */
  onChange(listener: (state: NetworkState) => void): () => void;
};

const readState = ({ isConnected, isInternetReachable, type, details }: NetInfoState): NetworkState => ({
  connected: isConnected === true,
  reachable: isInternetReachable,
  type,
  details: details ? { ...details } : undefined,
});

export const network: Network = {
  current: async () => readState(await NetInfo.fetch()),
  onChange: (listener) => NetInfo.addEventListener((state) => listener(readState(state))),
};
