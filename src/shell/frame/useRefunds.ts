import { useCallback, useEffect } from 'react';
import {
  AppEventBus,
  ConnectionHubEventType,
  HoleHubEventType,
  MultiplayerHubEventType,
} from '@/domain/AppEventBus';
import { useAppState } from '@/domain/useAppState';
import { ZbqLogger } from '@/domain/ZbqLogger';
import { HubConnectionManager } from '@/realtime/HubConnectionManager';
import { followBalance } from '@/services/useGetUserDataState';

const log = new ZbqLogger('CommonRootContext');

const CREDITS = [
  HoleHubEventType.broadcastResumeRoundOver,
  HoleHubEventType.broadcastResumeCancelledRoundOver,
  HoleHubEventType.broadcastRoundCancelledv2,
  HoleHubEventType.broadcastRoundCancelledOnError,
  MultiplayerHubEventType.broadcastMatchCancelledv2,
  ConnectionHubEventType.broadcastWinPrediction,
] as const;

/**
 * Wherever the player is in the app, a round in line or a match may be cancelled, whose price comes back, and a
 * prediction may be won.
 */
export function useRefunds() {
  useEffect(() => {
    const ends = CREDITS.map((credit) => AppEventBus.on(credit, () => followBalance()));
    return () => {
      for (const end of ends) end();
    };
  }, []);
  // The screens that started the hub for the round may be gone.
  useAppState(
    useCallback(() => void HubConnectionManager.getInstance().resume('HoleHub').catch(log.error), []),
  );
}
