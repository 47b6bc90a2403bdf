import { HubConnectionState } from '@microsoft/signalr';
import { type RefObject, useEffect } from 'react';
import type { MultiplayerHub } from '@/realtime/MultiplayerHub';

const EVERY_MS = 1000;

let sent = 0;

/** Tells "no active match request" apart that answers a ping from before: such a one says nothing about now. */
export const pingsSent = () => sent;

/** Keeps the player in matchmaking for as long as it is on. The backend answers with what it knows. */
export function useMatchPings(hubRef: RefObject<MultiplayerHub | undefined>, isOn = true) {
  useEffect(() => {
    if (!isOn) return;
    const timer = setInterval(() => {
      const hub = hubRef.current;
      if (hub?.hubConnection.state !== HubConnectionState.Connected) return;
      sent += 1;
      hub.clientPing().catch(() => {});
    }, EVERY_MS);
    return () => clearInterval(timer);
  }, [hubRef, isOn]);
}
