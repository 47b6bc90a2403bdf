import { HubConnectionState } from '@microsoft/signalr';
import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useRef } from 'react';
import { AppEventBus, ConnectionHubEventType } from '@/domain/AppEventBus';
import type { ConnectionHub } from './ConnectionHub';
import { HubConnectionManager } from './HubConnectionManager';

type Leave = () => void;
type Join = (hub: ConnectionHub) => Leave | undefined;

/**
 * Joins a screen's groups of the connection hub, which the server forgets with each connection: once per connection,
 * while the screen is focused. If `join` returns a way to leave, that runs when the screen loses focus, and the next
 * focus joins again. Keep the identity of `join` stable with useCallback; a new one leaves the old groups and joins.
 */
export function useConnectionHubGroups(join: Join) {
  const joined = useRef<{ join: Join; connectionId: string | null }>(undefined);

  useFocusEffect(
    useCallback(() => {
      let leave: Leave | undefined;
      const joinOnce = () => {
        const hub = HubConnectionManager.getInstance().connections.ConnectionHub;
        if (!hub) return;
        const { connectionId } = hub.hubConnection;
        if (joined.current?.join === join && joined.current.connectionId === connectionId) return;
        joined.current = { join, connectionId };
        leave = join(hub);
      };

      const hub = HubConnectionManager.getInstance().connections.ConnectionHub;
      if (hub?.hubConnection.state === HubConnectionState.Connected) joinOnce();
      const unsubscribe = AppEventBus.on(ConnectionHubEventType.broadcastCallerHubConnected, joinOnce);
      return () => {
        unsubscribe();
        if (!leave) return;
        leave();
        joined.current = undefined;
      };
    }, [join]),
  );
}
