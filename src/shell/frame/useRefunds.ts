import { useCallback, useEffect } from 'react';
import { AppEventBus, HoleHubEventType, MultiplayerHubEventType } from '@/domain/AppEventBus';
import { useAppState } from '@/domain/useAppState';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { HubConnectionManager } from '@/realtime/HubConnectionManager';
import { awaitNewBalance } from '@/services/useGetUserDataState';

const log = new ZbqLogger('CommonRootContext');

const ENDS = [
  HoleHubEventType.broadcastResumeRoundOver,
  HoleHubEventType.broadcastResumeCancelledRoundOver,
  HoleHubEventType.broadcastRoundCancelledv2,
  HoleHubEventType.broadcastRoundCancelledOnError,
  MultiplayerHubEventType.broadcastMatchCancelledv2,
] as const;

/** A round in line or a match may be cancelled while the player is anywhere in the app, and its price comes back. */
export function useRefunds() {
  useEffect(() => {
    const ends = ENDS.map((end) => AppEventBus.on(end, () => awaitNewBalance()));
    return () => {
      for (const end of ends) end();
    };
  }, []);
  // The screens that started the hub for the round may be gone.
  useAppState(
    useCallback(() => void HubConnectionManager.getInstance().resume('HoleHub').catch(log.error), []),
  );
}
